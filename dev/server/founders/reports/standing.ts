import { monthGonePct } from '../../../../src/core/format/periods';
import type { State } from '../../area';
import { erpAchievementOf } from '../../company/achievement';
import { sum } from '../../company/by';
import { monthOf, monthsIn, type Span, spanOf } from '../../company/calendar';
import { dayAt, monthAt } from '../../sampleTime';

const tenths = (value: number | null): number | null => (value === null ? null : Math.round(10 * value) / 10);

/** How much of its months has passed. */
function paceOf(state: State, span: Span): number {
  const [months, current] = [monthsIn(span), monthAt(state)];
  return Math.round(sum(months, (month) => (month < current ? 100 : monthGonePct(state.now()))) / months.length);
}

/** Targets are for months, so a week has none. */
export const isInMonths = (state: State, { from, to }: Span): boolean =>
  from.endsWith('-01') && (to === dayAt(state) || to === spanOf(monthOf(to)).to);

/** The company, or one brand, against the ERP's targets: both stores together. */
export function standingOf(state: State, span: Span, brand?: string) {
  const { net, target, pct } = erpAchievementOf(state, span, brand ? [brand] : undefined);
  return { achieved_iqd: net, target_iqd: target, pct: tenths(pct), pace_pct: paceOf(state, span) };
}
