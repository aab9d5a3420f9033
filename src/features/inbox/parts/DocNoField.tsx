import { View } from 'react-native';

import { Field } from '@/ui/form/Field';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { DOCUMENT_NO_MAX } from '../decisionActions';

interface Props {
  label: string;
  hint?: string | null;
  value: string;
  onChange: (text: string) => void;
}

/** The number under which an approval goes into the register of outgoing documents. */
export function DocNoField({ label, hint, value, onChange }: Props) {
  return (
    <View style={{ gap: 6 }}>
      <Field
        figure
        label={label}
        value={value}
        maxLength={DOCUMENT_NO_MAX}
        autoCapitalize="characters"
        autoCorrect={false}
        onChangeText={onChange}
      />
      {hint ? (
        <Text variant="caption" style={{ color: tokens.textColors.secondary, marginHorizontal: 4 }}>
          {hint}
        </Text>
      ) : null}
    </View>
  );
}
