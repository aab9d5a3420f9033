/*
 * Shows one class of the market as a card: title, a large figure, a bar with our part and the
 * leader's, and a legend. Everything arrives ready in the row; the card only renders the copy into
 * the reader's language and sets the two colors of the bar.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Legend } from '../../charts/Legend';
import { StackBar } from '../../charts/Meter';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { REPORT_COLORS } from '../../kit/palette';
import type { MarketRowVM } from './view';

interface Props {
  row: MarketRowVM;
  onPress: () => void;
  /**
   * Optional: without it the card answers to a plain press alone.
   */
  onLongPress?: () => void;
}

/** Our part of one class beside the leader's. */
export function ClassCard({ row: { title, sub, big, segs, legend }, onPress, onLongPress }: Props) {
  const { r } = useBoardCopy();
  return (
    <Press
      accessibilityLabel={joinA11y(title, r(sub), big, ...legend.map(({ label }) => r(label)))}
      dim={0.8}
      delayLongPress={350}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.press}
    >
      <Card style={styles.card}>
        <View style={styles.head}>
          <View style={styles.words}>
            <Text variant="label" style={styles.title}>
              {title}
            </Text>
            {sub && (
              <Text variant="caption" weight="regular" style={styles.sub}>
                {r(sub)}
              </Text>
            )}
          </View>
          {big !== null && (
            <Text variant="heading" style={styles.title}>
              {big}
            </Text>
          )}
        </View>
        <StackBar
          segs={[
            { pct: segs.us, color: REPORT_COLORS.red },
            { pct: segs.leader, color: REPORT_COLORS.ink3 },
          ]}
        />
        <Legend items={legend.map(({ label, color }) => ({ text: r(label), color: color ?? '' }))} />
      </Card>
    </Press>
  );
}

const { textColors } = tokens;
/**
 * Text selection is off so that a long press is not taken as selecting the words of the card.
 */
const styles = StyleSheet.create({
  press: { marginTop: 10, userSelect: 'none' },
  card: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, minWidth: 0, gap: 1 },
  title: { color: textColors.primary },
  sub: { color: textColors.tertiary },
});
