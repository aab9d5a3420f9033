import { lookUp } from '@/core/feature/lookUp';
import { isolate, isolateNumber } from '@/core/format/bidi';
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';
import { formatInt } from '@/ui/looks/glass/figures';
import type { TintTone } from '@/ui/looks/glass/gx';

import type { InboxItem } from '../data/hrParse';
import { localDate } from './localDates';

/** A leave and a claim may have the same number. */
export const itemId = ({ kind, id }: Pick<InboxItem, 'kind' | 'id'>): string => `${kind}-${id}`;

const WAITING = { tone: 'amber', label: 'hr.statusPending' } as const;
const APPROVED = { tone: 'green', label: 'hr.statusApproved' } as const;
const STATUSES = {
  pending_level1: WAITING,
  pending_level2: WAITING,
  approved: APPROVED,
  paid: APPROVED,
  rejected: { tone: 'red', label: 'hr.statusRejected' },
} as const;

export const isPending = (status: string): boolean => lookUp(STATUSES, status) === WAITING;
export const statusTone = (status: string): TintTone => lookUp(STATUSES, status)?.tone ?? 'gray';
/** A status that this build has never heard shows as it is. */
export const statusLabel = (ctx: ViewContext, status: string): string =>
  tx(ctx, lookUp(STATUSES, status)?.label) ?? status;

export const leaveTypeLabel = (ctx: ViewContext, type: string): string =>
  serverText(ctx, `hr.leaveType.${type}`) ?? type;

export const fmtDate = (value: string, lang: string): string =>
  localDate(value, lang, { day: 'numeric', month: 'short', year: 'numeric' });

export const fmtAmount = (amount: unknown, currency: string): string =>
  isolateNumber(`${formatInt(amount)} ${currency}`.trim());

export const daysText = ({ t }: ViewContext, days: number | null): string =>
  t('hr.daysN', { count: days ?? 0, n: formatInt(days) });

/** What is asked for, in one line. */
export function summaryOf(ctx: ViewContext, item: InboxItem): string {
  if (item.kind !== 'leave') return `${isolate(item.category)} · ${fmtAmount(item.amount, item.currency)}`;
  const from = fmtDate(item.from_date, ctx.lang);
  return [leaveTypeLabel(ctx, item.leave_type), from, daysText(ctx, item.days_count)].join(' · ');
}
