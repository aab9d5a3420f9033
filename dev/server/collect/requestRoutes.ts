/*
 * Carries returns, payment reports and discounts from filing to decision, and prints the approved
 * returns and discounts. The three kinds share one list and one set of routes; FILERS holds what
 * differs on filing and verdictOn what differs on deciding. A request's status drives the rest:
 * through WAITS_FOR it tells who must act, whether it can still be withdrawn and whom tell
 * notifies. Returns also feed back into what can be returned next and into the history shown
 * beside the ERP's credit notes.
 */
import { addDays, dayDiff, isRealDate } from '../../../src/core/format/days';
import type { Json, State } from '../area';
import { by, sum } from '../company/by';
import { nowOf } from '../company/calendar';
import type { Debt } from '../company/debts';
import { invoicesOf } from '../company/ledger';
import { productOf } from '../company/products';
import { once } from '../http/once';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { notify } from '../inbox/notify';
import { type Person, isOwner, personOf } from '../people';
import { signaturesOf } from '../requests/signature';
import { dayAt } from '../sampleTime';
import {
  accountIn,
  debtIn,
  keyOf,
  leadsCollectors,
  owedOn,
  ownAccounts,
  rowsOf,
  salesmanNo,
  visibleAccounts,
} from './accounts';
import { bookOf, isWhole, textIn } from './book';
import {
  discountAt,
  type Kind,
  makeDiscount,
  makeReport,
  makeReturn,
  type Request,
  requestsOf,
  returnedOf,
  soldLines,
} from './requests';

/**
 * Maps a status to the role that must decide. A status that is absent here is final: no one can
 * decide or withdraw the request any more, so a new waiting status has to be added to this map.
 */
const WAITS_FOR = new Map([
  ['pending_cm', 'country_manager'],
  ['open', 'country_manager'],
  ['pending_owner', 'owner'],
  ['escalated', 'owner'],
  ['pending', 'owner'],
]);
/**
 * Maps a manager's action on a report to its new status. Only escalated is also a key of
 * WAITS_FOR, so that action passes the report to the owner while the others close it.
 */
const REPORT_ENDS = new Map([
  ['handle', 'cm_handles'],
  ['extend', 'extended'],
  ['stop_supply', 'stop_supply'],
  ['escalate', 'escalated'],
]);
const NOUNS = {
  return: ['مرتجع', 'return'],
  report: ['بلاغ دفع', 'payment report'],
  discount: ['طلب خصم', 'discount request'],
} as const;
const OWNER_AFTER_DAYS = 122;
const MAX_EXTEND_DAYS = 120;

const invalid = () => refuse(422, 'validation_failed');
const waitsFor = (request: Request, { role }: Person) => WAITS_FOR.get(request.status) === role;
/**
 * 0 is allowed and 100 is not; NaN fails both comparisons.
 */
const isPercent = (value: unknown): value is number => typeof value === 'number' && value >= 0 && value < 100;
/**
 * An approved request is still live, so its pieces stay taken; a rejected or withdrawn one gives
 * them back.
 */
const isLive = ({ status }: Request) => status !== 'rejected' && status !== 'withdrawn';

/**
 * Leaders see all requests of the kind and a collector only his own; anyone who is neither is
 * refused. New requests are pushed at the end, so the reversal puts the newest first, and it works
 * on the filtered copy, not on the stored list.
 */
function seenBy(state: State, person: Person, kind: Kind): Request[] {
  if (!leadsCollectors(person) && !salesmanNo(person)) refuse(403, 'forbidden');
  return requestsOf(state)
    .filter((each) => each.kind === kind && (leadsCollectors(person) || each.asker === person.id))
    .toReversed();
}
/**
 * Searching only what the person may see gives someone else's request, or an id of another kind,
 * the same 404 as an id that does not exist.
 */
const oneOf = (state: State, person: Person, kind: Kind, id: string) =>
  seenBy(state, person, kind).find((each) => each.id === Number(id)) ?? refuse(404, 'not_found');

/** Whoever it waits for now, or else whoever asked. */
function tell(state: State, request: Request): void {
  // Reads the current status, so the request must be stored or changed before this runs. A return
  // at pending_owner goes to the owner as collection.return_asked; once approved it waits for no
  // one and goes to its asker as collection.return_decided.
  const next = [...state.people.values()].find((person) => waitsFor(request, person));
  const [ar, en] = NOUNS[request.kind];
  const title = next
    ? { ar: `${ar} بانتظار قرارك`, en: `A ${en} waits for you` }
    : { ar: `وصل قرار على ${ar}`, en: `Your ${en} was decided` };
  const asked = request.kind === 'report' ? 'filed' : 'asked';
  const kind = `collection.${request.kind}_${next ? asked : 'decided'}`;
  notify(state, next?.id ?? request.asker, {
    kind,
    category: 'collections',
    entity_ref: `${request.kind}:${request.id}`,
    params: { title, customer: request.customer },
  });
}

