/*
 * Lists the employee's own requests, first the leaves queued on the phone and then the open ones
 * known to the server. Each source has its own builder, `queuedLine` or `openLine`, and both give
 * the same line shape with a title, a pill and route steps. Open requests are matched by id with
 * the phone's stored rows, which supply the details and the claim amounts. With no rows at all the
 * whole card is null.
 */
import { type JsonRecord, textOf, wordsOf } from '@/core/feature/parse';
import { dateRange } from '@/core/format/days';
import { type BilingualName, run } from '@/core/format/names';
import { grouped } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { ownClaimAmount } from '@/features/requests/claimAmount';
import { requestTypeLabel } from '@/features/requests/requestNoun';
import { managerKey, openStepOf } from '@/features/requests/requestPills';
import type { RouteStep } from '@/ui/list/routeSteps';
import type { PillRecord } from '@/ui/status/Pill';

import { requestName } from './requestName';
import type { RequestRow } from './requestRows';
import type { QueuedLeave } from './screenState';
import type { OpenRequest } from './todayData';

export interface MyRequestLine {
  readonly key: string;
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord;
  readonly steps: readonly RouteStep[];
  readonly target: string | null;
}

export interface MyRequestsVM {
  readonly header: string;
  readonly all: string | null;
  readonly rows: readonly MyRequestLine[];
}

interface Inputs {
  readonly queued: readonly QueuedLeave[];
  readonly open: readonly OpenRequest[];
  /** The employee's own requests as the phone has them: only these have amounts. */
  readonly own: readonly RequestRow[];
  readonly manager: BilingualName | null;
  readonly links: { request(id: string): string | null; readonly all: string | null };
}

/**
 * A count of 0 is treated like null, so the type then stands without days.
 */
const withDays = ({ t }: ViewContext, type: string, count: number | null): string =>
  count ? t('today.leave_type_days', { type, count }) : type;

/** The kind and the days of a leave as the form has sent them; `dates` is empty without a first day. */
export function leaveWords(ctx: ViewContext, body: JsonRecord): { readonly type: string; readonly dates: string } {
  // The form may name its days `from` and `to` or `from_date` and `to_date`; the short names win
  // unless they are null or absent.
  return {
    type: requestTypeLabel(ctx, {
      type: 'leave',
      title: wordsOf(body['title']),
      detail: { leave_type: textOf(body['leave_type']), special_reason: textOf(body['special_reason']) },
    }),
    dates: dateRange(ctx.t, textOf(body['from'] ?? body['from_date']), textOf(body['to'] ?? body['to_date'])),
  };
}

/**
 * A queued leave has one of three looks: sent, unsure or still waiting. Sent is tested first, so
 * it wins if both flags are set. None of them has a target.
 */
function queuedLine(ctx: ViewContext, leave: QueuedLeave, manager: Inputs['manager']): MyRequestLine {
  const { t, lang } = ctx;
  const { type, dates } = leaveWords(ctx, leave.body);
  const line = { key: leave.id, title: withDays(ctx, type, leave.days), target: null };
  if (leave.isSent)
    return { ...line, meta: dates || null, pill: { tone: 'green', label: t('today.sent'), icon: 'check' }, steps: [] };
  // It is not known whether this one arrived, so the line neither claims that it was created
  // offline nor shows a route.
  if (leave.isUnsure)
    return {
      ...line,
      meta: dates || null,
      pill: { tone: 'stone', label: t('sync.status_unsure'), icon: 'clock' },
      steps: [],
    };
  // Without a manager's name the route ends at the phone, as a nameless next step would tell the
  // employee nothing.
  const name = run(manager, lang);
  return {
    ...line,
    meta: dates ? t('today.dates_created_offline', { dates }) : null,
    pill: { tone: 'stone', label: t('common.waiting_to_send'), icon: 'clock' },
    steps: [
      { label: t('today.on_your_phone'), state: 'now' },
      ...(name ? [{ label: name, state: 'next' } as const] : []),
    ],
  };
}

/**
 * Statuses other than these two are read as waiting at the open step of the route, whose approver
 * gives the label.
 */
function pillOf({ t }: ViewContext, { type, status, route }: OpenRequest): PillRecord {
  if (status === 'pending_hr') return { tone: 'amber', label: t('services.with_hr') };
  if (status === 'approved') return { tone: 'green', label: t('services.approved'), icon: 'check' };
  return { tone: 'amber', label: t(managerKey(type, openStepOf(route))) };
}

function routeSteps({ t, lang }: ViewContext, route: OpenRequest['route']): readonly RouteStep[] {
  // The first undecided step is the current one: decided, open, open gives done, now, next. When
  // all are decided the index is -1 and no step is 'now'.
  const current = route.findIndex(({ decided_at: at }) => at === null);
  return route.map(({ step, approver_name: approver, decided_at: at, final }, index) => {
    const name = run(approver, lang);
    // The only step of a route is also its last one, even if the server has not marked it as
    // final.
    const isLast = final || route.length === 1;
    // This wording is used only for a step with a name that is not HR's; HR keeps its general
    // label whoever the approver is, and a nameless step falls back to its role.
    const named = isLast ? t('today.your_manager_name_final', { name }) : name;
    return {
      label: step === 'hr' ? t('common.hr') : name ? named : t(managerKey('', step)),
      state: at !== null ? 'done' : index === current ? 'now' : 'next',
    };
  });
}

function openLine(ctx: ViewContext, request: OpenRequest, { own, links }: Inputs): MyRequestLine {
  const { id, type, title, route } = request;
  // The stored row may be missing, for example before the phone has loaded it. The details then
  // come from the open request itself.
  const stored = own.find((row) => row.id === id);
  const detail = stored?.detail ?? request.detail;
  const label = requestName(ctx, { type, title, detail });
  // The amount is taken from the stored row only. Without one, or for other types, the title falls
  // back to the label, which for a leave is followed by its working days.
  const amount = type === 'reimbursement' ? ownClaimAmount(stored?.detail.amount) : null;
  return {
    key: id,
    title: amount
      ? ctx.t('today.claim_type_amount', { type: label, amount: grouped(amount) })
      : withDays(ctx, label, type === 'leave' ? detail.working_days : null),
    meta: dateRange(ctx.t, detail.from, detail.to) || null,
    pill: pillOf(ctx, request),
    // one step without a name would only say what the pill says
    steps: route.length > 1 || route[0]?.approver_name ? routeSteps(ctx, route) : [],
    target: links.request(id),
  };
}

/** What the employee has asked for and has no answer to yet, first what is still on the phone. */
export function myRequestsVM(ctx: ViewContext, inputs: Inputs): MyRequestsVM | null {
  const { queued, open, manager, links } = inputs;
  const rows = [
    ...queued.map((leave) => queuedLine(ctx, leave, manager)),
    ...open.map((request) => openLine(ctx, request, inputs)),
  ];
  // Checked after both sources are joined, so one queued leave is enough to show the card without
  // an answer from the server.
  if (rows.length === 0) return null;
  return { header: ctx.t('today.my_requests'), all: links.all ? ctx.t('common.all') : null, rows };
}
