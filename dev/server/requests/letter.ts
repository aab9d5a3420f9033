/*
 * Builds what the owner reads about one leave or reimbursement request while his own step is the
 * open one. The route at the bottom finds the request and decides whether he may see it. letterOf
 * then gathers the common part, which is the employee, the trail and the words of HR, and spreads
 * the result of leaveFacts or claimFacts into it by type. The letter is put together anew on each
 * read, so it follows the current state.
 */
import type { Json, State } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { isOwner } from '../people';
import { baghdadDay } from '../sampleTime';
import { approverFacts, BALANCE } from './approverFacts';
import { openStep, type Request, requestsOf } from './request';
import { titleOf } from './requestTitle';

/**
 * What is no object becomes an empty record, so reading a member of it gives undefined instead of
 * throwing.
 */
const recordOf = (value: unknown): Json => (typeof value === 'object' && value !== null ? (value as Json) : {});
const countOf = (value: unknown) => (Array.isArray(value) ? value.length : 0);

/** Days of short leave in a month that a manager can give by himself. */
const MONTH_CAP = 2;

function leaveFacts(state: State, request: Request): Json {
  const { detail } = request;
  const facts = approverFacts(request, requestsOf(state).values(), true);
  // Without a month_taken record both the month and the days of it come out undefined, and the
  // letter is still built.
  const taken = recordOf(facts['month_taken']);
  return {
    kind: detail['leave_type'],
    route_reasons: facts['route_reasons'],
    from_date: detail['from'],
    to_date: detail['to'],
    working_days: detail['working_days'],
    balance_before: BALANCE,
    from_balance_days: facts['from_balance_days'],
    beyond_balance_days: facts['beyond_balance_days'],
    beyond_paid: null,
    month: taken['month'],
    month_cap: MONTH_CAP,
    days_other_this_month: taken['days'],
    days_this_leave_in_month: detail['working_days'],
    counts_toward_cap: detail['leave_type'] === 'annual',
  };
}

function claimFacts(state: State, { detail, requester }: Request): Json {
  // The amount is stored as a pair such as { amount: 640000, currency: 'IQD' }; its number goes
  // out unscaled as amount_minor.
  const { amount, currency } = recordOf(detail['amount']);
  // The brand is looked up among the requester's own brands only. An id outside them, or none at
  // all, gives a null brand.
  const brand = state.people.get(requester)?.brands.find(({ id }) => id === detail['brand_id']);
  return {
    category: detail['category'],
    amount_minor: amount,
    currency,
    incurred_on: detail['incurred_on'],
    details: detail['details'] ?? null,
    brand: brand ? { name: brand.name.en, arabic_name: brand.name.ar } : null,
    receipt_count: countOf(detail['receipt_file_ids']),
  };
}

function letterOf(state: State, request: Request): Json {
  const { id, type, requester, detail, route, submitted_at: submittedAt } = request;
  const person = state.people.get(requester);
  // The open owner step has no decided_at and drops out here. A manager's decision goes into the
  // trail, while that of HR is read only for its reason.
  const decided = route.filter(({ decided_at: at }) => at);
  return {
    kind: type === 'leave' ? 'leave' : 'claim',
    reference_no: `L-${id}`,
    issued_on: baghdadDay(Date.parse(submittedAt)),
    addressee: [...state.people.values()].find(isOwner)?.name,
    employee: person && {
      code: `T-${person.no}`,
      name: person.name,
      role: person.job,
      team: person.team?.ar ?? null,
      started_on: person.startedOn,
      brands: person.brands.map(({ name }) => ({ name: name.en, arabic_name: name.ar })),
      manager: state.people.get(person.manager ?? '')?.name ?? null,
    },
    request: {
      title: titleOf(request),
      description: detail['description'] ?? detail['reason'] ?? null,
      ...(type === 'leave' ? leaveFacts(state, request) : claimFacts(state, request)),
    },
    trail: [
      { step: 'submitted', at: submittedAt, actor: person?.name, comment: null },
      ...decided
        .filter(({ step }) => step === 'manager')
        .map(({ decided_at: at, decided_by: by, reason }) => ({
          step: 'manager',
          at,
          actor: by?.name,
          comment: reason,
        })),
    ],
    hr_recommendation: decided.find(({ step }) => step === 'hr')?.reason ?? null,
  };
}

/**
 * letterOf treats whatever is not a leave as a claim, so this set is what keeps other types from
 * being shown as one.
 */
const TYPES: ReadonlySet<string> = new Set(['leave', 'reimbursement']);

/** What the owner reads before he signs. */
export const letterRoutes = [
  signedIn('GET', '/owner/letter/:type/:id', ({ state, caller: { person } }, { type, id }) => {
    const request = requestsOf(state).get(id);
    // An unknown id leaves the request undefined, which equals no type from the address. openStep
    // gives nothing once a request is no longer pending, so the letter is gone as soon as the
    // owner has decided.
    const isHis = isOwner(person) && request?.type === type && openStep(request)?.step === 'owner';
    return isHis && TYPES.has(type) ? { body: { letter: letterOf(state, request) } } : refuse(404, 'not_found');
  }),
];