/**
 * Works out per sold line what can still come back: pieces sold plus bonus, less those in live
 * requests and those on the ERP's credit notes. Credit notes carry negative pieces, so subtracting
 * their sum adds to returned. With 100 sold, 10 bonus, 20 requested and a credit note of -15,
 * returned is 35 and available is 75.
 */
function returnable(state: State, debt: Debt) {
  const taken = requestsOf(state)
    .filter((each) => each.inv_no === debt.invoice.no && isLive(each))
    .flatMap(({ lines = [] }) => lines);
  const credited = invoicesOf(state, { source: 'erp', status: ['return'], from: debt.invoice.day })
    .filter(({ against }) => against === debt.invoice.no)
    .flatMap(({ lines }) => lines);
  return soldLines(debt).map((line) => {
    const returned =
      sum(taken, ({ item_no, pieces }) => (item_no === line.item_no ? pieces : 0)) -
      sum(credited, ({ sku, pieces }) => (sku === line.item_no ? pieces : 0));
    return Object.assign(line, { returned, available: line.qty + line.bonus - returned });
  });
}

/**
 * Each filer checks the body and builds a request without storing it; the POST route does that
 * afterwards.
 */
const FILERS: Record<Kind, (state: State, person: Person, body: Json) => Request> = {
  return(state, person, { key, whole, lines, note }) {
    const { account, debt } = debtIn(ownAccounts(state, person), key);
    const sold = returnable(state, debt);
    // For a whole return the lines are worked out here from what is still available, and any lines
    // sent along are ignored.
    const asked = whole
      ? sold
          .filter(({ available }) => available > 0)
          .map(({ item_no, batch, available }) => ({ item_no, batch, pieces: available }))
      : lines;
    // Also refuses a whole return of an invoice that has nothing left to give back.
    if (!Array.isArray(asked) || asked.length === 0) return invalid();
    const back = (asked as Json[]).map(({ item_no, batch, pieces }) => {
      // A batch that is null, absent or empty counts as the same, so goods without a batch still
      // find their line.
      const line = sold.find((each) => each.item_no === item_no && (each.batch ?? '') === (batch ?? ''));
      return line && isWhole(pieces) && pieces > 0 && pieces <= line.available ? returnedOf(line, pieces) : invalid();
    });
    return makeReturn({ state, person, account, at: nowOf(state), note: textIn(note) }, debt, back);
  },
  report(state, person, { key, reason, note, lat, lng }) {
    const { account, debt } = debtIn(ownAccounts(state, person), key);
    // An invoice can have one undecided report at a time; after a decision or a withdrawal it can
    // be reported again.
    if (
      requestsOf(state).some(
        ({ kind, inv_no, status }) => kind === 'report' && inv_no === debt.invoice.no && WAITS_FOR.has(status),
      )
    )
      refuse(409, 'conflict', { state: 'already_reported' });
    return makeReport({ state, person, account, at: nowOf(state), note: textIn(note) }, debt, {
      reason: textIn(reason) ?? invalid(),
      lat,
      lng,
    });
  },
  discount(state, person, { cust_acc, paying, current_pct, wanted_pct, note }) {
    const account = accountIn(ownAccounts(state, person), cust_acc);
    // The customer must pay something, and no more than the account owes in all.
    if (
      !isWhole(paying) ||
      paying === 0 ||
      paying > owedOn(account.open) ||
      !isPercent(current_pct) ||
      !isPercent(wanted_pct)
    )
      return invalid();
    return makeDiscount({ state, person, account, at: nowOf(state), note: textIn(note) }, paying, {
      current_pct,
      wanted_pct,
    });
  },
};

