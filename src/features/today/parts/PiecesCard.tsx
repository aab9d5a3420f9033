/*
 * Shows the pieces sold in one of three forms. A view model with a hero goes to HeroCard;
 * otherwise the card shows either a Sentence, when there is a figureLine, or a Standing with
 * figure, track and legend. The product lines appear in each form, and the link goes to HeroCard
 * or to CardFoot, whichever is drawn.
 */
import { StyleSheet, View } from 'react-native';

import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { PulseCard } from '@/ui/list/PulseCard';
import { SourceChip } from '@/ui/read/SourceChip';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PiecesCard as PiecesVM } from '../model/piecesVM';
import { CardFoot, type FootLink } from './CardFoot';
import { HeroCard } from './HeroCard';
import { SkuLines } from './SkuLines';

/**
 * Turns a list of names into readonly fields that are text or null. The fields must be present, so
 * a caller has to pass null on purpose.
 */
type Maybe<Key extends string> = Readonly<Record<Key, string | null>>;

/** Also of a month with a target that has no hero. */
interface PiecesView
  extends
    Pick<PiecesVM, 'scope' | 'source' | 'skus' | 'figure' | 'hero'>,
    Maybe<'unit' | 'pctText' | 'figureLine' | 'noTargetNote' | 'pace' | 'a11y'>,
    Readonly<Record<'fill' | 'marker', number | null>> {
  /**
   * Two levels of null: without a legend its row is not drawn, while a legend may still lack one
   * of its two texts.
   */
  readonly legend: { readonly target: string | null; readonly expected: string | null } | null;
}

/** What was sold this month, in pieces. With a target its hero tells all but the products. */
export function PiecesCard({ vm, link, onLink }: FootLink & { vm: PiecesView }) {
  // Built once, ahead of the choice, so both cards show the same lines.
  const skus = <SkuLines skus={vm.skus} />;
  // The hero comes first: where it is set, the scope, source, pace and figures of the view model
  // are not read here.
  if (vm.hero) {
    return (
      <HeroCard hero={vm.hero} link={link} onLink={onLink}>
        {skus}
      </HeroCard>
    );
  }
  return (
    <PulseCard style={styles.card}>
      <View style={styles.line}>
        <Text variant="meta" style={[styles.quiet, styles.shrink]}>
          {vm.scope}
        </Text>
        <SourceChip label={vm.source} />
      </View>
      {vm.figureLine ? <Sentence {...vm} /> : <Standing {...vm} />}
      {skus}
      <CardFoot text={vm.pace} link={link} onLink={onLink} />
    </PulseCard>
  );
}

/**
 * Drawn when figureLine has text. It stands in for figure, unit and track, so those are ignored
 * even if they are set.
 */
const Sentence = ({ figureLine, noTargetNote }: PiecesView) => (
  <View style={styles.figure}>
    <Text variant="title" weight="heavy" style={styles.ink}>
      {figureLine}
    </Text>
    <Text variant="meta" style={styles.quiet}>
      {noTargetNote}
    </Text>
  </View>
);

function Standing({ figure, unit, pctText, fill, marker, legend, a11y }: PiecesView) {
  // A ready a11y text is used as it is. The joined parts step in for null or undefined, but not
  // for an empty text, since ?? lets that through.
  const spoken = a11y ?? joinA11y(figure, unit, pctText, legend?.target, legend?.expected);
  // Figure, percent, track and legend form one element with the spoken text. The track is tested
  // against null, so a month with a fill of 0 still shows it, empty.
  return (
    <View accessible accessibilityLabel={spoken} style={styles.figure}>
      <View style={styles.line}>
        <Figure size={36} color={textColors.primary}>
          {figure}
        </Figure>
        <Text variant="body" weight="semibold" style={[styles.quiet, styles.grow]}>
          {unit}
        </Text>
        {pctText && (
          <Text variant="body" weight="heavy" style={styles.blue}>
            {pctText}
          </Text>
        )}
      </View>
      {fill !== null && <ProgressTrack fill={fill} marker={marker} />}
      {legend && (
        <View style={styles.line}>
          <Text variant="caption" style={[styles.quiet, styles.shrink]}>
            {legend.target}
          </Text>
          <Text variant="caption" style={[styles.quiet, styles.shrink]}>
            {legend.expected}
          </Text>
        </View>
      )}
    </View>
  );
}

const { textColors } = tokens;
/**
 * One line style serves the head, the figure and the legend. Its space-between sets two texts at
 * opposite ends; in the figure row the unit grows instead and pushes the percent to the edge.
 */
const styles = StyleSheet.create({
  card: { padding: 16 },
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 10 },
  shrink: { flexShrink: 1 },
  grow: { flex: 1 },
  figure: { gap: 6, marginTop: 8 },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  blue: { color: textColors.blueInk },
});
