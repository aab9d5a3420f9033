/*
 * Builds the employee's list of requests out of two sources: rows from the server and changes
 * still held on the phone. mergeRows turns both into one row shape and leaves out phone rows whose
 * server copy has arrived. myRequestsVM then filters by segment, sorts into groups and adds the
 * segment counts, and requestsHeroVM takes its figures from that finished view, so it has to run
 * after it. Labels that have no text are left out along with what they would head.
 */
import { leftOutIfBroken } from '@/core/feature/leftOutIfBroken';
import { moneyOf, oneOf, textOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { Segment } from '@/ui/form/Segmented';
import type { RouteStep } from '@/ui/list/routeSteps';

import { ownClaimAmount } from '../claimAmount';
import { photosFlag } from '../data/activityPhotos';
import { isCancel, isOnlyHere, isPhotosAdd, type LocalRequestRow } from '../data/localRequests';
import type { OwnRequestRow } from '../ownRequests';
import { localNoun } from '../requestNoun';
import { declinedReason, localPill, serverPill } from '../requestPills';
import { requestRouteVM } from '../requestRoute';
import { approverName } from '../routeTexts';
import {
  amountText,
  invoiceMeta,
  localInvoiceMeta,
  lastReason,
  requestDates,
  requestTitle,
  stepOf,
} from './requestTexts';
import type { MyRequestRow } from './requestViews';
import { withdrawalOf } from './withdrawal';

export type SegmentKey = 'all' | 'leave' | 'claims' | 'other';
type Group = MyRequestRow['group'];

const SEGMENTS = [
  ['all', 'common.all'],
  ['leave', 'services.leave_2'],
  ['claims', 'services.claims'],
  ['other', 'services.other'],
] as const;
const GROUPS = [
  ['attention', 'common.needs_you'],
  ['progress', 'services.in_progress'],
  ['finished', 'services.finished'],
] as const;

/**
 * Letters keep their own type in the row, which localSteps needs, but share a segment with the
 * types that kindOf does not know.
 */
function segmentOf(type: MyRequestRow['type']): SegmentKey {
  if (type === 'leave') return 'leave';
  return type === 'reimbursement' ? 'claims' : 'other';
}

/**
 * A type outside the three, such as outside_invoice, becomes other. Code that needs the exact type
 * has to read it from the request, as serverMeta and localMeta do.
 */
const kindOf = (type: string): MyRequestRow['type'] =>
  oneOf(type, ['leave', 'reimbursement', 'hr_request'] as const) ?? 'other';

/**
 * One shape for a letter read from the server's detail or from a body on the phone, so that both
 * get the same words.
 */
interface Letter {
  readonly kind: string | null;
  readonly addressedTo: string | null;
  readonly language: 'ar' | 'en' | null;
  readonly includeSalary: boolean | null;
}

/** To whom a letter goes, and in which language. */
function letterMeta(ctx: ViewContext, { kind, addressedTo, language, includeSalary }: Letter): string | null {
  if (!addressedTo || !language) return null;
  // The salary is mentioned for a work certificate alone, and there only when the choice is known:
  // null leaves it out, while false says without.
  const salary =
    kind === 'work_certificate' && includeSalary !== null
      ? tx(ctx, `services.work_cert_${includeSalary ? 'with' : 'without'}_salary`)
      : null;
  const written = tx(ctx, language === 'ar' ? 'services.letter_in_arabic' : 'services.letter_in_english');
  return joined(isolate(addressedTo), written, salary);
}

const step = (label: string | null, state: RouteStep['state']): RouteStep[] => (label ? [{ label, state }] : []);

/** How far the server has come. */
function serverSteps(ctx: ViewContext, { type, status, route }: OwnRequestRow): readonly RouteStep[] {
  // A route of one manager step gets a label with the manager's name in place of the one from
  // requestRouteVM. In a longer route, or without a name, alone is empty and the labels from
  // requestRouteVM stand.
  const [only] = route;
  const name = route.length === 1 && only?.step === 'manager' ? approverName(ctx, only) : null;
  const alone = name && tx(ctx, 'services.your_manager_name_final', { name });
  const steps = requestRouteVM(ctx, status, route).map(({ label, state }): RouteStep => ({
    label: alone || label,
    state: state === 'declined' ? 'done' : state,
  }));
  return [
    ...step(tx(ctx, 'services.sent'), 'done'),
    ...steps,
    ...(type === 'hr_request' ? step(tx(ctx, 'services.ready'), 'next') : []),
  ];
}

/**
 * Tries the amount joined with the refusal's reason or the dates first. If that gives nothing, the
 * line of a letter or an invoice follows. A refused letter with a reason therefore shows the
 * reason and not to whom it was addressed.
 */
function serverMeta(ctx: ViewContext, request: OwnRequestRow): string | null {
  const { type, status, route, detail } = request;
  const reason = status === 'rejected' ? lastReason(route) : null;
  const said = (reason && declinedReason(ctx, type, reason)) || requestDates(ctx, request);
  const meta = joined(amountText(ctx, detail?.amount), said);
  if (meta || !detail) return meta;
  const { kind, addressed_to: addressedTo, letter_language: language, include_salary: includeSalary } = detail;
  if (type === 'hr_request') return letterMeta(ctx, { kind, addressedTo, language, includeSalary });
  return type === 'outside_invoice'
    ? invoiceMeta(ctx, detail.client_name, detail.total_pieces, detail.invoice_date)
    : null;
}

function serverRow(ctx: ViewContext, request: OwnRequestRow, local: readonly LocalRequestRow[]): MyRequestRow {
  const { id, type, status, detail } = request;
  // Any status but these two counts as finished, an unknown one too. While a withdrawal is pending
  // the row stays in progress, but its steps give way to the withdrawal line.
  const isOpen = status === 'pending_manager' || status === 'pending_hr';
  const isWithdrawing = isOpen && withdrawalOf(request, local).isPending;
  return {
    key: `s:${id}`,
    id,
    local: false,
    isSent: true,
    type: kindOf(type),
    group: isOpen ? 'progress' : 'finished',
    title: requestTitle(ctx, request),
    meta: serverMeta(ctx, request),
    pill: serverPill(ctx, type, status, stepOf(request)),
    flag: photosFlag(ctx, request, local),
    parkedLine: null,
    withdrawLine: isWithdrawing ? tx(ctx, 'services.withdrawal_on_its_way') : null,
    steps: isOpen && !isWithdrawing ? serverSteps(ctx, request) : [],
    amount: ownClaimAmount(detail?.amount),
    sortAt: Date.parse(request.submitted_at ?? '') || 0,
  };
}

const NEXT_STEPS: Readonly<Record<MyRequestRow['type'], readonly TextKey[]>> = {
  leave: ['services.your_manager'],
  reimbursement: ['services.your_manager', 'common.hr'],
  hr_request: ['common.hr', 'services.ready'],
  other: [],
};

function localSteps(ctx: ViewContext, type: MyRequestRow['type']): readonly RouteStep[] {
  // Without a label for the phone no step would be the current one, so the later steps are dropped
  // as well. A claim otherwise reads: phone now, manager next, HR next.
  const here = step(tx(ctx, 'today.on_your_phone'), 'now');
  return here.length > 0 ? [...here, ...NEXT_STEPS[type].flatMap((key) => step(tx(ctx, key), 'next'))] : [];
}

function localMeta(ctx: ViewContext, row: LocalRequestRow): string | null {
  const { type, body } = row;
  const text = (name: string) => textOf(body[name]);
  if (type === 'outside_invoice.create') return localInvoiceMeta(ctx, body);
  if (type === 'hr_request.create') {
    return letterMeta(ctx, {
      kind: text('kind'),
      addressedTo: text('addressed_to'),
      language: oneOf(body['letter_language'], ['ar', 'en']),
      includeSalary: typeof body['include_salary'] === 'boolean' ? body['include_salary'] : null,
    });
  }
  // A claim has a single day, incurred_on, and an amount; the other types that get this far have a
  // span of days. While the request is on the phone only, its dates are wrapped in a text that
  // says it was made offline.
  const isClaim = type === 'reimbursement.create';
  const days = isClaim ? dateRange(ctx.t, text('incurred_on')) : dateRange(ctx.t, text('from'), text('to'));
  const dates = days && isOnlyHere(row) ? tx(ctx, 'today.dates_created_offline', { dates: days }) : days;
  return joined(isClaim ? amountText(ctx, moneyOf(body['amount'])) : null, dates);
}

function localRow(ctx: ViewContext, row: LocalRequestRow): MyRequestRow | null {
  const { id, type, status, isUnsure, body, createdAt } = row;
  // Cancels and added photos change another request and are no rows of their own. They still have
  // an effect, as serverRow hands the local rows to withdrawalOf and photosFlag.
  if (isCancel(type) || isPhotosAdd(type)) return null;
  // The ending has to go before kindOf can match: leave.create becomes leave, while
  // outside_invoice.create ends up as other.
  const kind = kindOf(type.replace(/\.create$/, ''));
  const sent = status === 'done' ? tx(ctx, 'today.sent') : null;
  return {
    key: `l:${id}`,
    id,
    local: true,
    isSent: status === 'done',
    type: kind,
    group: RESUBMITTABLE.includes(status) ? 'attention' : 'progress',
    title: localNoun(ctx, type, body),
    meta: localMeta(ctx, row),
    pill: sent ? { tone: 'blue', label: sent } : localPill(ctx, status, isUnsure),
    flag: null,
    parkedLine: status === 'parked' ? tx(ctx, 'services.parked_line') : null,
    withdrawLine: null,
    steps: isOnlyHere(row) ? localSteps(ctx, kind) : [],
    amount: kind === 'reimbursement' ? ownClaimAmount(moneyOf(body['amount'])) : null,
    sortAt: Date.parse(createdAt) || 0,
  };
}

/** Both sides in one list. A sent request stays on the phone's side until the server's copy has come. */
export function mergeRows(
  ctx: ViewContext,
  requests: readonly OwnRequestRow[],
  local: readonly LocalRequestRow[],
): readonly MyRequestRow[] {
  const arrived = new Set(requests.map(({ id }) => id));
  // A done row with serverId 7 stays until request 7 is among the server's rows, so the request
  // neither vanishes in between nor stands there twice. A done row without a serverId cannot be
  // matched and stays.
  const unsent = local.filter(
    ({ status, serverId }) => status !== 'superseded' && !(status === 'done' && serverId && arrived.has(serverId)),
  );
  // Rows are built one by one inside leftOutIfBroken, and a null result, as for a cancel, adds
  // nothing to the list.
  return [
    ...unsent.flatMap((row) => leftOutIfBroken('requests', () => localRow(ctx, row)) ?? []),
    ...requests.flatMap((request) => leftOutIfBroken('requests', () => serverRow(ctx, request, local)) ?? []),
  ];
}

/**
 * A date that could not be read has sortAt 0, which puts its row at the end.
 */
const newestFirst = (a: MyRequestRow, b: MyRequestRow) => b.sortAt - a.sortAt;
/** What is not sent yet goes first, however old it is. */
const unsentFirst = (a: MyRequestRow, b: MyRequestRow) => Number(b.local) - Number(a.local) || newestFirst(a, b);

export interface MyRequestsView {
  readonly segments: readonly Segment<SegmentKey>[];
  readonly groups: readonly { readonly group: Group; readonly title: string; readonly rows: readonly MyRequestRow[] }[];
  /** The employee has never asked for anything. */
  readonly empty: { readonly title: string; readonly body: string } | null;
}

interface Input {
  readonly requests: readonly OwnRequestRow[];
  readonly local: readonly LocalRequestRow[];
  readonly segment: SegmentKey;
}

export function myRequestsVM(ctx: ViewContext, { requests, local, segment }: Input): MyRequestsView {
  const rows = mergeRows(ctx, requests, local);
  // Works on all rows and not on the visible ones, so the segment counts do not change when
  // another segment is chosen.
  const inSegment = (key: SegmentKey) => (key === 'all' ? rows : rows.filter(({ type }) => segmentOf(type) === key));
  const visible = inSegment(segment);
  // Meant for an employee without any rows. A chosen segment that happens to have none gives no
  // groups, but empty stays null.
  const [title, body] = [tx(ctx, 'services.no_requests_yet'), tx(ctx, 'services.every_request_you_send_leave_a')];
  return {
    segments: SEGMENTS.flatMap(([value, key]) => {
      const label = tx(ctx, key);
      return label ? [{ value, label, count: inSegment(value).length, selected: value === segment }] : [];
    }),
    groups: GROUPS.flatMap(([group, key]) => {
      const heading = tx(ctx, key);
      const own = visible.filter((row) => row.group === group);
      // In progress the phone's rows come first, even a sent one whose server copy has not come;
      // the other groups go by time alone.
      const sorted = own.toSorted(group === 'progress' ? unsentFirst : newestFirst);
      return heading && own.length > 0 ? [{ group, title: heading, rows: sorted }] : [];
    }),
    empty: rows.length === 0 && title && body ? { title, body } : null,
  };
}

/** What somebody without requests can start with. */
export const emptyActionsVM = (ctx: ViewContext, supports: (mutation: string) => boolean) => ({
  requestLeave: supports('leave.create') ? tx(ctx, 'today.request_leave') : null,
  claim: supports('reimbursement.create') ? tx(ctx, 'services.claim_expenses') : null,
});

/** The figures above the list; null while there is nothing to count. */
export function requestsHeroVM(
  ctx: ViewContext,
  { groups, empty }: MyRequestsView,
  added = { progress: 0, finished: 0 },
) {
  if (empty) return null;
  // The groups hold the rows of the chosen segment, so the figures cover that segment plus what
  // added brings. A group without rows is absent from the view and counts as 0.
  const rowsOf = (wanted: Group) => groups.find(({ group }) => group === wanted)?.rows ?? [];
  const progress = rowsOf('progress');
  const mini = (key: string, textKey: TextKey, count: number) => {
    const label = tx(ctx, textKey);
    return label ? [{ key, label, value: String(count), unit: null }] : [];
  };
  // A sent row that is still local counts as in progress but not as waiting to be sent: five rows
  // in progress, two of them unsent, give 5 and 2.
  return {
    label: ctx.t('services.in_progress'),
    count: progress.length + added.progress,
    unit: ctx.t('services.requests_unit', { count: progress.length + added.progress }),
    minis: [
      ...mini('need_you', 'services.need_you', rowsOf('attention').length),
      ...mini('waiting', 'services.to_send', progress.filter(({ isSent }) => !isSent).length),
      ...mini('finished', 'services.finished', rowsOf('finished').length + added.finished),
    ],
  };
}
