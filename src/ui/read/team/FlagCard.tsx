/*
 * Draws a coloured card with the reason for a flag, an optional pill beside it, and an optional
 * detail and note below. The tone picks one pair of status colours, and the texts written here
 * share its ink. A screen reader meets the card as one element, whose label joins the same parts
 * in reading order.
 */
import { StyleSheet, View } from 'react-native';

import { Pill, type PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface Flag {
  readonly reason: string;
  readonly detail: string | null;
  readonly pill: PillRecord | null;
  readonly note: string | null;
  /**
   * Tone colours the card alone; the pill brings its own record.
   */
  readonly tone: 'red' | 'amber';
}

/** Why a visit was flagged, and what became of it. */
export function FlagCard({ vm: { reason, detail, pill, note, tone } }: { vm: Flag }) {
  // Anything but red falls to the warning pair, so a third tone added to Flag would show as amber
  // until it is handled here.
  const { fill, ink } = tone === 'red' ? tokens.status.danger : tokens.status.warning;
  const color = { color: ink };
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(reason, detail, pill?.label, note)}
      style={[styles.card, { backgroundColor: fill }]}
    >
      <View style={styles.head}>
        <Text variant="body" weight="bold" style={[styles.reason, color]}>
          {reason}
        </Text>
        {pill && (
          <View style={styles.rim}>
            <Pill pill={pill} />
          </View>
        )}
      </View>
      {detail ? (
        <Text variant="meta" style={color}>
          {detail}
        </Text>
      ) : null}
      {note ? (
        <Text variant="caption" style={color}>
          {note}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, padding: 16, borderRadius: 22 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  reason: { flex: 1 },
  // a red pill would be lost on the red card
  rim: { padding: 1.5, borderRadius: 999, backgroundColor: tokens.surfaces.card },
});