/** What a decision changes in a request. */
function verdictOn(state: State, request: Request, { approve, pct, action, new_date }: Json): { status: string } {
  if (request.kind === 'report') {
    const status = REPORT_ENDS.get(String(action)) ?? invalid();
    if (status !== 'extended') return { status };
    // An extension counts from the later of today and the current end date; a missing end date
    // sorts first and leaves today. With today 2024-05-10 and an end of 2024-05-01, the new date
    // may run from 2024-05-11 to 2024-09-07, which is 120 days on.
    const from = [dayAt(state), request.end_date ?? ''].toSorted()[1] ?? '';
    if (
      typeof new_date !== 'string' ||
      !isRealDate(new_date) ||
      new_date <= from ||
      new_date > addDays(from, MAX_EXTEND_DAYS)
    )
      return invalid();
    // Written last, after every check on the date, so a refused extension moves nothing.
    bookOf(state).extended.set(request.inv_no ?? '', new_date);
    return Object.assign({ status }, { new_date });
  }
  // Only a literal true approves; a missing or odd value rejects the return or discount.
  if (approve !== true) return { status: 'rejected' };
  if (request.kind === 'return') {
    // A manager's yes is enough up to 122 days after the invoice; from day 123 the return moves on
    // to the owner. His own yes finds the status at pending_owner, so it ends as approved.
    const goesOn = request.status === 'pending_cm' && dayDiff(request.inv_date ?? '', dayAt(state)) > OWNER_AFTER_DAYS;
    return { status: goesOn ? 'pending_owner' : 'approved' };
  }
  // The approved rate comes from the decision and may differ from the one that was asked for.
  if (!isPercent(pct)) return invalid();
  return Object.assign(
    { status: 'approved', approved_pct: pct },
    discountAt(request.owed_iqd ?? 0, request.paying_iqd ?? 0, pct),
  );
}

/**
 * The cast to '/:id' only gives the type checker a literal path with an id in it; at run time the
 * full path of the kind is used.
 */
const routesOf = (kind: Kind) => [
  signedIn('GET', `/collect/${kind}s`, ({ state, caller: { person } }) => {
    const all = seenBy(state, person, kind);
    const [mine, decided] = [
      all.filter(({ asker }) => asker === person.id),
      all.filter(({ decider }) => decider === person.id),
    ];
    return { body: { waiting: all.filter((each) => waitsFor(each, person)), mine, decided } };
  }),
  signedIn('POST', `/collect/${kind}s`, ({ state, body, caller: { person } }) =>
    once(state, person, body['client_ref'], () => {
      // A filer that refuses ends the call here, before anything is stored or anyone is told.
      const request = FILERS[kind](state, person, body);
      requestsOf(state).push(request);
      tell(state, request);
      return { body: { [kind]: request } };
    }),
  ),
  signedIn('GET', `/collect/${kind}s/:id` as '/:id', ({ state, caller: { person } }, { id }) => {
    const request = oneOf(state, person, kind, id);
    return {
      body: {
        [kind]: request,
        can_decide: waitsFor(request, person),
        can_withdraw: request.asker === person.id && WAITS_FOR.has(request.status),
      },
    };
  }),
  signedIn('POST', `/collect/${kind}s/:id/decide` as '/:id', ({ state, body, caller: { person } }, { id }) => {
    // The order sets the answer: 404 for a request the person can't see, 403 for a collector
    // looking at his own, 409 for a leader whose turn it is not.
    const request = oneOf(state, person, kind, id);
    if (!leadsCollectors(person)) refuse(403, 'forbidden');
    if (!waitsFor(request, person)) refuse(409, 'already_decided');
    const verdict = verdictOn(state, request, body);
    // The decider is recorded only with a final status. A return passed on to the owner or an
    // escalated report stays unsigned until the owner decides.
    const signed = WAITS_FOR.has(verdict.status)
      ? {}
      : { decider: person.id, decided_by: person.name.ar, decided_at: nowOf(state), owner_note: textIn(body['note']) };
    // The changes are merged into the stored request before tell reads its status, so the message
    // goes to the next decider or, at the end, to the asker.
    tell(state, Object.assign(request, verdict, signed));
    return { body: { [kind]: request } };
  }),
  signedIn('POST', `/collect/${kind}s/:id/withdraw` as '/:id', ({ state, caller: { person } }, { id }) => {
    const request = oneOf(state, person, kind, id);
    // Leaders can open requests of others, so seeing one is not enough to withdraw it.
    if (request.asker !== person.id) refuse(403, 'forbidden');
    if (!WAITS_FOR.has(request.status)) refuse(409, 'already_decided');
    request.status = 'withdrawn';
    return { body: { [kind]: request } };
  }),
];

