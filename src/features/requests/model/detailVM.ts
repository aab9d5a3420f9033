/*
 * Turns one of the employee's requests into the view model of its detail screen. detailVM picks
 * the source: a request in the server's list goes to serverDetail, a row known only to the phone
 * goes to localDetail, and both start from NOTHING and fill in just the parts they have. For a
 * server request, withdrawalOf looks through the local rows, and its answer steers the pill, the
 * timeline, the withdraw offer and the conflict line together, so these must keep using the same
 * result. Most parts drop out as null when their text is missing. No state is kept between calls,
 * and the current time comes from ctx.now.
 */
import { moneyOf, textOf, trimmedOf } from '@/core/feature/parse';
import type { ConflictCurrent } from '@/core/feature/refusal';
import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { TimelineEvent } from '@/ui/list/Timeline';

import { isWaitingStatus } from '../approvalRows';
import { photosFlag, photosVM } from '../data/activityPhotos';
import {
  cancelOf,
  isCancel,
  isFiledAlready,
  isOnlyHere,
  isPhotosAdd,
  type LocalRequestRow,
} from '../data/localRequests';
import { canEdit } from '../data/requestSender';
import { historyEvents } from '../historyEvents';
import { editFormPath } from '../links';
import type { OwnRequestDetail, OwnRequestRow } from '../ownRequests';
import { localNoun } from '../requestNoun';
import { localPill, serverPill } from '../requestPills';
import { requestRouteVM, type RequestRouteRow } from '../requestRoute';
import type { ServicesBootstrap } from '../requestsBootstrap';
import { reasonLines } from '../routeReasons';
import { deciderName } from '../routeTexts';
import { bonusSummaryVM, localBonus } from './bonusSummaryVM';
import { amountText, invoiceMeta, localInvoiceMeta, requestDates, requestTitle, stepOf } from './requestTexts';
import type { LabelledValue, RequestDetailVM } from './requestViews';
import { storedReason } from './storedReason';
import { withdrawalOf } from './withdrawal';

/**
 * Whether the server takes a mutation of this type. detailVM assumes that it does not when the
 * caller passes nothing.
 */
type Supports = (mutation: string) => boolean;

/** The employee's requests on both sides, and what the bootstrap says of the employee. */
interface Lists {
  /**
   * Searched by server id; a hit here wins over the row on the phone.
   */
  readonly requests: readonly OwnRequestRow[];
  /**
   * May also hold cancels and added photos, so detailVM filters those out before it takes a row
   * for a request.
   */
  readonly local: readonly LocalRequestRow[];
  /**
   * Needed only for the bonus summary; without it the rest of the view is the same.
   */
  readonly data?: ServicesBootstrap | null;
}

/**
 * The state is required and the rest optional, so `having` cannot lay a decider over a row without
 * saying how the step ended.
 */
type Outcome = Pick<RequestRouteRow, 'state'> & Partial<RequestRouteRow>;
const having = (row: RequestRouteRow, outcome: Outcome): RequestRouteRow => ({ ...row, ...outcome });

/** The steps with a decision that the phone was told of when it came too late. */
function completed(
  ctx: ViewContext,
  route: OwnRequestRow['route'],
  newer: ConflictCurrent,
): readonly RequestRouteRow[] {
  // not as "rejected": that would blame the last who had approved
  const rows = requestRouteVM(ctx, 'approved', route);
  // There is one decision to tell of, so its name and time go on a single row below, not on each
  // step that it closes.
  const by = { decidedBy: deciderName(ctx, newer), decidedAt: dateTime(ctx, newer.decided_at) };
  // With rows done, next, next, a rejection marks index 1 as declined and leaves index 2 at
  // `next`, because the route stopped there. An approval turns both to done and puts the name on
  // index 2 alone. When no row is open this is -1 and the rows come back as they are.
  const firstOpen = rows.findIndex(({ state }) => state === 'next');
  return rows.map((row, at) => {
    if (row.state !== 'next') return row;
    if (newer.status === 'rejected') return at === firstOpen ? having(row, { ...by, state: 'declined' }) : row;
    return having(row, at === rows.length - 1 ? { ...by, state: 'done' } : { state: 'done' });
  });
}

