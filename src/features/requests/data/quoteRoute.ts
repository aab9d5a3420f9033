import { recordOf, wordsOf } from '@/core/feature/parse';
import { dateRange } from '@/core/format/days';
import { run } from '@/core/format/names';
import { signed } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { BootstrapPayload } from '@/core/sync/pull/fetchBootstrap';
import type { RouteNode } from '@/ui/list/RouteNodes';

import type { RouteStep } from '../approvalRows';
import { reasonLines } from '../routeReasons';
import { approverName } from '../routeTexts';

/** A leave that crosses into the next year becomes two requests. */
interface QuotePart {
  readonly from: string;
  readonly to: string;
  readonly year: number;
  readonly working_days: number;
  readonly balance_after: number | null;
  readonly unpaid_days: number;
}

/** What the server makes of a leave before it is sent. */
export interface LeaveQuote {
  readonly route: readonly RouteStep[];
  readonly reasons: readonly string[];
  readonly working_days: number;
  readonly balance_after: number | null;
  readonly unpaid_days: number;
  readonly credit_days: number;
  readonly signed_authorisation_required: boolean;
  readonly parts: readonly QuotePart[];
}

/** Who will approve a request. */
interface RouteView {
  readonly nodes: readonly RouteNode[];
  /** Why there is nobody yet. */
  readonly waiting: string | null;
  readonly notes: readonly string[];
  readonly pendingNote: string | null;
}

const view = (nodes: readonly RouteNode[], given: Partial<RouteView> = {}): RouteView => ({
  nodes,
  waiting: null,
  notes: [],
  pendingNote: null,
  ...given,
});

const node = (label: string | null, tone: RouteNode['tone']): RouteNode | null => (label ? { label, tone } : null);

/** Null for a step that the server does not know well enough yet. */
function nodeOf(ctx: ViewContext, step: RouteStep): RouteNode | null {
  if (step.step === 'hr') return node(tx(ctx, 'common.hr'), 'hr');
  const name = approverName(ctx, step);
  if (step.step === 'manager') return node(name && tx(ctx, 'services.your_manager_name', { name }), 'person');
  return step.step === 'owner' ? node(name && tx(ctx, 'owner.name_signs', { name }), 'final') : null;
}

function decidedAlone(ctx: ViewContext, step: RouteStep, notes: readonly string[]): RouteView | null {
  const name = approverName(ctx, step);
  const text = name
    ? tx(ctx, 'services.name_decides_alone', { name })
    : tx(ctx, 'services.waits_until_approver_is_set');
  if (!text) return null;
  return name ? view([{ label: text, tone: 'person' }], { notes }) : view([], { waiting: text, notes });
}

/** Without a quote it says what is true of every request. Null: nothing can be said for sure. */
export function quoteRouteVM(ctx: ViewContext, quote: LeaveQuote | null): RouteView | null {
  if (!quote) {
    const manager = node(tx(ctx, 'services.your_manager'), 'person');
    const pendingNote = tx(ctx, 'services.who_approves_is_confirmed_when_sent');
    return manager && pendingNote ? view([manager], { pendingNote }) : null;
  }
  const { route, reasons } = quote;
  const notes = reasonLines(ctx, reasons, route);
  const [first, second] = route;
  if (!first) return reasons.includes('activity_auto') ? view([], { notes }) : null;
  if (first.step === 'approver' && !second) return decidedAlone(ctx, first, notes);

  const nodes = route.map((step) => nodeOf(ctx, step)).filter((each) => each !== null);
  if (nodes.length < route.length) return null;
  const final = nodes.length === 1 ? node(tx(ctx, 'services.final'), 'final') : null;
  return view(final ? [...nodes, final] : nodes, { notes });
}

/** For employees whose requests one person decides alone. */
export function personalRouteLine(ctx: ViewContext, bootstrap: BootstrapPayload | null): string | null {
  const approver = recordOf(recordOf(bootstrap?.['employee'])['personal_approver']);
  const name = run(wordsOf(approver['name']), ctx.lang);
  return name ? tx(ctx, 'services.name_decides_alone', { name }) : null;
}

