import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  text?: string | null;
  /** "info", "warning", "success", "danger" or "ended"; any other draws as "info". */
  tone?: string;
  title?: string | null;
  lines?: readonly string[];
}

const { info, warning, success, danger, neutral } = tokens.status;
const TONES: Readonly<Record<string, { fill: string; ink: string; icon: IconName }>> = {
  warning: { ...warning, icon: 'alert' },
  success: { ...success, icon: 'check' },
  danger: { ...danger, icon: 'alert' },
  ended: { ...neutral, icon: 'cross' },
};
const INFO = { ...info, icon: 'clock' as const };

/** A tinted box of words. */
export function Note({ text, tone = 'info', title, lines }: Props) {
  const { fill, ink, icon } = TONES[tone] ?? INFO;
  const color = { color: ink };
  return (
    <View accessible accessibilityRole="text" style={[styles.box, { backgroundColor: fill }]}>
      <LeaveIcon name={icon} size={18} color={ink} />
      <View style={styles.column}>
        {title ? (
          <Text variant="meta" weight="semibold" style={color}>
            {title}
          </Text>
        ) : null}
        {Array.from([text, ...(lines ?? [])].filter(Boolean), (line, at) => (
          <Text key={at} variant="meta" style={color}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 10, paddingVertical: 12, paddingHorizontal: 14, borderRadius: 14 },
  column: { flex: 1, gap: 4 },
});
