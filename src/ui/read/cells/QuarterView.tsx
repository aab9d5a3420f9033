import { StyleSheet, View } from 'react-native';

import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CardHead } from './CardHead';
import { WarningBox } from './WarningBox';

export interface QuarterCard {
  readonly title: string;
  readonly meta: string | null;
  readonly pct: string | null;
  readonly lines: readonly string[];
  /** In percent. */
  readonly fill: number | null;
  /** The expected percent by now. */
  readonly marker: number | null;
  /** Why there are no figures. It takes their place. */
  readonly note: string | null;
}

/** How a quarter stands. */
export function QuarterView({ card }: { card: QuarterCard }) {
  const { title, meta, pct, lines, fill, marker, note } = card;
  return (
    <PulseCard>
      <View accessible accessibilityLabel={joinA11y(title, meta, pct, ...lines, note)} style={styles.card}>
        <CardHead title={title} meta={meta} />
        {note ? (
          <WarningBox text={note} />
        ) : (
          <>
            <View style={styles.figures}>
              <Figure size={28} color={textColors.primary}>
                {pct ?? ''}
              </Figure>
              <View style={styles.lines}>
                {lines.map((line) => (
                  <Text key={line} variant="caption" style={styles.line}>
                    {line}
                  </Text>
                ))}
              </View>
            </View>
            {fill !== null && <ProgressTrack fill={fill} marker={marker} />}
          </>
        )}
      </View>
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 10, padding: 16 },
  figures: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', gap: 12 },
  lines: { flexShrink: 1, alignItems: 'flex-end' },
  line: { color: textColors.secondary },
});
