/*
 * Draws steps side by side, each with a dot and a label. dotsOf turns the number of labels and the
 * current position into a list of dot states, from which both the drawing and the spoken label
 * follow. The whole row is one accessible element.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { dotsOf } from '../model/tone';
import { IDLE_RING } from './look';
import { type Ink, PoText } from './PoText';

const SIGNS = { done: '✓', cur: '●', todo: '○' };

interface Props {
  /**
   * They serve as keys too, so no two in a strip may be the same.
   */
  labels: readonly string[];
  at: { readonly index: number; readonly settled: boolean };
  /** Of the current step. */
  ink?: Ink;
}

/** A row of steps: an order's stages, its track, or the route of a container. */
export function Strip({ labels, at, ink = 'blueInk' }: Props) {
  const dots = dotsOf(labels.length, at);
  const spoken = joinA11y(...dots.map((dot, n) => `${labels[n]}: ${SIGNS[dot]}`));
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={spoken} style={styles.strip}>
      {dots.map((dot, n) => (
        <View key={labels[n]} style={styles.column}>
          {n < dots.length - 1 && <View style={[styles.link, dot === 'done' && styles.done]} />}
          <View style={[styles.dot, styles[dot], dot === 'cur' && { borderColor: tokens.textColors[ink] }]} />
          <PoText
            fixed
            variant="micro"
            weight={dot === 'cur' ? 'bold' : 'regular'}
            ink={dot === 'cur' ? ink : 'tertiary'}
            numberOfLines={2}
            style={[styles.label, labels.length > 6 && styles.crowded]}
          >
            {labels[n]}
          </PoText>
        </View>
      ))}
    </View>
  );
}

const { primary } = tokens.textColors;
/**
 * Each dot takes up 16 points, either 12 with a margin of 2 around it or 16 without one, so the
 * labels stay level. The line, 2 high from 7 down, crosses the dots at their middle, and as it
 * starts halfway and is one column wide, it ends at the middle of the next column.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', marginHorizontal: -6 },
  column: { flex: 1, alignItems: 'center', gap: 4 },
  link: {
    position: 'absolute',
    top: 7,
    start: '50%',
    width: '100%',
    height: 2,
    backgroundColor: tokens.surfaces.sunken,
  },
  dot: { width: 12, height: 12, margin: 2, borderRadius: 8, borderWidth: 2, backgroundColor: tokens.surfaces.card },
  done: { borderColor: primary, backgroundColor: primary },
  cur: { width: 16, height: 16, margin: 0, borderWidth: 4 },
  todo: { borderColor: IDLE_RING },
  // as wide as its column: a text that is drawn tighter than it was measured loses its last letter
  label: { alignSelf: 'stretch', textAlign: 'center' },
  crowded: { fontSize: 9, letterSpacing: -0.2 },
});
