/*
 * Sums up visits against monthly targets, for one person or for a manager's team. The request
 * first becomes a span of days, then the same figures are worked out for each person, and HR's
 * pace is derived from them when that mode is on. A team's summary adds totals and the choices for
 * its filters. The mode is kept per state and is off until it is switched on from outside.
 */
import { isWholeMonth } from '../../../../src/core/format/days';
import { monthGonePct } from '../../../../src/core/format/periods';
import { type Json, perState, type State } from '../../area';
import { sum } from '../../company/by';
import { monthNumber, monthOf, type Span, spanOf, within } from '../../company/calendar';
import { countVisits, visitTargetOf } from '../../company/visits';
import { refuseFields } from '../../http/refuse';
import { above, type Person } from '../../people';
import { dayAt, monthAt } from '../../sampleTime';
import { teamOf } from '../workday/teamToday';
import { brandsAsked, isLinked, openFlags, spanAsked, subjectOf, teamWith } from './scope';

const MOST_MONTHS = 6;
/** HR's targets are a tenth below the usual ones. */
const HR_SHARE = 0.9;
const NEAR_POINTS = 10;

export const hrModeOf = perState(() => ({ on: false }));

function windowAsked(state: State, query: URLSearchParams): Span {
  if (query.has('from') || query.has('to')) {
    // Counts calendar months, not days: January to June is a difference of 5 and passes, January
    // to July is 6 and is refused.
    const span = spanAsked(query, ({ from, to }) => monthNumber(to) - monthNumber(from) >= MOST_MONTHS);
    // Only the start is held against today, so a window may reach into the future, as the current
    // month does.
    return span.from > dayAt(state) ? refuseFields([{ field: 'from', code: 'in_future' }]) : span;
  }
  // The period is read only when neither "from" nor "to" is given. One of the two alone is refused
  // in spanAsked for the missing other.
  const period = query.get('period') ?? monthAt(state);
  return /^\d{4}-(0[1-9]|1[0-2])$/.test(period) ? spanOf(period) : refuseFields([{ field: 'period', code: 'invalid' }]);
}

/**
 * 45 of 60 gives 75. A target of null or 0 is passed through as it is, which also avoids dividing
 * by zero.
 */
const percent = (done: number, target: number | null) => target && Math.round((100 * done) / target);

/** Counted as Today counts. Only a whole month has a target. */
function figuresOf(state: State, person: Person, span: Span) {
  const done = countVisits(state, { ...span, employees: [person.id] });
  const isMonth = isWholeMonth(span.from, span.to);
  // A target of 0 becomes null here as well, so below null is the only sign for "no target".
  const target = (isMonth && visitTargetOf(person)?.total) || null;
  // An expected share exists only for the month now running. For a past month or a free span it is
  // null, and with it HR's pace.
  const expected = isMonth && monthOf(span.from) === monthAt(state) ? monthGonePct(state.now()) : null;
  const flags = openFlags(state).filter((flag) => flag.employee_id === person.id && within(flag.business_day, span));
  const strong = flags.filter(({ tier }) => tier === 'strong').length;
  return { done, target, pct: percent(done, target), expected, strong, review: flags.length - strong };
}

function hrPaceOf(
  { onTrial }: Person,
  { done, target, expected }: ReturnType<typeof figuresOf>,
  state: State,
): Json | null {
  if (!hrModeOf(state).on) return null;
  if (!target || onTrial) return { measured: false };
  const target_hr = Math.round(target * HR_SHARE);
  const pct_hr = percent(done, target_hr) ?? 0;
  const short = expected === null ? null : expected - pct_hr;
  // With a target of 60, HR's is 54, and 40 visits make 74 percent. If 80 is expected, 6 points
  // are missing and the pace is "near"; at 84 the 10 points are still "near", at 85 it is
  // "behind".
  const pace = short === null ? null : short <= 0 ? 'on' : short <= NEAR_POINTS ? 'near' : 'behind';
  return { measured: true, target_hr, pct_hr, expected_pct: expected, pace };
}

function ownSummary(state: State, person: Person, span: Span): Json {
  const figures = figuresOf(state, person, span);
  const { done, target, pct, expected, strong, review } = figures;
  return {
    linked: isLinked(person),
    done: { total: done },
    target: { total: target },
    pace: { pct, expected_pct: expected },
    hr_pace: hrPaceOf(person, figures, state),
    flags: { strong, review },
  };
}

/** A leader stands in their own team. */
export function leadersOf(state: State, person: Person) {
  // The person is looked at before those above, so a team leader is found as their own team
  // leader. If nobody has the level, the result is null.
  const nearest = (level: string) =>
    [person, ...above(state.people, person)].find((each) => each.level === level)?.id ?? null;
  return { team_leader_id: nearest('team_leader'), supervisor_id: nearest('supervisor') };
}

function teamSummary(state: State, leader: Person, span: Span, query: URLSearchParams): Json {
  const everybody = teamOf(state, leader);
  // A filter that is not given stays null and lets everybody through. A given one must be a person
  // whom the leader may see, otherwise the whole request is refused; "me" becomes the leader's own
  // id.
  const asked = (name: string) => query.get(name) && subjectOf(state, leader, query.get(name)).id;
  const [rep, supervisor, teamLeader, team] = [
    asked('rep_id'),
    asked('supervisor_id'),
    asked('team_leader_id'),
    query.get('team'),
  ];
  const reps = teamWith(state, leader, brandsAsked(leader, query))
    .map((person) => {
      const figures = figuresOf(state, person, span);
      const who = { employee_id: person.id, name: person.name, team: person.team };
      // The figures lie flat in the row, unlike in the summary of one person. With HR's mode off,
      // Object.assign skips the null and the row has none of those fields.
      return Object.assign(who, leadersOf(state, person), figures, hrPaceOf(person, figures, state));
    })
    .filter(
      (row) =>
        (!rep || row.employee_id === rep) &&
        (!supervisor || row.supervisor_id === supervisor) &&
        (!teamLeader || row.team_leader_id === teamLeader) &&
        (!team || row.team?.en === team),
    );
  // A missing target counts as 0. If one person has 40 visits of 60 and another 15 without a
  // target, the total is 40 of 60; if neither had a target, it would be 55.
  const total = (name: 'done' | 'target' | 'strong' | 'review') => sum(reps, (row) => row[name] ?? 0);
  // the visits of those without a target do not count towards the others'
  const done = total('target') > 0 ? sum(reps, (row) => (row.target ? row.done : 0)) : total('done');
  // A set tells objects apart by identity, so a team appears once only as long as its people share
  // the same object.
  const teams = [...new Set(everybody.map((person) => person.team))];
  return {
    reps,
    totals: { done, target: total('target') || null, strong: total('strong'), review: total('review') },
    // what can be chosen does not shrink with the choice
    teams: teams.length > 1 ? teams : [],
    people: Object.fromEntries(everybody.map(({ id, level, name }) => [id, { level, name }])),
  };
}

/** A manager's team, unless one employee is named. */
export function visitsSummary(state: State, caller: Person, query: URLSearchParams): Json {
  const span = windowAsked(state, query);
  // Naming an employee leads to the single summary even for a manager. Without a name, somebody
  // with nobody below them gets their own.
  if (!query.has('employee_id') && teamOf(state, caller).length > 0) return teamSummary(state, caller, span, query);
  return ownSummary(state, subjectOf(state, caller, query.get('employee_id')), span);
}
