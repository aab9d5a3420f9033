import { View } from 'react-native';

import { WarningBox } from './WarningBox';

/** A warning that is read out as soon as it appears. */
export const AlertBox = ({ text }: { text: string }) => (
  <View accessible accessibilityRole="alert">
    <WarningBox text={text} />
  </View>
);