/** `waits`: for how long the open step has. */
function eventOf(ctx: ViewContext, row: RequestRouteRow, waits: string | null): TimelineEvent {
  // The row's own label is the last resort for the title: a waiting text or a decider says more
  // about the step.
  const { label, state, decidedBy, decidedAt, reason, waiting } = row;
  const key = state === 'declined' ? 'services.declined_by_name' : 'services.approved_by_name';
  // When the sentence has no text the bare name still shows, so a decision does not lose its
  // decider.
  const decided = decidedBy && (tx(ctx, key, { name: decidedBy }) ?? decidedBy);
  // The order counts: the waiting text wins, but only on the open step, then the decider, then the
  // label.
  const title = (state === 'now' && waiting) || decided || label;
  // The time of a decision takes the place of `waits`, which reaches no other row than the one in
  // state `now`.
  return { title, meta: decidedAt ?? (state === 'now' ? waits : null), state, reason };
}

/**
 * Days are counted as full spans of 24 hours, not as calendar days: 47 hours are 1 day.
 */
const DAY_MS = 86_400_000;

/** "With your manager for 2 days" */
function managerWaits(ctx: ViewContext, { status, route, submitted_at: submitted }: OwnRequestRow): string | null {
  // Stays -1 for a request that no longer waits and for a route with every step decided.
  // `route[-1]` is then undefined, so the check on the next line covers these cases too.
  const open = isWaitingStatus(status) ? route.findIndex(({ decided_at: at }) => at === null) : -1;
  if (route[open]?.step !== 'manager') return null;
  // The manager has had the request since the last decision before the open step, or since it was
  // sent when the manager comes first. Without either date the empty string parses to NaN, which
  // ends in null.
  const since = Date.parse(route.slice(0, open).findLast(({ decided_at: at }) => at)?.decided_at ?? submitted ?? '');
  if (Number.isNaN(since)) return null;
  // Sent 60 hours ago gives floor(2.5) = 2. The maximum with 0 keeps a phone clock that runs
  // behind from giving a negative count.
  return tx(ctx, 'services.your_manager_for_days', { count: Math.max(0, Math.floor((ctx.now - since) / DAY_MS)) });
}

/**
 * Puts the sending first, then the steps of the route, then the end of a withdrawn request. With
 * `newer` the steps come from `completed`, and both the waiting time and the withdrawal are left
 * out, because the stored status is older than that decision.
 */
function timelineOf(ctx: ViewContext, request: OwnRequestRow, newer: ConflictCurrent | null): readonly TimelineEvent[] {
  const { status, route } = request;
  const rows = newer ? completed(ctx, route, newer) : requestRouteVM(ctx, status, route);
  const waits = newer ? null : managerWaits(ctx, request);
  const sent = tx(ctx, 'services.you_sent_the_request');
  const events: TimelineEvent[] = [
    ...(sent ? [{ title: sent, meta: dateTime(ctx, request.submitted_at), state: 'done' as const, reason: null }] : []),
    ...rows.map((row) => eventOf(ctx, row, waits)),
  ];
  // Stays null when the text is missing, and then the steps that are still to come are not
  // filtered out either.
  const withdrawn = !newer && status === 'withdrawn' ? tx(ctx, 'services.request_withdrawn') : null;
  if (!withdrawn) return events;
  const end = { title: withdrawn, meta: dateTime(ctx, request.decided_at), state: 'withdrawn' as const, reason: null };
  // Steps at `next` will not happen after a withdrawal, so they go; those with another state stay
  // as the record of how far it came.
  return [...events.filter(({ state }) => state !== 'next'), end];
}

