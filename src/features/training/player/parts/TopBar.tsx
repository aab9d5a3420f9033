/*
 * Draws the strip at the top of the lesson player: a close button, the progress in the middle and,
 * when `vm.tries` is not null, the tries that are left. The caller supplies finished words and
 * numbers in `vm` and a handler for closing, and nothing is kept here between renders. With
 * `segments` the middle becomes a row of story pieces, otherwise it is one bar. `onColor` swaps
 * the button, track and heart to white tones, but the story pieces are white either way, so they
 * need a coloured ground.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Bar } from '../../kit/Bar';
import type { TopBarVM } from '../model/barsVM';
import { PlayerIcon } from './PlayerIcon';

interface Props {
  vm: TopBarVM;
  onClose: () => void;
  /** White, on a lesson's colours. */
  onColor?: boolean;
  /** The story's cards, in place of the progress. */
  segments?: { readonly count: number; readonly index: number } | null;
}

const { textColors, surfaces, tone, shadow, tileGradient } = tokens;
const WHITE = textColors.onFill;

export function TopBar({ vm, onClose, onColor = false, segments = null }: Props) {
  // The rounded number feeds both the spoken value and the bar, so the two cannot drift apart: a
  // progress of 0.336 is read as 34 and drawn as 0.34.
  const percent = Math.round(vm.progress * 100);
  return (
    <View style={styles.row}>
      <Press
        dim={0.8}
        hitSlop={8}
        accessibilityLabel={vm.closeA11y}
        onPress={onClose}
        style={[styles.close, onColor ? styles.closeOnColor : styles.closeRaised]}
      >
        <PlayerIcon name="close" size={18} color={onColor ? WHITE : textColors.primary} />
      </Press>
      {segments ? (
        <StorySegments {...segments} label={vm.progressA11y} />
      ) : (
        <View
          accessibilityRole="progressbar"
          accessibilityLabel={vm.progressA11y}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={percent}
          style={styles.middle}
        >
          <Bar
            fill={percent / 100}
            height={10}
            track={onColor ? 'rgba(255,255,255,0.28)' : 'rgba(23,24,27,0.08)'}
            colors={onColor ? [WHITE, WHITE] : tileGradient.green}
          />
        </View>
      )}
      {vm.tries !== null && (
        <View accessible accessibilityLabel={vm.triesA11y ?? undefined} style={styles.tries}>
          <PlayerIcon
            name="heart"
            size={18}
            color={onColor ? WHITE : tone.red.fg}
            fill={onColor ? WHITE : tone.red.fg}
          />
          <Text variant="label" weight="bold" style={{ color: onColor ? WHITE : tone.red.ink }}>
            {vm.tries}
          </Text>
        </View>
      )}
    </View>
  );
}

interface SegmentsProps {
  count: number;
  /**
   * Counted from zero, unlike the value that is read out.
   */
  index: number;
  label: string;
}

/**
 * Pieces up to and including the current one are full, the later ones faint. With a count of 4 and
 * an index of 1, the first two have opacity 1, the other two 0.3, and a screen reader gets 2 in a
 * range from 1 to 4.
 */
function StorySegments({ count, index, label }: SegmentsProps) {
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={index + 1}
      style={[styles.middle, styles.segments]}
    >
      {Array.from({ length: count }, (_, at) => (
        <View key={at} style={[styles.segment, { opacity: at <= index ? 1 : 0.3 }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingHorizontal: 18 },
  close: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  closeRaised: { backgroundColor: surfaces.card, boxShadow: shadow.lift1 },
  closeOnColor: { backgroundColor: 'rgba(255,255,255,0.2)' },
  middle: { flex: 1 },
  segments: { flexDirection: 'row', gap: 5 },
  segment: { flex: 1, height: 4, borderRadius: 2, backgroundColor: WHITE },
  tries: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
