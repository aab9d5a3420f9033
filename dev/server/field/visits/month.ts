import type { Ask, Rpc, State } from '../../area';
import type { Caller } from '../../auth/caller';
import { daysIn, monthOf, monthSoFar, type Span, spanOf } from '../../company/calendar';
import { clientOf } from '../../company/clients';
import { isCounted, visitsOf, visitTargetOf } from '../../company/visits';
import { workDaysOf } from '../../company/workDays';
import { refuse } from '../../http/refuse';
import { signedIn } from '../../http/route';
import { below, isFieldStaff, type Person } from '../../people';
import { isDone } from '../clients/listing';
import { hasCrm } from '../fieldRoute';

const countedVisits = (state: State, { id }: Person, span: Span) =>
  visitsOf(state, { ...span, employees: [id] }).filter(isCounted);

export const monthProgress: Rpc = (_, person, state) => {
  const [visits, target] = [countedVisits(state, person, monthSoFar(state)), visitTargetOf(person)];
  const doctors = visits.filter(({ client_id }) => clientOf(state, client_id)?.kind === 'doctor').length;
  const targets = {
    targets_set: target !== null,
    doctor_target: target?.doctors ?? 0,
    pharmacy_target: target?.pharmacies ?? 0,
  };
  return [{ ...targets, doctor_done: doctors, pharmacy_done: visits.length - doctors }];
};

function rosterRow(state: State, person: Person, span = monthSoFar(state)) {
  const [visits, days] = [countedVisits(state, person, span), workDaysOf(state, { ...span, employees: [person.id] })];
  const target = visitTargetOf(person)?.total ?? 0;
  const elapsed = daysIn(span).length / daysIn(spanOf(monthOf(span.to))).length;
  return {
    rep_id: person.id,
    full_name: person.name.ar,
    role: person.role,
    on_shift: days.some(({ ended_at }) => ended_at === null),
    last_visit_at: visitsOf(state, { employees: [person.id] }).findLast(isDone)?.started_at ?? null,
    visits_today: visits.filter(({ business_day }) => business_day === span.to).length,
    actual_visits: visits.length,
    expected_visits: target,
    achievement_pct: target > 0 ? (visits.length / target) * 100 : null,
    under_calling: visits.length < target * elapsed,
    days_worked: new Set(days.map(({ business_day }) => business_day)).size,
    total_shifts: days.length,
    days: Object.fromEntries(days.map(({ business_day, ended_at }) => [business_day, { open: ended_at === null }])),
  };
}

export const rosterRoute = signedIn('GET', '/functions/v1/app-team', ({ state, caller: { person } }) => {
  const team = below(state.people, person).filter((each) => isFieldStaff(each) && hasCrm(each));
  return team.length > 0 ? { body: { roster: team.map((each) => rosterRow(state, each)) } } : refuse(403, 'forbidden');
});

/** The field staff whose month the caller may follow, and the days of it that have come. */
export function followed({ state, query, caller: { person } }: Ask & { readonly caller: Caller }) {
  const isHr = person.role === 'hr';
  if (!isHr && !hasCrm(person)) refuse(403, 'forbidden');
  const [running, month] = [monthSoFar(state), query.get('month')];
  if (month && !/^\d{4}-(0[1-9]|1[0-2])$/.test(month)) refuse(400, 'invalid_month');
  const span = month && month !== monthOf(running.to) ? spanOf(month) : running;
  const people = isHr ? [...state.people.values()] : [person, ...below(state.people, person)];
  return { span, people: people.filter((each) => isFieldStaff(each) && hasCrm(each)) };
}

export const monitoringRoute = signedIn('GET', '/functions/v1/app-hr/monitoring', (ask) => {
  const { span, people } = followed(ask);
  const reps = people.map((each) => rosterRow(ask.state, each, span));
  const summary = { total_visits: reps.reduce((total, rep) => total + rep.actual_visits, 0), reps: reps.length };
  return { body: { data: { summary, reps } } };
});
