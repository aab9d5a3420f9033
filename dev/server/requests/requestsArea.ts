/*
 * Joins the different kinds of employee request into one area, with their routes, mutations,
 * bootstrap data, samples and controls. A request enters through a create mutation or the seed,
 * waits at its open step for an approver, and is decided step by step until it no longer waits.
 * The bootstrap and the single-item route read these stored requests from two sides, that of the
 * requester and that of the approver. What is kept hangs on the state passed in, and the samples
 * take their days and times from it.
 */
import { DAY_MS } from '../../../src/core/format/days';
import type { Area, State } from '../area';
import { shareFile, storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, idOf, isHr, isOwner, personOf } from '../people';
import { dayAt, momentAt, monthAt } from '../sampleTime';
import { BALANCE } from './approverFacts';
import { cancelMutations } from './cancelRequest';
import { createClaim } from './claimRequest';
import { clientPickRoute } from './clientPick';
import { type Decision, applyDecision, decide, decideAs } from './decide';
import { createHrRequest } from './hrRequest';
import { addPhotos, createLeave, quoteLeave } from './leaveRequest';
import { createOutsideInvoice, OUTSIDE_INVOICE, outsideInvoiceRoutes } from './outsideInvoice';
import { readsRegister, registerOf, registerRoutes } from './register';
import {
  type NewRequest,
  type Request,
  approversOf,
  approverView,
  filesIn,
  isWaiting,
  managerFor,
  openStep,
  publish,
  requestsOf,
  submit,
  waitingFor,
} from './request';
import { titleOf } from './requestTitle';
import { signaturesOf } from './signature';
import { subjectReportRoutes } from './subjectReport';
import {
  attachSample,
  createTeamRequest,
  mayAskForTeam,
  TEAM_REQUEST,
  teamRequest,
  teamRequestRoutes,
} from './teamRequest';

/**
 * Fills the state with requests at different points of their way: some settled, some untouched,
 * one decided at its first step. Days are offsets from the day of the state, so -24 lies in the
 * past and 40 ahead, and the samples stay current whenever the state is made.
 */
