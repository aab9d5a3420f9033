/*
 * Shows the progress of a period against its target as figures, a track and a legend. PaceCard
 * chooses between two layouts: a compact one for a person, when there is both a meta line and a
 * fill, and a wider one otherwise. Both share PaceTrack for the bar and isBehind for the colour of
 * the percentage.
 */
import { StyleSheet, View } from 'react-native';

import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface Pace {
  readonly figure: string;
  readonly unit: string | null;
  /**
   * Text ready to show; it is not checked against fill, which alone drives the track and the
   * colour.
   */
  readonly pctText: string | null;
  /** Both from 0 to 1: what is done, and what should be done by now. */
  readonly fill: number | null;
  readonly marker: number | null;
  readonly legend: string | null;
  /** Makes it the card of one person. */
  readonly meta: string | null;
  /**
   * Drawn in the layout of one person only.
   */
  readonly title: string | null;
  /**
   * Replaces the separate texts for a screen reader, so it has to tell the figures in full.
   */
  readonly a11y: string;
}

/**
 * Both values are needed to be behind: fill 0.4 with marker 0.5 is behind, 0.5 with 0.5 is not,
 * and a null on either side counts as not behind.
 */
const isBehind = ({ fill, marker }: Pace): boolean => fill !== null && marker !== null && fill < marker;

/** How the visits of a period keep up with their target. */
export function PaceCard({ vm, scope }: { vm: Pace; scope: string | null }) {
  // The fill is tested against null, so a person at 0 still gets this layout; an empty meta does
  // not.
  if (vm.meta && vm.fill !== null) return <PersonPaceCard vm={vm} />;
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
          <Figure size={17} color={isBehind(vm) ? textColors.warningInk : tokens.brand.trust}>
            {vm.pctText}
          </Figure>
        ) : null}
      </View>
      <PaceTrack vm={vm} />
      {vm.legend ? (
        <Text variant="caption" style={[styles.quiet, vm.fill === null && styles.lower]}>
          {vm.legend}
        </Text>
      ) : null}
    </PulseCard>
  );
}

/**
 * The accessible view takes in the whole card here, while the wider layout groups its figures
 * alone and leaves scope and legend outside.
 */
function PersonPaceCard({ vm }: { vm: Pace }) {
  return (
    <PulseCard>
      <View accessible accessibilityLabel={vm.a11y} style={styles.card}>
        <View style={styles.line}>
          <Text variant="label" weight="semibold" style={styles.title}>
            {vm.title}
          </Text>
          {vm.pctText ? (
            <Figure size={20} color={isBehind(vm) ? textColors.warningInk : textColors.primary}>
              {vm.pctText}
            </Figure>
          ) : null}
        </View>
        <PaceTrack vm={vm} />
        <Text variant="caption" style={styles.quiet}>
          {vm.meta}
        </Text>
      </View>
    </PulseCard>
  );
}

/**
 * ProgressTrack is given percentages, so fill 0.4 and marker 0.5 become 40 and 50. Without a fill
 * there is no track, even if a marker is set.
 */
const PaceTrack = ({ vm: { fill, marker } }: { vm: Pace }) =>
  fill === null ? null : <ProgressTrack fill={fill * 100} marker={marker === null ? null : marker * 100} />;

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
