import { StyleSheet, View } from 'react-native';

import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface Pace {
  readonly figure: string;
  readonly unit: string | null;
  readonly pctText: string | null;
  /** Both from 0 to 1: what is done, and what should be done by now. */
  readonly fill: number | null;
  readonly marker: number | null;
  readonly legend: string | null;
  /** Makes it the card of one person. */
  readonly meta: string | null;
  readonly title: string | null;
  readonly a11y: string;
}

/** How the visits of a period keep up with their target. */
export function PaceCard({ vm, scope }: { vm: Pace; scope: string | null }) {
  const { fill, marker, meta } = vm;
  const isBehind = fill !== null && marker !== null && fill < marker;
  const track = fill !== null && <ProgressTrack fill={fill * 100} marker={marker === null ? null : marker * 100} />;
  if (meta && track) {
    return (
      <PulseCard>
        <View accessible accessibilityLabel={vm.a11y} style={styles.card}>
          <View style={styles.line}>
            <Text variant="label" weight="semibold" style={styles.title}>
              {vm.title}
            </Text>
            {vm.pctText ? (
              <Figure size={20} color={isBehind ? textColors.warningInk : textColors.primary}>
                {vm.pctText}
              </Figure>
            ) : null}
          </View>
          {track}
          <Text variant="caption" style={styles.quiet}>
            {meta}
          </Text>
        </View>
      </PulseCard>
    );
  }
  return (
    <PulseCard style={styles.card}>
      {scope ? (
        <Text variant="caption" style={styles.quiet}>
          {scope}
        </Text>
      ) : null}
      <View accessible accessibilityLabel={vm.a11y} style={styles.figures}>
        <Figure size={34} color={textColors.primary}>
          {vm.figure}
        </Figure>
        {vm.unit ? (
          <Text variant="meta" style={styles.quiet}>
            {vm.unit}
          </Text>
        ) : null}
        <View style={styles.gap} />
        {vm.pctText ? (
          <Figure size={17} color={isBehind ? textColors.warningInk : tokens.brand.trust}>
            {vm.pctText}
          </Figure>
        ) : null}
      </View>
      {track}
      {vm.legend ? (
        <Text variant="caption" style={[styles.quiet, !track && styles.lower]}>
          {vm.legend}
        </Text>
      ) : null}
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 9, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  title: { flex: 1, color: textColors.primary },
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  gap: { flexGrow: 1 },
  quiet: { flexShrink: 1, color: textColors.secondary },
  lower: { marginTop: 8 },
});