function seed(state: State): void {
  const ask = (employee: number, days: number, clock: string, wanted: NewRequest) => {
    // A number that belongs to nobody gives undefined and submits nothing. The settle helper
    // accepts that undefined, so the two calls can be nested without a check between them.
    const requester = state.people.get(idOf(employee));
    return requester && submit(state, requester, wanted, momentAt(state, days, clock));
  };
  /** Every step of it, in the morning of that day. */
  const settle = (asked: Request | undefined, days: number, decision: Decision, reason: string | null = null) => {
    // Each round goes on with the request that applyDecision returned, since the open step and the
    // waiting status are read from it. Approving a request with the steps manager and hr takes two
    // rounds.
    for (let request = asked; request && isWaiting(request);) {
      const step = openStep(request);
      // The first of the possible approvers decides. With no open step or no approver the function
      // has to return, because the request would still be waiting and the loop would not end.
      const [approver] = step ? approversOf(state, request, step) : [];
      if (!approver) return;
      request = applyDecision(state, request, approver, decision, reason, momentAt(state, days, '09:20'));
    }
  };
  // The working days are given by hand and not derived from the two dates: leave(-6, -2, 4) spans
  // five calendar days but counts four. Whoever moves a date has to adjust the count too.
  const leave = (from: number, to: number, working_days: number, reason: string): NewRequest => ({
    type: 'leave',
    detail: { leave_type: 'annual', from: dayAt(state, from), to: dayAt(state, to), working_days, reason },
    steps: ['manager', 'hr'],
  });
  settle(ask(1003, -24, '10:05', leave(-15, -14, 2, 'مناسبة عائلية')), -22, 'approve');
  settle(
    ask(1003, -9, '11:15', {
      type: 'leave',
      detail: {
        leave_type: 'work_leave',
        from: dayAt(state, -4),
        to: dayAt(state, -4),
        working_days: 1,
        description: 'مؤتمر أطباء القلب بأربيل',
        photos_required: true,
        photos_due: true,
        photos_missing: true,
        photos: [],
      },
      steps: ['manager', 'hr'],
    }),
    -8,
    'approve',
  );
  settle(ask(1007, -12, '16:30', leave(-6, -2, 4, 'سفر')), -11, 'reject', 'الفريق مشغول بالجرد هذا الأسبوع');
  ask(1007, -5, '08:45', leave(9, 11, 3, 'زواج أخي'));
  ask(1011, -4, '12:20', leave(4, 4, 1, 'مراجعة طبيب'));
  // The claim below names this file by its id in receipt_file_ids, so the two ids have to stay the
  // same. The requester, 1003, is the one reader entered here.
  storeFile(state, {
    id: 'receipt-taxi',
    mime: 'application/pdf',
    bytes: samplePdf('Taxi Baghdad - Hilla, 85,000 IQD'),
    readers: [1003],
  });
  ask(1003, -3, '09:30', {
    type: 'reimbursement',
    title: { ar: 'كشف سفر', en: 'Travel claim' },
    detail: {
      category: 'travel',
      amount: { amount: 85000, currency: 'IQD' },
      incurred_on: dayAt(state, -6),
      description: 'أجرة سيارة إلى الحلة ورجعة، زيارة ثلاث صيدليات',
      receipt_file_ids: ['receipt-taxi'],
    },
    steps: ['manager', 'hr'],
  });
  ask(1003, -2, '14:05', leave(14, 16, 3, 'سفر مع العائلة'));
  ask(1004, -1, '09:15', leave(20, 21, 2, 'موعد مستشفى'));
  ask(1025, -1, '13:40', {
    type: 'design_request',
    title: { ar: 'بوستر كارديفا للصيدليات', en: 'Cardeva poster for pharmacies' },
    detail: { design_title: 'بوستر كارديفا للصيدليات', requested_by_date: dayAt(state, 6), description: 'مقاس A3' },
    steps: ['manager'],
  });
  const raise = {
    subject_employee_id: idOf(1003),
    kind: 'raise',
    reason: 'حققت هدفها ستة أشهر متتالية',
    new_salary_iqd: 1_250_000,
    start_month: monthAt(state, 1),
  };
  // The sample attachment needs a submitted request to hang on, so it is added afterwards and
  // skipped when ask returned nothing.
  const asked = ask(1002, -3, '11:00', teamRequest(state, personOf(state, 1002), raise));
  if (asked) attachSample(state, asked);
  ask(1011, -1, '17:25', {
    type: 'outside_invoice',
    detail: {
      step: 'supervisor',
      client_name: 'صيدلية النور',
      invoice_no: '4471',
      invoice_date: dayAt(state, -2),
      total_pieces: 36,
      lines: [{ sku_code: 'DERM-30', product_name: 'ديرمالين 30', pieces: 36 }],
      vendaro_flag: 'likely',
      vendaro_matches: [
        {
          day: dayAt(state, -3),
          delegate_name: 'علي فاضل',
          product_name: 'ديرمالين 30',
          vendaro_pieces: 36,
          invoice_pieces: 36,
        },
      ],
    },
    steps: ['manager'],
  });
  ask(1050, -2, '10:10', {
    type: 'hr_request',
    title: { ar: 'تأييد راتب', en: 'Salary certificate' },
    detail: { kind: 'salary_certificate', body: '', addressed_to: 'مصرف الرافدين، فرع الكرادة', letter_language: 'ar' },
    steps: ['hr'],
  });
  ask(1001, -1, '11:30', {
    type: 'leave',
    detail: { leave_type: 'long', from: dayAt(state, 40), to: dayAt(state, 69), working_days: 26 },
    steps: ['owner'],
  });
  const farAway = ask(1050, -6, '12:10', {
    type: 'leave',
    detail: {
      leave_type: 'long',
      long_reason: 'marriage',
      from: dayAt(state, 50),
      to: dayAt(state, 80),
      working_days: 26,
    },
    steps: ['manager', 'hr'],
  });
  // One decision is applied directly instead of through settle, which would carry on through the
  // hr step as well. This leaves a sample whose manager has approved while hr is still listed
  // after him.
  const manager = state.people.get(idOf(1020));
  if (farAway && manager) applyDecision(state, farAway, manager, 'approve', null, momentAt(state, -5, '09:40'));
}

/**
 * Builds what a person's app starts with. The list of waiting approvals has two shapes,
 * owner_waiting with the facts needed to decide and needs_you with just a title and a time, while
 * the person's own requests and balance are added for both.
 */
function share(person: Person, state: State) {
  const waiting = waitingFor(person, state);
  // Two days are 48 hours by the clock, weekends included. A request submitted exactly 48 hours
  // ago already counts as late.
  const isLate = ({ submitted_at: at }: { submitted_at: string }) => Date.parse(at) <= state.now() - 2 * DAY_MS;
  const today = isOwner(person)
    ? {
        owner_waiting: waiting.map((request) => ({
          entity_ref: `${request.type}:${request.id}`,
          type: request.type,
          requester: state.people.get(request.requester)?.name,
          title: titleOf(request),
          from: request.detail['from'] ?? null,
          to: request.detail['to'] ?? null,
          working_days: request.detail['working_days'] ?? null,
          amount: request.detail['amount'] ?? null,
          waiting_since: request.submitted_at,
        })),
      }
    : {
        needs_you: waiting.map((request) => ({
          kind: 'approval',
          entity_ref: `${request.type}:${request.id}`,
          title: titleOf(request),
          since: request.submitted_at,
        })),
        hr_queue: isHr(person) ? { overdue_2d: waiting.filter(isLate).length } : undefined,
      };
  // Own requests that still wait for a decision; settled ones drop out here and so count neither
  // as open nor as pending days.
  const open = [...requestsOf(state).values()].filter((each) => each.requester === person.id && isWaiting(each));
  // Just annual leave is held against the annual balance. An employee with a waiting annual leave
  // of 3 days and a waiting travel claim gets 3 pending days. Each such request needs its
  // working_days, because a missing value would turn the whole sum into NaN.
  const awaiting = open.filter(({ detail }) => detail['leave_type'] === 'annual');
  const approver = state.people.get(managerFor(state, person.id, 'reimbursement') ?? '');
  // The first stop of a claim is called country_manager in two cases: the manager found has that
  // role, or no manager was found. In the second case the approver stays undefined.
  const first = approver && approver.role !== 'country_manager' ? 'manager' : 'country_manager';
  return {
    employee: { claim_route: { first, approver: approver && { name: approver.name } } },
    counts: { approvals_waiting: waiting.length },
    today: {
      ...today,
      open_requests: open.map(({ id }) => state.collections.get('requests', person.id, id)?.data),
      leave_balance: [
        {
          type: 'annual',
          remaining_days: BALANCE,
          total_days: 22,
          used_days: 6,
          pending_days: awaiting.reduce((days, { detail }) => days + Number(detail['working_days']), 0),
          breakdown: { opening: 21, corrections: 0, worked_days_off: 1, taken: 6, waiting: 0 },
        },
        { type: 'sick', used_days: 1 },
      ],
    },
  };
}

