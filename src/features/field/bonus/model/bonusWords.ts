import type { Failure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import { trimmedOf } from '@/core/feature/parse';
import { DAY_MS } from '@/core/format/days';
import { sumOf } from '@/core/format/sumOf';
import type { Translate } from '@/core/lang/i18n';
import { messageOf } from '@/core/report/errorText';

import { formatDay, formatRelative as recentAge } from '../../kit/clientWords';
import { failureText } from '../../kit/failureText';
import type { BonusRequest } from '../data/bonusRecords';

const STATUSES = {
  pending: { tone: 'amber', key: 'bonus.pending' },
  approved: { tone: 'green', key: 'bonusApp.approved' },
  delivered: { tone: 'blue', key: 'bonus.delivered' },
  received: { tone: 'gray', key: 'bonusApp.received' },
  rejected: { tone: 'red', key: 'bonusApp.rejected' },
} as const;

export function statusTag(t: Translate, status: string) {
  const known = lookUp(STATUSES, status);
  return { tone: known?.tone ?? 'gray', label: known ? t(known.key) : status };
}

export const STATUS_TABS = [
  ['all', 'bonusApp.all'],
  ...Object.entries(STATUSES).map(([status, { key }]) => [status, key] as const),
] as const;

export const BONUS_TYPES = [
  { value: 'pharmacy', key: 'bonus.pharmacy', icon: 'medkit' },
  { value: 'compensation', key: 'bonus.compensation', icon: 'sync-circle' },
  { value: 'event', key: 'bonus.event', icon: 'calendar' },
  { value: 'gifts', key: 'bonus.gifts', icon: 'gift' },
] as const;

export function typeLabel(t: Translate, type: string): string {
  const known = BONUS_TYPES.find(({ value }) => value === type);
  return known ? t(known.key) : type;
}

export const unitsOf = ({ items }: Pick<BonusRequest, 'items'>): number =>
  sumOf(items, ({ requested_qty: units }) => units);

/** Over all requests that the employee sees. What was received has been delivered too. */
export function bonusCounts(rows: readonly { readonly status: string | null }[]) {
  const count = (...statuses: readonly (string | null)[]) =>
    rows.filter(({ status }) => statuses.includes(status)).length;
  return { total: rows.length, pending: count('pending'), delivered: count('delivered', 'received') };
}

export const bonusRejectReason = (text: string): string | null => trimmedOf(text);

const MONTH_MS = 30 * DAY_MS;

/** An age, and from a month on the day. */
export const formatRelative = (instant: string, t: Translate, now: number): string =>
  now - Date.parse(instant) < MONTH_MS ? recentAge(instant, t, now) : formatDay(instant);

/** Why a step was refused, where there is more to say than that. */
export const stepRefusal =
  (t: Translate) =>
  ({ kind }: Failure): string | null =>
    kind === 'conflict' ? t('bonusApp.changed') : null;

const REASONS = {
  http_403: 'clients.error.forbidden',
  not_found: 'bonusApp.notFound',
} as const;

export function bonusFailure(t: Translate, error: unknown): string {
  const key = lookUp(REASONS, messageOf(error));
  return key ? t(key) : failureText(t, error);
}
