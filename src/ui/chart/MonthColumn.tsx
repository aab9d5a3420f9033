import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { Press } from '@/ui/button/Press';
import { tokens } from '@/ui/theme/tokens';

import type { ColorPair } from './chartColors';
import { ClipBreak } from './ClipBreak';
import { ColumnLabel } from './ColumnLabel';
import { Hatch } from './Hatch';
import { BI_BARS, BI_PLOT, type MonthPlace } from './monthBars';
import type { MonthBar } from './monthChart';

interface Props {
  bar: MonthBar;
  index: number;
  place: MonthPlace;
  lit: boolean;
  selected: boolean;
  /** The foot of the figure; none where there is no room for it. */
  valueAt: number | undefined;
  /** Whether there is room for the name. */
  name: boolean;
  onPress: (index: number) => void;
}

/** One month: last year behind, this year in front, and the target across it. */
export const MonthColumn = memo(function MonthColumn(props: Props) {
  const { bar, index, place, lit, selected, valueAt, name, onPress } = props;
  return (
    <Press
      accessibilityLabel={bar.tooltip.a11y}
      selected={selected}
      onPress={() => onPress(index)}
      style={[styles.column, !lit && styles.unlit]}
    >
      <View style={styles.plot}>
        {place.ly !== null && (
          <View style={[styles.lastYear, { height: place.ly }]}>{place.lyClipped && <ClipBreak />}</View>
        )}
        <View style={styles.front}>
          {bar.ghost ? (
            <View style={[styles.ghost, { height: place.tick ?? 3 }]}>
              <Hatch colors={BI_BARS.ghost} />
            </View>
          ) : (
            place.bar > 0 && (
              <View style={[styles.bar, { height: place.bar }, groundOf(bar)]}>{place.clipped && <ClipBreak />}</View>
            )
          )}
          {place.tick !== null && <Tick at={place.tick} />}
        </View>
      </View>
      {valueAt !== undefined && bar.text ? (
        <ColumnLabel
          bold
          text={bar.text}
          bottom={BI_BARS.axis + valueAt}
          color={bar.now ? textColors.redInk : textColors.primary}
        />
      ) : null}
      <View style={styles.axis} />
      {name && (
        <ColumnLabel
          text={bar.label}
          bottom={0}
          bold={bar.now}
          color={bar.now ? textColors.redInk : textColors.tertiary}
        />
      )}
    </Press>
  );
});

/** Dark with a thin white edge, so that it can be read on the bar as beside it. */
function Tick({ at }: { at: number }) {
  return (
    <View style={[styles.tick, { bottom: at - BI_BARS.tick / 2 - HALO }]}>
      <View style={styles.tickInk} />
    </View>
  );
}

function groundOf({ hit, now }: MonthBar) {
  if (hit) return styles.hit;
  return now ? styles.now : null;
}

const HALO = 1.5;
const { textColors } = tokens;
const filled = ([from, to]: ColorPair) => ({
  backgroundColor: to,
  ...gradient(`linear-gradient(180deg, ${from}, ${to})`),
});
const standing = { position: 'absolute', bottom: 0, start: 0, end: 0, overflow: 'hidden' } as const;
const rounded = { borderTopStartRadius: 6, borderTopEndRadius: 6 } as const;
const inset = `${((1 - BI_BARS.barRatio) / 2) * 100}%` as const;

const styles = StyleSheet.create({
  column: { flex: 1, height: BI_BARS.height, alignItems: 'center' },
  unlit: { opacity: 0.28 },
  plot: {
    position: 'absolute',
    bottom: BI_BARS.axis,
    width: '100%',
    maxWidth: BI_BARS.maxWidth,
    height: BI_PLOT,
    pointerEvents: 'none',
  },
  lastYear: { ...standing, ...rounded, backgroundColor: BI_BARS.ly },
  front: { position: 'absolute', top: 0, bottom: 0, start: inset, end: inset },
  ghost: { ...standing, ...rounded },
  bar: {
    ...standing,
    borderTopStartRadius: 5,
    borderTopEndRadius: 5,
    borderBottomStartRadius: 2,
    borderBottomEndRadius: 2,
    backgroundColor: BI_BARS.fill,
  },
  hit: filled(BI_BARS.hit),
  now: filled(BI_BARS.now),
  tick: {
    position: 'absolute',
    start: -BI_BARS.tickOverhang,
    end: -BI_BARS.tickOverhang,
    height: BI_BARS.tick + 2 * HALO,
    padding: HALO,
    borderRadius: 3,
    backgroundColor: '#FFFFFF',
  },
  tickInk: { height: BI_BARS.tick, borderRadius: 2, backgroundColor: textColors.primary },
  axis: {
    position: 'absolute',
    bottom: BI_BARS.axis - 1,
    start: -4,
    end: -4,
    height: 1,
    backgroundColor: '#E4E0DA',
    pointerEvents: 'none',
  },
});