/** What the employee has sent with the request. */
function sentDetails(ctx: ViewContext, type: string, detail: OwnRequestDetail | null): RequestDetailVM['details'] {
  // The title is a condition for the whole block: without it neither rows nor files are returned.
  const title = tx(ctx, 'services.rd_title');
  if (!detail || !title) return null;
  // Claims and invoices keep their files in the same list, and only the label differs. Files are
  // numbered from 1 by their place in that list, so one without a label does not shift the numbers
  // of the others.
  const files = (key: TextKey) =>
    detail.receipt_file_ids.flatMap((fileId, at) => {
      const label = tx(ctx, key, { n: at + 1 });
      return label ? [{ label, fileId }] : [];
    });
  // A claim has no rows here, since its amount and dates are already in the meta line of
  // serverDetail.
  if (type === 'reimbursement') {
    const receipts = files('services.rd_receipt');
    return receipts.length > 0 ? { title, rows: [], files: receipts } : null;
  }
  if (type !== 'outside_invoice') return null;
  // Gives a list of one or none, so that the spreads below can skip a blank value. A value of
  // spaces counts as blank, but a value that is kept is not trimmed.
  const row = (key: string, label: string | null, value: string | null): LabelledValue[] =>
    label && value?.trim() ? [{ key, label, value }] : [];
  // Null means that no number is known; 0 is a number and is counted.
  const pieces = (n: number | null) => (n === null ? null : tx(ctx, 'osi.pieces_count', { count: n }));
  const { client_name: client, invoice_no: no, invoice_date: day, lines, total_pieces: total } = detail;
  // The index in the key keeps two lines with the same product apart. A line without a count gets
  // a dash, because a null value would drop the product itself. `isolate` keeps the invoice number
  // from being reordered within right-to-left text, and a day that dateRange gives no text for is
  // shown as it came.
  const rows = [
    ...row('client', tx(ctx, 'services.rd_client'), client),
    ...row('invoice_no', tx(ctx, 'services.rd_invoice_no'), no && isolate(no)),
    ...row('invoice_date', tx(ctx, 'services.rd_invoice_date'), dateRange(ctx.t, day) || day),
    ...lines.flatMap((line, at) => row(`line-${at}`, line.name, pieces(line.pieces) ?? '—')),
    ...row('total', tx(ctx, 'services.rd_total_pieces'), pieces(total)),
    ...row('declined', tx(ctx, 'services.rd_declined_because'), detail.reject_reason),
  ];
  const photos = files('services.rd_invoice_photo');
  return rows.length + photos.length > 0 ? { title, rows, files: photos } : null;
}

function noteOf(ctx: ViewContext, { type, detail }: OwnRequestRow): RequestDetailVM['note'] {
  // A bonus change is told by the bonus summary in serverDetail, so a note would show it twice.
  if (!detail || (type === 'hr_request' && detail.kind === 'bonus_change')) return null;
  // Decides both the label and the text below, so that the two cannot come from different sources.
  const dayOff = type === 'leave' ? detail.brand_day_off : null;
  const label = tx(ctx, dayOff ? 'services.brand_day_off_reason' : 'services.your_note');
  const own = (type === 'hr_request' && trimmedOf(detail.body)) || trimmedOf(detail.description);
  // The first text that is not empty wins: the body (HR requests only), the description, the
  // reason. With `dayOff` there is no such fallback, as the label then speaks of that one reason.
  const text = dayOff ? dayOff.reason : own || trimmedOf(detail.reason);
  return label && text ? { label, text } : null;
}

/**
 * serverDetail calls this only while the request waits for a decision and no withdrawal is pending
 * or refused; here it is checked whether the type can be withdrawn at all.
 */
function withdrawOffer(ctx: ViewContext, { type, version }: OwnRequestRow, supports: Supports) {
  const cancel = cancelOf(type);
  // a leave can always be withdrawn, also at a server that does not say so
  if (!cancel || !(type === 'leave' || supports(cancel.type))) return null;
  const label = tx(ctx, 'services.withdraw');
  const title = tx(ctx, 'services.withdraw_this_request');
  const body = tx(ctx, 'services.withdraw_body');
  const keep = tx(ctx, 'services.keep_it');
  if (!label || !title || !body || !keep) return null;
  // The hint alone may be null; the four texts of the sheet were checked above. `expectedVersion`
  // is the version this view was built from, and it travels with the offer.
  return {
    label,
    hint: tx(ctx, 'services.you_can_withdraw_until_a_decision'),
    sheet: { title, body, confirm: label, cancel: keep },
    expectedVersion: version,
  };
}

