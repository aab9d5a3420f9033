import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  /** The marker's text, such as "required"; it wins over `optional`. */
  required?: string | null;
  optional?: string | null;
}

export function FieldLabel({ label, required, optional }: Props) {
  const { flat } = useFinish();
  const marker = required || optional;
  return (
    <View style={flat ? styles.flat : styles.raised}>
      <Text variant="label" style={flat ? styles.flatLabel : styles.label}>
        {label}
      </Text>
      {marker ? (
        <Text
          variant="caption"
          weight={required ? undefined : 'regular'}
          style={required ? styles.required : styles.optional}
        >
          {marker}
        </Text>
      ) : null}
    </View>
  );
}

const { secondary, tertiary, redInk } = tokens.textColors;
const line = { flexDirection: 'row', alignItems: 'baseline', gap: 6, marginBottom: 8 } as const;
const label = { flexShrink: 1, color: secondary } as const;
const styles = StyleSheet.create({
  raised: line,
  flat: { ...line, marginHorizontal: 2 },
  label,
  flatLabel: { ...label, fontSize: 13 },
  required: { color: redInk },
  optional: { color: tertiary },
});
