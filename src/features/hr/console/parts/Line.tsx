import { StyleSheet, View } from 'react-native';

import { toLatinDigits } from '@/core/format/bidi';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  value: string | null;
  bold?: boolean;
  big?: boolean;
  indent?: boolean;
  muted?: boolean;
  accent?: boolean;
}

/** A label, and its value at the end. */
export function BreakLine({ label, value, bold, big, indent, muted, accent }: Props) {
  const [variant, weight] = [big ? 'heading' : bold ? 'body' : 'meta', bold ? 'bold' : 'regular'] as const;
  return (
    <View accessible style={[styles.line, indent && styles.indent, muted && styles.muted]}>
      <Text variant={variant} weight={weight} numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      {value ? (
        <Text variant={variant} weight={bold ? 'heavy' : 'semibold'} style={[styles.value, accent && styles.accent]}>
          {toLatinDigits(value)}
        </Text>
      ) : null}
    </View>
  );
}

/** The value is always heavy. */
export const TotalLine = (line: Omit<Props, 'bold' | 'indent'>) => <BreakLine {...line} bold />;

/** One fact of a request. */
export const DetailLine = ({ label, value, last = false }: Pick<Props, 'label' | 'value'> & { last?: boolean }) => (
  <View accessible style={[styles.line, styles.detail, !last && styles.ruled]}>
    <Text variant="label" numberOfLines={1} style={styles.quiet}>
      {label}
    </Text>
    {value ? (
      <Text variant="label" weight="semibold" numberOfLines={1} style={styles.value}>
        {value}
      </Text>
    ) : null}
  </View>
);

const line = { flexDirection: 'row', alignItems: 'center', gap: 12 } as const;
const styles = StyleSheet.create({
  line,
  detail: { minHeight: 42 },
  indent: { paddingStart: 12 },
  muted: { opacity: 0.6 },
  ruled: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: GX.sep },
  label: { flex: 1, color: GX.label },
  quiet: { flexGrow: 1, color: tokens.textColors.secondary },
  value: { flexShrink: 1, fontVariant: ['tabular-nums'], color: GX.label },
  accent: { color: GX.redDeep },
});