/** What proves the decision: a signed paper, or else the record of the approval. */
function papersOf(
  ctx: ViewContext,
  { type, detail }: OwnRequestRow,
  status: string,
): Pick<RequestDetailVM, 'signedCopy' | 'signedDocument' | 'approvalRecord'> {
  // Limits the signed copy and the approval record to leaves and claims. The signed document has
  // no such limit and depends only on its id and label.
  const kind = type === 'leave' ? 'leave' : type === 'reimbursement' ? 'claim' : null;
  const fileId = kind && detail?.signed_copy_file_id;
  const copy = tx(ctx, 'services.view_signed_copy');
  const document = detail?.owner.document;
  const id = textOf(document?.['id']);
  // A document without a number still gets its label, with an empty number in it.
  const signed = tx(ctx, 'owner.view_signed_document', { no: isolate(textOf(document?.['documentNo']) ?? '') });
  // It takes an owner's document, not a signed copy, to keep the approval record away.
  const record = status === 'approved' && !document ? tx(ctx, 'services.approval_record') : null;
  return {
    signedCopy: fileId && copy ? { label: copy, fileId } : null,
    signedDocument: id && signed ? { label: signed, id } : null,
    approvalRecord: kind && record ? { label: record, kind } : null,
  };
}

/** What only the requests at the server have, or only those on the phone. */
const NOTHING = {
  parkedLine: null,
  problem: null,
  problemReason: null,
  routeNotes: [],
  withdraw: null,
  withdrawLine: null,
  cancelConflict: null,
  edit: null,
  discard: null,
  details: null,
  signedCopy: null,
  signedDocument: null,
  approvalRecord: null,
  decisions: null,
  photos: null,
  flag: null,
} as const;

function serverDetail(
  ctx: ViewContext,
  request: OwnRequestRow,
  { local, data = null }: Lists,
  supports: Supports,
): RequestDetailVM {
  // Combines the stored request with what the local rows say about its withdrawal.
  const { id, type, route, detail } = request;
  const { isPending, isRefused, hasFailed, newer } = withdrawalOf(request, local);
  // A request stored as waiting, with `newer` at `approved`, gets the approved pill and loses the
  // withdraw offer at once. Reading `request.status` further down would let these parts contradict
  // each other.
  const status = newer?.status ?? request.status;
  // A withdrawal that has failed may be tried again. One that is pending would be sent twice, and
  // one that was refused has had its answer.
  const mayWithdraw = isWaitingStatus(status) && !isPending && !isRefused;
  // Sends the employee to HR only when the refusal goes with an approval; other cases get the
  // general sentence.
  const whyNot = isRefused && status === 'approved' ? 'services.already_approved_ask_hr' : 'today.not_withdrawn';
  const historyTitle = tx(ctx, 'owner.history_title');
  const events = historyEvents(ctx, detail?.owner.history ?? []);
  // Null for other types, and for an invoice without detail, so that the meta line falls back to
  // amount and dates.
  const invoice =
    type === 'outside_invoice' && detail
      ? invoiceMeta(ctx, detail.client_name, detail.total_pieces, detail.invoice_date)
      : null;
  // NOTHING has to come first: a later key overwrites an earlier one, so spreading it further down
  // would blank the parts set here.
  return {
    ...NOTHING,
    kind: 'server',
    id,
    type,
    title: requestTitle(ctx, request),
    meta: invoice ?? joined(amountText(ctx, detail?.amount), requestDates(ctx, request)),
    pill: isPending ? localPill(ctx, 'pending') : serverPill(ctx, type, status, stepOf(request)),
    progressTitle: tx(ctx, 'services.progress'),
    timeline: timelineOf(ctx, request, newer),
    routeNotes: type === 'leave' ? reasonLines(ctx, detail?.route_reasons, route, 'sent') : [],
    note: noteOf(ctx, request),
    withdraw: mayWithdraw ? withdrawOffer(ctx, request, supports) : null,
    withdrawLine: isPending ? tx(ctx, 'services.withdrawal_on_its_way') : null,
    cancelConflict: (isRefused || hasFailed) && status !== 'withdrawn' ? tx(ctx, whyNot) : null,
    bonus: type === 'hr_request' && detail?.kind === 'bonus_change' ? bonusSummaryVM(ctx, detail, data) : null,
    details: sentDetails(ctx, type, detail),
    ...papersOf(ctx, request, status),
    decisions: historyTitle && events.length > 0 ? { title: historyTitle, events } : null,
    photos: photosVM(ctx, request, local, supports),
    flag: photosFlag(ctx, request, local),
  };
}

/**
 * Keyed by the type of the mutation, as a row on the phone has it: `leave.create`, where the
 * request at the server says `leave`.
 */
