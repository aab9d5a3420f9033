/*
 * Lists what was approved for a team in one month, leave and expense claims, each with its title,
 * its document and the decisions on its way. The route settles the month and whose requests count,
 * then monthOf picks the matching ones from the stored requests. Claims are held back from
 * supervisors and team leaders.
 */
import type { Json, State } from '../area';
import { spanOf } from '../company/calendar';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, below, isOwner } from '../people';
import { monthAt } from '../sampleTime';
import { type Request, requestsOf } from './request';
import { titleOf } from './requestTitle';

/** Each decision on the way, in the order in which they were made. */
function historyOf({ route, detail }: Request): readonly Json[] {
  const document = detail['document'] as { documentNo?: string } | undefined;
  return route.flatMap(({ step, decided_by: by, decided_at: at, reason }) => {
    // The document belongs to the owner's signature, so its number is attached to that step and to
    // no other.
    const isSigned = step === 'owner' && document !== undefined;
    const paper = isSigned ? { signed: true, documentNo: document.documentNo } : {};
    // Steps without a decider are left out. Each remaining one can be called an approval because
    // the requests passed in have been filtered to approved ones.
    return by ? [{ step, by: by.name, decision: 'approve', at, note: reason, ...paper }] : [];
  });
}

function approvedOf(state: State, people: readonly Person[], type: string): readonly Request[] {
  const ids = new Set(people.map(({ id }) => id));
  return [...requestsOf(state).values()].filter(
    (request) => request.type === type && request.status === 'approved' && ids.has(request.requester),
  );
}

function monthOf(state: State, people: readonly Person[], month: string, claims: boolean): Json {
  const { from, to } = spanOf(month);
  const shared = (request: Request) => ({
    id: request.id,
    requester: { name: state.people.get(request.requester)?.name },
    title: titleOf(request),
    history: historyOf(request),
    document: request.detail['document'] ?? null,
  });
  // Any overlap with the month is enough, so leave from 28 January to 3 February appears in both
  // months with its full working_days. The days are compared as text, which works while they are
  // written year first.
  const leave = approvedOf(state, people, 'leave').filter(
    ({ detail }) => String(detail['from']) <= to && String(detail['to']) >= from,
  );
  // A claim belongs to the month in which the money was spent, not the one in which it was
  // approved.
  const spent = approvedOf(state, people, 'reimbursement').filter(({ detail }) =>
    String(detail['incurred_on']).startsWith(month),
  );
  // For leaders claims is null, which differs from the empty list of a month without claims.
  return {
    month,
    members: people.length,
    leave: leave.map((request) => {
      const { from: first, to: last, working_days } = request.detail;
      return Object.assign(shared(request), { from: first, to: last, working_days });
    }),
    claims: claims
      ? spent.map((request) => {
          const { amount, incurred_on } = request.detail;
          return Object.assign(shared(request), { amount, incurred_on });
        })
      : null,
  };
}

/** What was approved for a team in one month. Team leaders see no money. */
export const teamMonthRoutes = [
  signedIn('GET', '/team/approved', ({ state, query, caller: { person } }) => {
    const month = query.get('month') ?? monthAt(state);
    // Checked before use because the month goes into spanOf and into a comparison of prefixes: a
    // shorter text such as "2024" would match a whole year of claims.
    if (!/^\d{4}-(0[1-9]|1[0-2])$/.test(month)) refuseFields([{ field: 'month', code: 'invalid' }]);
    // An owner sees everybody but himself, others those below them. Whoever has nobody below is
    // refused instead of getting an empty month.
    const team = isOwner(person)
      ? [...state.people.values()].filter((each) => each !== person)
      : below(state.people, person);
    if (team.length === 0) refuse(403, 'forbidden');
    const isLeader = person.level === 'supervisor' || person.level === 'team_leader';
    return { body: monthOf(state, team, month, !isLeader) };
  }),
];
