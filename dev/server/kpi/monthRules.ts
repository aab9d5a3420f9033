import type { Json, State } from '../area';
import { type Span, daysIn, isWorkday, monthNumber, monthOf, spanOf, within } from '../company/calendar';
import { clientOf } from '../company/clients';
import { flagsOf } from '../company/flags';
import { leaveOf } from '../company/leave';
import type { Visit } from '../company/records';
import { isCounted, visitsOf, visitTargetOf } from '../company/visits';
import { type Person, below, isFieldStaff, isHr, isOwner } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { leads, salesOf } from './score';

/** Of a month's share. `near` is how far above its limit a figure counts as close to it. */
const SHARES = { visit_pct: 60, target_pct: 70, near: 12 } as const;
/** More days without a visit than this warn; so does one strong finding. */
const [NO_VISIT_DAYS, STRONG_FINDINGS] = [2, 1];
const OTHERS = 3;
/** Work days after which a month's end can be told from its beginning. */
const FORESEEN_FROM = 5;
const OTHER_PHONE = new Set(['SHARED_DEVICE', 'DEVICE_RETURN']);

interface Metric {
  readonly metric: string;
  readonly value: number | null;
  readonly limit: number;
  readonly operator: 'lt' | 'gt' | 'gte';
  readonly skip: string | null;
  readonly result: string | null;
  readonly close: boolean;
  readonly projected: boolean;
}

/** This month and the last one; the older ones are settled. */
export const monthsOf = (state: State): readonly string[] => [monthAt(state), monthAt(state, -1)];

/** The flags on one person's visits in a month, without those about a whole day. */
const flagged = (state: State, { id }: Person, span: Span) =>
  [...flagsOf(state).values()].filter(
    ({ employee_id, business_day, visit_ids }) =>
      employee_id === id && within(business_day, span) && visit_ids.length > 0,
  );

export function strongVisitsOf(state: State, person: Person, month: string): readonly Json[] {
  const span = spanOf(month);
  const strong = flagged(state, person, span).filter(({ tier }) => tier === 'strong');
  const visits = visitsOf(state, { ...span, employees: [person.id] });
  return visits.flatMap(({ id, business_day, client_id }) => {
    const rule_codes = strong.filter(({ visit_ids }) => visit_ids.includes(id)).map(({ rule_code }) => rule_code);
    const client = clientOf(state, client_id);
    return rule_codes.length > 0
      ? [{ visit_id: id, business_day, client_name: client?.arabic_name ?? client?.name ?? null, rule_codes }]
      : [];
  });
}

/** The work days that are over, without leave. */
function workdaysOf(state: State, person: Person, month: string): readonly string[] {
  const away = leaveOf(state).filter(({ employee, approved }) => approved && employee === person.id);
  return daysIn(spanOf(month)).filter(
    (day) =>
      isWorkday(day) && day < dayAt(state) && day >= person.startedOn && !away.some((leave) => within(day, leave)),
  );
}

function trialMonthOf({ onTrial, startedOn }: Person, month: string): number | null {
  if (!onTrial) return null;
  // a month that was begun in its middle does not count
  return monthNumber(month) - monthNumber(startedOn) + (startedOn.endsWith('-01') ? 1 : 0);
}

function personMonth(state: State, person: Person, month: string): Json {
  const whole = spanOf(month);
  const isOver = month < monthAt(state);
  const allDays = daysIn(whole).filter(isWorkday);
  const passed = allDays.filter((day) => day < dayAt(state));
  const span = isOver ? whole : { from: whole.from, to: passed.at(-1) ?? whole.from };
  const trial = trialMonthOf(person, month);

  const target = visitTargetOf(person);
  const visits = visitsOf(state, { ...span, employees: [person.id] });
  const sales = salesOf(state, person, span);
  const strong = strongVisitsOf(state, person, month).length;
  const otherPhone = flagged(state, person, whole).filter(({ rule_code }) => OTHER_PHONE.has(rule_code)).length;
  const hasVisit = (day: string) => visits.some((visit: Visit) => visit.business_day === day);
  const without = target ? workdaysOf(state, person, month).filter((day) => !hasVisit(day)) : [];

  /** A share of the whole month's target, foreseen while the month is open. */
  function share(metric: 'visit_pct' | 'target_pct', done: number, of: number | null | undefined): Metric {
    const isEarly = passed.length < FORESEEN_FROM;
    const skip = of ? (trial === null ? (isEarly ? 'too_early' : null) : 'trial') : 'no_target';
    const value = of && !isEarly ? Math.round((100 * done * allDays.length) / passed.length / of) : null;
    const limit = SHARES[metric];
    const isUnder = !skip && value !== null && value < limit;
    return {
      metric,
      value,
      limit,
      operator: 'lt',
      skip,
      result: isUnder ? 'deduct_pct' : null,
      close: !skip && !isUnder && value !== null && value < limit + SHARES.near,
      projected: !isOver && value !== null,
    };
  }
  const count = (metric: string, value: number, limit: number, more: Partial<Metric> = {}): Metric => ({
    metric,
    value,
    limit,
    operator: 'gte',
    skip: null,
    result: null,
    close: false,
    projected: false,
    ...more,
  });
  const noVisits = {
    operator: 'gt',
    skip: target ? (trial === null ? null : 'trial') : 'no_target',
    result: trial === null && without.length > NO_VISIT_DAYS ? 'warning' : null,
    close: trial === null && without.length === NO_VISIT_DAYS,
  } as const;
  const measured = [
    share('visit_pct', visits.filter(isCounted).length, target?.total),
    share('target_pct', sales.achieved, sales.target),
    count('no_visit_days', without.length, NO_VISIT_DAYS, noVisits),
    count('strong_findings', strong, STRONG_FINDINGS, { result: strong >= STRONG_FINDINGS ? 'warning' : null }),
    count('other_phone_visits', otherPhone, OTHERS),
  ];
  const results = measured.map(({ result }) => result);
  const warnings = results.filter((result) => result === 'warning').length;
  return {
    employee_id: person.id,
    name: person.name,
    code: `T-${person.no}`,
    role: null,
    team: person.team,
    status: results.includes('deduct_pct')
      ? 'deduct'
      : warnings > 0
        ? 'warning'
        : measured.some(({ close }) => close)
          ? 'close'
          : 'safe',
    metrics: [...measured, count('warning_count', warnings, OTHERS), count('notice_count', 0, OTHERS)],
    days_total: allDays.length,
    days_so_far: passed.length,
    trial_month: trial,
    no_visit_dates: without,
  };
}

/** Those whose months the caller may look at. */
export function peopleFor(state: State, caller: Person): readonly Person[] {
  const seesAll = isOwner(caller) || isHr(caller) || caller.role === 'country_manager';
  const all = seesAll ? [...state.people.values()] : leads(caller) ? below(state.people, caller) : [];
  return all.filter((person) => isFieldStaff(person) && !person.blocked && person !== caller);
}

export function monthRulesOf(state: State, caller: Person, month: string): Json {
  const people = peopleFor(state, caller).filter(({ startedOn }) => monthOf(startedOn) <= month);
  const isMeasured = isFieldStaff(caller) && monthOf(caller.startedOn) <= month;
  return {
    month,
    months: monthsOf(state),
    final: month < monthAt(state),
    scope: leads(caller) ? 'team' : people.length > 0 ? 'everyone' : 'self',
    updated_at: new Date(state.now()).toISOString(),
    me: isMeasured ? personMonth(state, caller, month) : null,
    people: people.map((person) => personMonth(state, person, month)),
  };
}