const PROBLEMS: Readonly<Record<string, TextKey | undefined>> = {
  'leave.create': 'today.leave_request_couldnt_be_sent',
  'reimbursement.create': 'today.your_claim_couldnt_be_sent',
  'hr_request.create': 'today.hr_request_couldnt_be_sent',
  'outside_invoice.create': 'osi.couldnt_be_sent',
  'team_request.create': 'team_request.couldnt_be_sent',
};

/**
 * Reads the queued body of the mutation, since there is no record from the server. The steps of
 * the route are not known here, so the timeline has at most the one event that says where the
 * request is.
 */
function localDetail(ctx: ViewContext, row: LocalRequestRow, data: ServicesBootstrap | null): RequestDetailVM {
  const { id, type, status, isUnsure, body } = row;
  const text = (name: string) => textOf(body[name]);
  // Problem and reason are shown only in a status from which the row can be submitted again.
  const hasProblem = RESUBMITTABLE.includes(status);
  const problem = hasProblem ? tx(ctx, PROBLEMS[type]) : null;
  const reason = hasProblem ? storedReason(ctx, row) : null;
  const here = tx(ctx, 'today.on_your_phone');
  const noteLabel = tx(ctx, 'services.your_note');
  // Facts of a bonus change go to the bonus summary and suppress the note, as noteOf does for a
  // request at the server.
  const facts = localBonus(row);
  const note = facts ? null : trimmedOf(body[type === 'hr_request.create' ? 'body' : 'description']);
  // Functions, so that only the entry for this type runs and a body is not read as that of another
  // type. A type without an entry has no meta line.
  const metas: Readonly<Record<string, (() => string | null) | undefined>> = {
    'outside_invoice.create': () => localInvoiceMeta(ctx, body),
    'leave.create': () => dateRange(ctx.t, text('from'), text('to')) || null,
    'reimbursement.create': () =>
      joined(amountText(ctx, moneyOf(body['amount'])), dateRange(ctx.t, text('incurred_on'))),
  };
  // the server takes no second version under the key of the first
  const edit = canEdit(status) && !isFiledAlready(row) && editFormPath(type, id) ? tx(ctx, 'services.edit') : null;
  // A row in flight may already be reaching the server, and a done one has been sent, so dropping
  // it here would not take the request back.
  const discard = status === 'inflight' || status === 'done' ? null : tx(ctx, 'today.discard');
  // A reason that equals the problem is dropped, or the same sentence would stand there twice. The
  // line for a parked row goes before the one for an unsure row.
  return {
    ...NOTHING,
    kind: 'local',
    id,
    type,
    title: localNoun(ctx, type, body),
    meta: metas[type]?.() ?? null,
    pill: localPill(ctx, status, isUnsure),
    parkedLine: status === 'parked' ? tx(ctx, 'services.parked_line') : isUnsure ? tx(ctx, 'sync.unsure_line') : null,
    problem,
    problemReason: reason === problem ? null : reason,
    progressTitle: tx(ctx, 'services.progress'),
    timeline: here && isOnlyHere(row) ? [{ title: here, meta: null, state: 'now', reason: null }] : [],
    note: noteLabel && note ? { label: noteLabel, text: note } : null,
    bonus: facts && bonusSummaryVM(ctx, facts, data),
    edit: edit ? { label: edit, rowId: id } : null,
    discard: discard ? { label: discard, rowId: id } : null,
  };
}

/** One request by its id at the server, or by its row on the phone. Null when the phone has neither. */
export function detailVM(
  ctx: ViewContext,
  id: string,
  lists: Lists,
  supports: Supports = () => false,
): RequestDetailVM | null {
  const { requests, local, data = null } = lists;
  // Takes a missing id as well, because a row may not have its `serverId` yet; that simply finds
  // no request.
  const find = (wanted: string | null | undefined) => requests.find((request) => request.id === wanted);
  // A cancel or an addition of photos is about another request, so its row has no detail view of
  // its own.
  const row = local.find((each) => each.id === id && !isCancel(each.type) && !isPhotosAdd(each.type));
  // a sent request that was opened from its row on the phone has moved to the server
  const request = find(id) ?? find(row?.serverId);
  // The list of the server goes first, as it has the route and the decisions. A row with a
  // `serverId` that the list does not hold yet still goes to localDetail, so the request does not
  // vanish in between.
  if (request) return serverDetail(ctx, request, lists, supports);
  return row ? localDetail(ctx, row, data) : null;
}