interface LeaveRule {
  readonly next: 'hr' | 'final';
  readonly note?: TextKey;
}

const LEAVE_RULES: ReadonlyMap<string, LeaveRule> = new Map([
  ['unpaid', { next: 'hr', note: 'services.reason_unpaid_manager_then_hr' }],
  ['long', { next: 'hr', note: 'services.reason_long_needs_hr' }],
  ['special_paid', { next: 'hr', note: 'services.reason_kind_needs_hr' }],
  ['work_leave', { next: 'hr', note: 'services.reason_kind_needs_hr' }],
  ['brand_off', { next: 'final' }],
  ['work_day_off', { next: 'final' }],
]);

/** What is known of the way of a leave while the server cannot be asked. */
export function offlineRouteVM(
  ctx: ViewContext,
  leaveType: string,
  bootstrap: BootstrapPayload | null = null,
): RouteView | null {
  const start = quoteRouteVM(ctx, null);
  if (!start) return null;
  const personal = personalRouteLine(ctx, bootstrap);
  if (personal) return { ...start, nodes: [{ label: personal, tone: 'person' }] };
  const rule = LEAVE_RULES.get(leaveType);
  const next = rule && node(tx(ctx, rule.next === 'hr' ? 'common.hr' : 'services.final'), rule.next);
  const note = rule?.note ? tx(ctx, rule.note) : null;
  return { ...start, nodes: next ? [...start.nodes, next] : start.nodes, notes: note ? [note] : [] };
}

/** The days that a leave costs. */
interface QuoteFacts {
  readonly calc: string | null;
  readonly unpaidNote: string | null;
  readonly signedPaper: string | null;
  readonly parts: readonly string[];
  readonly partsNote: string | null;
}

function calcOf(ctx: ViewContext, quote: LeaveQuote, leaveType: string): string | null {
  const { working_days: days, balance_after: balance, credit_days: credit, parts } = quote;
  if (leaveType === 'work_day_off') return credit > 0 ? tx(ctx, 'services.credit_days_added', { count: credit }) : null;
  // each year has a balance of its own, which its line names
  if (leaveType !== 'annual' || balance === null || parts.length > 0)
    return tx(ctx, 'services.working_days_count', { days, count: days });
  return balance >= 0
    ? tx(ctx, 'services.working_days_leaves_balance', { days, balance })
    : tx(ctx, 'services.working_days_balance_becomes', { days, balance: signed(balance, ctx.lang) });
}

function partLine(ctx: ViewContext, part: QuotePart, isAnnual: boolean): string | null {
  const { from, to, year, working_days: days, balance_after: after, unpaid_days: unpaid } = part;
  const dates = `${dateRange(ctx.t, from, to)} ${year}`;
  if (!isAnnual) return tx(ctx, 'services.quote_part_line_plain', { dates, days });
  const line =
    after === null
      ? tx(ctx, 'services.quote_part_line_nobal', { dates, days, year })
      : tx(ctx, 'services.quote_part_line', { dates, days, year, balance: signed(after, ctx.lang) });
  const rest = unpaid > 0 ? tx(ctx, 'services.quote_part_unpaid', { days: Math.round(unpaid) }) : null;
  return line && [line, rest].filter(Boolean).join(' · ');
}

export function quoteFactsVM(ctx: ViewContext, quote: LeaveQuote | null, leaveType: string): QuoteFacts | null {
  if (!quote) return null;
  const isAnnual = leaveType === 'annual';
  const { unpaid_days: unpaid, signed_authorisation_required: needsPaper, parts } = quote;
  return {
    calc: calcOf(ctx, quote, leaveType),
    unpaidNote: isAnnual && unpaid > 0 ? tx(ctx, 'services.unpaid_days_note', { count: Math.round(unpaid) }) : null,
    signedPaper: needsPaper ? tx(ctx, 'services.signed_paper_note') : null,
    parts: parts.map((part) => partLine(ctx, part, isAnnual)).filter((line) => line !== null),
    partsNote: parts.length > 0 ? tx(ctx, 'services.quote_two_requests_note') : null,
  };
}
