import { addDays } from '../../../src/core/format/days';
import type { Json, State } from '../area';
import { erpAchievementOf } from '../company/achievement';
import { sum } from '../company/by';
import { monthSoFar, spanOf, isWorkday, daysIn } from '../company/calendar';
import { linesOf, total } from '../company/ledger';
import { countVisits, visitTargetOf } from '../company/visits';
import { dayAt } from '../sampleTime';

/** The sales days that the last one is measured by. */
const USUAL_DAYS = 14;
const LOOK_BACK_DAYS = 30;

/** A day's sales against the mean of the sales days before it; nothing for a store that sold nothing. */
function salesOf(state: State, store: 10 | 20, day: string): Json | null {
  const from = addDays(day, -LOOK_BACK_DAYS);
  const lines = linesOf(state, { source: 'erp', from, to: day, store });
  const perDay = daysIn({ from, to: day })
    .filter(isWorkday)
    .map((each) => sum(lines, (line) => (line.invoice.day === each ? line.net : 0)));
  const before = perDay.slice(-1 - USUAL_DAYS, -1);
  const [iqd, usual] = [perDay.at(-1), sum(before, (net) => net) / before.length];
  if (!iqd) return null;
  return { iqd, vs_avg_pct: usual ? Math.round((1000 * (iqd - usual)) / usual) / 10 : null, spark: before };
}

/** The visits of those who have a target, and what that is on one working day of the month. */
function visitsOn(state: State, day: string): Json {
  const people = [...state.people.values()].filter((person) => !person.blocked && visitTargetOf(person));
  const workdays = daysIn(spanOf(day.slice(0, 7))).filter(isWorkday).length;
  const month = sum(people, (person) => visitTargetOf(person)?.total ?? 0);
  return {
    done: countVisits(state, { from: day, to: day, employees: people.map(({ id }) => id) }),
    planned: isWorkday(day) ? Math.round(month / workdays) : 0,
  };
}

export function pulseOf(state: State): Json {
  const yesterday = dayAt(state, -1);
  const day = isWorkday(yesterday) ? yesterday : dayAt(state, -2);
  const { pct } = erpAchievementOf(state, monthSoFar(state));
  return {
    sales_yesterday: { 10: salesOf(state, 10, day), 20: salesOf(state, 20, day) },
    vendaro_orders_yesterday: total(linesOf(state, { source: 'channel', from: yesterday, to: yesterday })).orders,
    visits: visitsOn(state, yesterday),
    month_target_pct: pct === null ? null : Math.round(10 * pct) / 10,
    sales_day: day,
    sales_day_is_yesterday: day === yesterday,
  };
}