/** What is printed of an approved request. */
const paperOf = (kind: 'return' | 'discount') =>
  signedIn('GET', `/collect/${kind}s/:id/paper` as '/:id', ({ state, caller: { person } }, { id }) => {
    const request = oneOf(state, person, kind, id);
    if (request.status !== 'approved' || !request.decider) return refuse(409, 'not_approved');
    const approver = personOf(state, request.decider);
    // Only an owner's saved signature is printed; for any other approver, or an owner who has
    // saved none, it is null and the name stands alone.
    const saved = isOwner(approver) ? signaturesOf(state).get(approver.id) : null;
    return {
      body: {
        [kind]: request,
        approver: approver.name.ar,
        signature: saved ? `data:${saved.mime};base64,${saved.image_base64}` : null,
      },
    };
  });

/** The ERP's credit notes, and the collectors' returns that it has not entered yet. */
const history = signedIn('GET', '/collect/returns-history', ({ state, query, caller: { person } }) => {
  const accounts = visibleAccounts(state, person);
  const client = query.get('client');
  // The account number wins over the client id. The test that client is not empty keeps a query
  // without one from matching an account that has no client id.
  const account = accountIn(
    accounts,
    query.get('acc') ?? accounts.find(({ client_id }) => client && client_id === client)?.cust_acc,
  );
  // The ERP books returned goods as negative pieces; the sign is turned so that they add up with
  // the app's returns. A line of -12 pieces at 500 becomes 12 pieces worth 6,000.
  const entered = invoicesOf(state, { source: 'erp', status: ['return'], customer: account.customer }).map(
    ({ no, day, lines }) => ({
      source: 'erp',
      ref: no,
      date: day,
      status: 'entered',
      lines: lines.map(({ sku, batch, pieces, price }) => ({
        item_no: sku,
        item: productOf(sku).name.ar,
        batch,
        pieces: -pieces,
        value_iqd: -pieces * price,
      })),
    }),
  );
  const filed = requestsOf(state)
    .filter((each) => each.kind === 'return' && each.cust_acc === account.cust_acc && isLive(each))
    .map(({ id, ret_no, at, status, lines = [] }) => ({
      id,
      source: 'app',
      ref: ret_no,
      date: at,
      status: status === 'approved' ? 'expected' : 'waiting',
      lines,
    }));
  const sumsOf = (lines: readonly { pieces: number; value_iqd: number }[]) => ({
    pieces: sum(lines, ({ pieces }) => pieces),
    value_iqd: sum(lines, ({ value_iqd }) => value_iqd),
  });
  // Entered returns carry a day and filed ones a full timestamp; both begin with the date, so
  // comparing them as text puts the newest first.
  const returns = [...entered, ...filed]
    .map((each) => Object.assign(each, sumsOf(each.lines)))
    .toSorted((a, b) => b.date.localeCompare(a.date));
  // The lines keep the newest-first order of their returns, so the first line in each item's group
  // gives the date it last came back.
  const lines = returns.flatMap(({ date, lines: own }) => own.map((line) => Object.assign({ date }, line)));
  const by_item = [...by(lines, ({ item_no }) => item_no)].map(([item_no, own]) =>
    Object.assign({ item_no, item: own[0]?.item, last_date: own[0]?.date }, sumsOf(own)),
  );
  const { pieces, value_iqd } = sumsOf(lines);
  // Only approved returns count as expected credit; those still waiting for a decision are in the
  // totals but not in this sum.
  const expected_credit_iqd = sumsOf(returns.filter(({ status }) => status === 'expected')).value_iqd;
  return {
    body: {
      customer: account.name,
      accounts: [account.cust_acc],
      total_iqd: value_iqd,
      total_pieces: pieces,
      expected_credit_iqd,
      returns,
      by_item,
    },
  };
});

/**
 * The fixed path /collect/discounts/clients stands ahead of the generated routes, because
 * /collect/discounts/:id fits it too.
 */
export const requestRoutes = [
  history,
  signedIn('GET', '/collect/discounts/clients', ({ state, caller: { person } }) => ({
    body: { clients: rowsOf(state, ownAccounts(state, person)) },
  })),
  signedIn('GET', '/collect/returns/form/:key', ({ state, caller: { person } }, { key }) => {
    const { account, debt } = debtIn(ownAccounts(state, person), key);
    const invoice = { key: keyOf(debt.invoice), no: debt.invoice.no, date: debt.invoice.day, name: account.name };
    return { body: { invoice, lines: returnable(state, debt) } };
  }),
  ...(['return', 'report', 'discount'] as const).flatMap(routesOf),
  ...(['return', 'discount'] as const).map(paperOf),
];
