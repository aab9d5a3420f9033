import { StyleSheet, View } from 'react-native';

import { METER_FILL, METER_INK, type PaceTone } from '@/ui/chart/chartColors';
import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { FigureLine } from './FigureLine';
import { PacePill } from './PacePill';

export interface Meter {
  readonly label: string | null;
  readonly figure: string;
  readonly unit: string;
  readonly pct: string | null;
  /** In percent. */
  readonly fill: number | null;
  readonly tone: PaceTone;
  /** The expected percent by now. */
  readonly marker?: number | null;
  /** Shows the percentage as a pill, and leaves the bar in its own colour. */
  readonly pacePill?: boolean;
  readonly lines: readonly { readonly text: string; readonly tone: 'red' | null }[];
  /** Read in place of `pct`. */
  readonly a11y: string | null;
}

/** A figure on its way to a target. */
export function MeterView({ meter }: { meter: Meter }) {
  const { label, figure, unit, pct, fill, tone, marker, pacePill, lines, a11y } = meter;
  const spoken = joinA11y(label, figure, unit, a11y ?? pct, ...lines.map(({ text }) => text));
  const solid = [METER_FILL[tone], METER_FILL[tone]] as const;
  return (
    <PulseCard>
      <View accessible accessibilityLabel={spoken} style={styles.card}>
        {label ? (
          <Text variant="meta" style={styles.quiet}>
            {label}
          </Text>
        ) : null}
        <FigureLine figure={figure} unit={unit}>
          {pct && pacePill ? <PacePill text={pct} tone={tone} /> : null}
          {pct && !pacePill ? (
            <Figure size={20} color={METER_INK[tone]}>
              {pct}
            </Figure>
          ) : null}
        </FigureLine>
        {fill === null ? (
          <View style={styles.spacer} />
        ) : (
          <ProgressTrack fill={fill} marker={marker} colors={pacePill ? undefined : solid} />
        )}
        {lines.map((line) => (
          <Text
            key={line.text}
            variant="meta"
            weight={line.tone === 'red' ? 'semibold' : 'regular'}
            style={line.tone === 'red' ? styles.red : styles.quiet}
          >
            {line.text}
          </Text>
        ))}
      </View>
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  quiet: { color: textColors.secondary },
  red: { color: textColors.redInk },
  spacer: { height: 10 },
});
