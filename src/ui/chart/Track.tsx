import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { gradient } from '@/platform/gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { ColorPair } from './chartColors';
import { meterPct } from './geometry';

interface Props {
  height: number;
  /** In percent of the length. */
  fill: number;
  /** Two colours run along the way of reading. */
  color: string | ColorPair;
  /** Below the fill, on a coloured card. */
  ground?: string;
  /** Where the figure should be by now, in percent. */
  mark?: number | null;
  markWidth?: number;
  /** How far the mark stands out above and below. */
  reach?: number;
  /** Sets the mark off against any fill. */
  ringed?: boolean;
}

/** The one progress bar that all others are made of. It says nothing to screen readers: the card around it does. */
export function Track({ height, fill, color, ground, mark = null, markWidth = 2, reach = 4, ringed = false }: Props) {
  const width = meterPct(fill);
  const round = { height, borderRadius: height / 2 };
  return (
    <View {...hidden()} style={[styles.track, round, ground !== undefined && { backgroundColor: ground }]}>
      {width > 0 && <View style={[round, { width: `${width}%` }, groundOf(color)]} />}
      {mark !== null && (
        <View
          style={[
            styles.mark,
            ringed && styles.ring,
            { start: `${mark}%`, top: -reach, bottom: -reach, width: markWidth, marginStart: -markWidth / 2 },
          ]}
        />
      )}
    </View>
  );
}

function groundOf(color: string | ColorPair) {
  if (typeof color === 'string') return { backgroundColor: color };
  const [from, to] = color;
  return [
    { backgroundColor: to },
    from !== to && gradient(`linear-gradient(${isRtl() ? 270 : 90}deg, ${from}, ${to})`),
  ];
}

const styles = StyleSheet.create({
  track: { backgroundColor: tokens.tint.track },
  mark: { position: 'absolute', borderRadius: 2, backgroundColor: tokens.textColors.primary },
  ring: { boxShadow: `0 0 0 1.5px ${tokens.surfaces.card}` },
});
