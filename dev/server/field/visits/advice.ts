import { dayDiff } from '../../../../src/core/format/days';
import type { Rpc, State } from '../../area';
import { daysIn, isWorkday } from '../../company/calendar';
import { refuse } from '../../http/refuse';
import { dayAt } from '../../sampleTime';
import { clientTypeOf } from '../clientType';
import { lastVisitDays, roundOf } from '../workday/plannedVisits';

const [DUE_DAYS, OVERDUE_DAYS] = [14, 30];

/** The clients of an employee's round that are due, the longest unvisited first. */
function dueClients(state: State, rep: string) {
  const [last, today] = [lastVisitDays(state, rep), dayAt(state)];
  const daysOf = (day?: string) => (day ? dayDiff(day, today) : null);
  return roundOf(state, rep)
    .map((client) => ({ client, days: daysOf(last.get(client.id)) }))
    .filter(({ client, days }) => !client.closed && (days ?? DUE_DAYS) >= DUE_DAYS)
    .toSorted((a, b) => (b.days ?? 9999) - (a.days ?? 9999));
}

export const suggestPlan: Rpc = ({ p_from: from, p_to: to, p_max_per_day: most }, person, state) => {
  if (typeof from !== 'string' || typeof to !== 'string' || !(dayDiff(from, to) <= 62))
    return refuse(400, 'invalid_range');
  const workdays = daysIn({ from, to }).filter(isWorkday);
  const due = dueClients(state, person.id);
  const perDay = Math.min(Number(most) || 10, Math.ceil(due.length / workdays.length));
  return due.slice(0, workdays.length * perDay).map(({ client, days }, at) => ({
    client_id: client.id,
    client_name: client.name,
    arabic_name: client.arabic_name,
    suggested_date: workdays[Math.floor(at / perDay)],
    reason: days === null ? 'new' : days > OVERDUE_DAYS ? 'overdue' : 'due',
  }));
};

export const nextBestActions: Rpc = ({ p_rep_id: rep, p_limit: limit }, person, state) => {
  if (rep !== person.id) refuse(403, 'forbidden');
  return dueClients(state, person.id)
    .slice(0, Number(limit) || 30)
    .map(({ client, days }) => {
      const { id, name, arabic_name, speciality, province_code } = client;
      return {
        client_id: id,
        name,
        arabic_name,
        client_type: clientTypeOf(client),
        speciality,
        province_code,
        days_since_visit: days,
      };
    });
};
