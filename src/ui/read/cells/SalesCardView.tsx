import { StyleSheet, View } from 'react-native';

import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { PulseCard } from '@/ui/list/PulseCard';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { FigureLine } from './FigureLine';

export interface SalesCard {
  /** The month, or what the figure tells. */
  readonly meta: string | null;
  readonly figure: string;
  /** What the figure is measured against. */
  readonly unit: string | null;
  readonly pct: string | null;
  /** In percent. */
  readonly fill: number | null;
  /** The expected percent by now. */
  readonly marker: number | null;
  readonly legend: readonly [string | null, string | null] | null;
  readonly a11y?: string | null;
}

/** The figure that a sales screen is about. */
export function SalesCardView({ card }: { card: SalesCard }) {
  const { flat } = useFinish();
  return flat ? <Hero card={card} /> : <Plain card={card} />;
}

function Hero({ card: { meta, figure, unit, pct, fill, marker, legend } }: { card: SalesCard }) {
  return (
    <SummaryHero
      tone="trust"
      label={meta ?? ''}
      big={figure}
      unit={unit}
      sub={[pct, legend?.[0]].filter(Boolean).join(' · ') || null}
      progress={fill === null ? null : fill / 100}
      marker={fill === null ? null : marker}
    >
      {legend?.[1] ? (
        <Text variant="meta" style={styles.onFill}>
          {legend[1]}
        </Text>
      ) : null}
    </SummaryHero>
  );
}

function Plain({ card: { meta, figure, unit, pct, fill, marker, legend } }: { card: SalesCard }) {
  return (
    <PulseCard style={styles.card}>
      {meta ? (
        <Text variant="meta" style={styles.quiet}>
          {meta}
        </Text>
      ) : null}
      <FigureLine figure={figure} unit={unit}>
        {pct ? (
          <Figure size={20} color={textColors.blueInk}>
            {pct}
          </Figure>
        ) : null}
      </FigureLine>
      {fill === null ? <View style={styles.spacer} /> : <ProgressTrack fill={fill} marker={marker} />}
      {legend && (
        <View style={styles.ends}>
          {Array.from(legend, (text, i) => (
            <Text key={i} variant="caption" style={styles.quiet}>
              {text ?? ''}
            </Text>
          ))}
        </View>
      )}
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  onFill: { marginTop: 8, color: textColors.onFill },
  card: { gap: 8, padding: 16 },
  quiet: { flexShrink: 1, color: textColors.secondary },
  spacer: { height: 10 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginTop: 2 },
});
