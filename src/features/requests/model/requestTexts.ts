import { type JsonRecord, listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { RouteStep } from '../approvalRows';
import { claimAmountText, ownClaimAmount } from '../claimAmount';
import type { OwnRequestRow } from '../ownRequests';
import { requestNoun } from '../requestNoun';
import { openStepOf } from '../requestPills';

// What the list, the page of one request and the page of leave say in the same words.

/** "Annual leave, 3 days", or who has given the brand a day off. */
export function requestTitle(ctx: ViewContext, request: OwnRequestRow): string {
  const { type, detail } = request;
  const noun = requestNoun(ctx, request);
  if (type !== 'leave' || !detail) return noun;
  const setter = run(detail.brand_day_off?.setBy, ctx.lang);
  const dayOff = setter && tx(ctx, 'services.brand_day_off_set_by', { name: setter });
  const days = detail.working_days ?? 0;
  return dayOff || (days > 0 && tx(ctx, 'services.kind_days', { kind: noun, count: days })) || noun;
}

export function requestDates(ctx: ViewContext, { type, detail }: OwnRequestRow): string | null {
  if (type === 'leave') return dateRange(ctx.t, detail?.from, detail?.to) || null;
  return type === 'reimbursement' ? dateRange(ctx.t, detail?.incurred_on) || null : null;
}

export function amountText(ctx: ViewContext, amount: Parameters<typeof ownClaimAmount>[0]): string | null {
  const dinars = ownClaimAmount(amount);
  return dinars === null ? null : claimAmountText(ctx, dinars);
}

/** Why the last who decided did so. */
export const lastReason = (route: readonly RouteStep[]): string | null =>
  route.findLast(({ decided_at: at, reason }) => at && reason)?.reason ?? null;

/** Tells apart the people with whom a request can lie under one status. */
export const stepOf = ({ detail, route }: OwnRequestRow): string | null =>
  detail?.osi_step ?? detail?.team_step ?? openStepOf(route);

export function invoiceMeta(
  ctx: ViewContext,
  client: string | null,
  pieces: number | null,
  day: string | null,
): string | null {
  const count = pieces === null ? null : tx(ctx, 'osi.pieces_count', { count: pieces });
  return joined(client && isolate(client), count, client || pieces !== null ? null : dateRange(ctx.t, day));
}

/** The same of an invoice that is still on the phone. */
export function localInvoiceMeta(ctx: ViewContext, { client_name, invoice_date, lines }: JsonRecord): string | null {
  const pieces = listOf(lines, (line) => numberOf(recordOf(line)['pieces'])).reduce((sum, count) => sum + count, 0);
  return invoiceMeta(ctx, textOf(client_name), Array.isArray(lines) ? pieces : null, textOf(invoice_date));
}