/** A request that others have decided, for whoever finds it in the register. */
function listedItem(state: State, reader: Person, id: string) {
  // Both conditions are needed: the reader may see the register, and the request has an entry in
  // it. An id that exists but is not listed gives null, just like an unknown one.
  const isListed = readsRegister(reader) && registerOf(state).some((entry) => entry.request_id === id);
  const request = isListed && requestsOf(state).get(id);
  if (!request) return null;
  // The files named in the request are shared with this reader as well, so that the attachments
  // can be opened along with it. This comes after the check above, so a refused reader gains no
  // access to them.
  for (const file of filesIn(request.detail)) shareFile(state, file, [reader.id]);
  return { version: request.version, data: approverView(state, request, reader) };
}

/** Requests of employees and the decisions on them. */
export const requestsArea: Area = {
  name: 'requests',
  routes: [
    /** One request for an approver whose phone does not have it yet, or no longer. */
    signedIn('GET', '/approvals/:type/:id', ({ state, caller: { person } }, { type, id }) => {
      // The person's own approvals come first, and the register is asked when the request is not
      // among them. Sharing of files through listedItem therefore happens on that second way
      // alone.
      const item = state.collections.get('approvals', person.id, id) ?? listedItem(state, person, id);
      // A missing item and an item of another type get the same answer. The type in the path has
      // to match, so a leave cannot be fetched under the path of a claim.
      if (item?.data['type'] !== type) return refuse(404, 'not_found');
      return { body: { item: { version: item.version, data: item.data } } };
    }),
    signedIn('GET', '/leave/quote', (ask) => quoteLeave(ask, ask.caller.person)),
    clientPickRoute,
    ...outsideInvoiceRoutes,
    ...registerRoutes,
    ...teamRequestRoutes,
    ...subjectReportRoutes,
  ],
  collections: () => ['approvals', 'requests'],
  mutations: {
    'approval.decide': decide,
    'hr_request.create': createHrRequest,
    'leave.create': createLeave,
    'leave.photos_add': addPhotos,
    'reimbursement.create': createClaim,
    [OUTSIDE_INVOICE]: createOutsideInvoice,
    [TEAM_REQUEST]: createTeamRequest,
    ...cancelMutations,
  },
  // Limits one mutation by level: outside invoices are for reps. The other types pass here
  // whatever the level.
  mayChange: ({ level }, type) => type !== OUTSIDE_INVOICE || level === 'rep',
  // Tells the app whether to offer team requests, by the same name under which the mutation is
  // registered.
  capabilities: (person) => (mayAskForTeam(person) ? [TEAM_REQUEST] : []),
  bootstrap: share,
  seed,
  controls: {
    /** Decides the open step of a request as the one who has to: {id, decision, reason?}. */
    decide(state, { id, decision = 'approve', reason = null }) {
      const request = requestsOf(state).get(String(id));
      const step = request && openStep(request);
      // A request that is already settled has no open step, which leaves the list empty and leads
      // to the error below, as does a step without an approver.
      const [approver] = step ? approversOf(state, request, step) : [];
      if (!request || !approver) throw new Error(`request ${String(id)} waits for nobody`);
      return decideAs(state, request, approver, decision as Decision, reason as string | null);
    },
    /** The requester writes something else: {id, detail?}. A decision on what was there before is refused. */
    change(state, { id, detail = {} }) {
      const request = requestsOf(state).get(String(id));
      if (!request) throw new Error(`there is no request ${String(id)}`);
      // The version goes up by one, which is how a decision made on the earlier content can be
      // told apart. The detail is merged one level deep: {working_days: 2} keeps the dates, while
      // a new photos list replaces the old one whole.
      publish(state, {
        ...request,
        version: request.version + 1,
        detail: { ...request.detail, ...(detail as object) },
      });
    },
    /** Takes an employee's saved signature away: {employee}. */
    unsign(state, { employee }) {
      // Removes the saved signature and leaves the entries in signedWith alone, since those are
      // kept by request.
      signaturesOf(state).delete(String(employee));
    },
  },
};
