import { View } from 'react-native';

import { WordButton } from '../kit/WordButton';

interface Props {
  label: string;
  onPress: () => void;
  disabled: boolean;
}

/** What a row can be told to do, at its end. */
export const SmallButton = (props: Props) => (
  <View style={{ flexShrink: 0 }}>
    <WordButton {...props} />
  </View>
);
