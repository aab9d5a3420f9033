/*
 * Shows how many visits of a month are done, as a ring with up to three figures beside it. The
 * numbers arrive ready in `goal`; `figuresOf` picks those worth showing, `Ring` draws the share
 * and the tick, and the same texts are joined into one spoken label. Without a target the done
 * count stays, and the text says that no goal is set.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G } from 'react-native-svg';

import { monthOf, num, pct } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import type { MonthGoal } from '../model/monthGoal';

interface Props {
  ctx: ViewContext;
  goal: MonthGoal;
  period: string;
  /**
   * Without it the card leaves out its chevron.
   */
  onPress?: () => void;
}

/**
 * Entries whose value is null drop out, so the card shows from none to three. A gap of -3 reads as
 * 3 behind in red, since the label already carries the sign; a gap of 0 is neither ahead nor
 * behind and is left out.
 */
function figuresOf(ctx: ViewContext, { remaining, expected, gap }: MonthGoal) {
  const behind = gap !== null && gap < 0;
  return [
    { label: ctx.t('myVisits.goal.left'), value: num(ctx, remaining) },
    { label: ctx.t('myVisits.goal.expected'), value: num(ctx, expected) },
    {
      label: ctx.t(behind ? 'myVisits.goal.behind' : 'myVisits.goal.ahead'),
      value: gap ? num(ctx, Math.abs(gap)) : null,
      color: TONES[behind ? 'red' : 'green'].fg,
    },
  ].filter(({ value }) => value !== null);
}

/** The counted visits of a month against its goal. The tick on the ring is where one should be by today. */
export const MonthGoalCard = memo(function MonthGoalCard({ ctx, goal, period, onPress }: Props) {
  const title = ctx.t('myVisits.goal.title', { month: monthOf(ctx, period) });
  const done = num(ctx, goal.done) ?? '';
  // Null means no target at all, and it also switches the state line and the spoken label. A
  // target of 0 still gets its text.
  const of = goal.target === null ? null : ctx.t('myVisits.goal.of', { target: num(ctx, goal.target) });
  const state = of ? ctx.t('myVisits.goal.reached', { pct: pct(ctx, goal.pct) }) : ctx.t('myVisits.goal.none');
  const figures = figuresOf(ctx, goal);
  const spoken = joinA11y(
    title,
    of ? `${done} ${of}` : done,
    state,
    ...figures.map(({ label, value }) => `${label} ${value}`),
  );
  return (
    <PressRow accessibilityLabel={spoken} onPress={onPress} style={[look.plate, styles.card]}>
      <Ring fill={goal.fill ?? 0} marker={goal.marker} label={done} sub={of} />
      <View style={look.grow}>
        <View style={look.line}>
          <Text variant="label" weight="bold" style={[look.grow, look.ink]}>
            {title}
          </Text>
          {onPress && <Onward />}
        </View>
        <Text variant="caption" style={look.soft}>
          {state}
        </Text>
        <View style={styles.figures}>
          {figures.map((figure) => (
            <Fig key={figure.label} {...figure} />
          ))}
        </View>
      </View>
    </PressRow>
  );
});

/**
 * The length of the circle, about 248.2, by which shares are turned into dash lengths. It has to
 * use the same radius as `CIRCLE`.
 */
const ROUND = 2 * Math.PI * 39.5;
/**
 * Half of the 9 wide stroke lies outside the radius: 39.5 + 4.5 = 44, just reaching the edge of
 * the 88 wide drawing.
 */
const CIRCLE = { cx: 44, cy: 44, r: 39.5, fill: 'none', strokeWidth: 9 } as const;

/**
 * `fill` and `marker` are shares of the full circle, from 0 to 1. SVG starts a circle at three
 * o'clock, so the group is turned back by 90 degrees to start at the top. A fill of 0.4 draws a
 * dash of about 99.3, and the gap after it is a full circle long, so no second dash appears. At 0
 * the arc is left out, as its round ends would still show a dot.
 */
function Ring({
  fill,
  marker,
  label,
  sub,
}: {
  fill: number;
  marker: number | null;
  label: string;
  sub: string | null;
}) {
  return (
    <View style={styles.ring}>
      <Svg width={88} height={88} style={StyleSheet.absoluteFill}>
        <G transform="rotate(-90 44 44)">
          <Circle {...CIRCLE} stroke={GX.tint.gray.bg} />
          {fill > 0 && (
            <Circle
              {...CIRCLE}
              stroke={GX.red}
              strokeLinecap="round"
              strokeDasharray={[Math.max(0.001, fill * ROUND), ROUND]}
            />
          )}
          {marker !== null && (
            <Circle
              {...CIRCLE}
              stroke={GX.label}
              strokeWidth={11}
              strokeDasharray={[2.5, ROUND]}
              strokeDashoffset={1.25 - marker * ROUND}
            />
          )}
        </G>
      </Svg>
      <Text fixed variant="sheetTitle" style={look.ink}>
        {label}
      </Text>
      {sub ? (
        <Text fixed variant="micro" weight="regular" style={look.soft}>
          {sub}
        </Text>
      ) : null}
    </View>
  );
}

const Fig = ({ label, value, color = GX.label }: { label: string; value: string | null; color?: string }) => (
  <View>
    <Text narrow variant="micro" weight="regular" style={look.soft}>
      {label}
    </Text>
    <Text narrow variant="bodyLarge" weight="bold" style={{ color }}>
      {value}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  card: { gap: 14, padding: 12, borderRadius: GX.r.soft },
  ring: { alignItems: 'center', justifyContent: 'center', width: 88, height: 88 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, marginTop: 4 },
});
