/*
 * Brings the two shapes of an answer to one set of figures and makes the hero card from them.
 * `heroFromErp` runs first, a caller may override single figures, and `heroVM` adds foot lines and
 * gauge to what `headOf` gives. Whether a team target was sent decides between the plain card and
 * the team's.
 */
import { pct as pctText } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { dayMonth } from '@/core/format/when';
import { joinA11y } from '@/ui/text/joinA11y';

import type { FigureContext } from '../figureContext';
import { type HeroView, teamHeroVM } from '../heroes';
import type { BiPeriod } from '../period';
import { endedSince } from '../periodLabels';
import { type HeadFigures, headOf, isWhole } from './summaryHead';

interface HeroFigures extends Omit<HeadFigures, 'net'> {
  readonly sales: Money | null;
  readonly data_through: string | null;
}

/**
 * Null and undefined differ for `team_target`: a null in the totals is kept, and only a missing
 * one falls back to the top. The other blocks fall back on null too, and `data_through` is read
 * from the top alone.
 */
type Blocks = Pick<HeroFigures, 'range' | 'target' | 'compare' | 'team_target' | 'data_through'>;

/** An answer has its blocks in its totals or at its top. */
export const heroFromErp = ({ totals, ...body }: Blocks & { readonly totals: HeroFigures }): HeroFigures => ({
  ...totals,
  range: totals.range ?? body.range,
  target: totals.target ?? body.target,
  compare: totals.compare ?? body.compare,
  team_target: totals.team_target === undefined ? body.team_target : totals.team_target,
  data_through: body.data_through,
});

interface Input extends HeroFigures {
  readonly period: BiPeriod;
  readonly money: boolean;
  readonly subject?: string | null;
  readonly yoy: number | null;
}

export function heroVM(ctx: FigureContext, input: Input): HeroView {
  const { period, sales, pieces, range, team_target: tt } = input;
  const { title, delta, sub, ring, source, yoy, money } = headOf(ctx, { ...input, net: sales }, input);
  const { pct, pace, value, of } = ring;
  // The date is given only if the range does not cover the whole period.
  const date = isWhole(ctx, period, range) ? null : dayMonth(ctx, input.data_through);
  // Compared with null, so that 0% still gets its line.
  const foot = [
    pct !== null && ctx.t('sales.pct_of_target', { pct: pctText(ctx, pct) }),
    pace !== null && ctx.t('sales.bi_pace', { pct: pctText(ctx, pace) }),
    date !== null && ctx.t('sales.bi_data_through', { date }),
  ].filter((text) => text !== false);
  const gauge = { pct, pace, centre: value || '—', a11y: joinA11y(title, ring.a11y) };
  const card = { title, delta, sub: joined(input.subject, sub), hero: null, gauge, of, yoy, foot, source, money };
  // A `team_target` of null still goes to the team's card. `closed` has three values: true, false,
  // or null when the range does not tell.
  return tt === undefined
    ? card
    : teamHeroVM(ctx, card, { sales, pieces, tt, closed: endedSince(ctx, period) || (range?.closed ?? null), period });
}
