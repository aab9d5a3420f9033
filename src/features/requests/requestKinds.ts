import type { KeyAfter, TextKey } from '@/core/lang/i18n';

// What employees may ask for, and under which names. The keys of a table are the server's codes.

/** The kinds of leave that a new request offers, in this order. */
export const LEAVE_CHIPS = [
  { chip: 'annual', key: 'common.annual' },
  { chip: 'sick', key: 'services.sick' },
  { chip: 'special', key: 'services.special_occasion' },
  { chip: 'business', key: 'services.business' },
  { chip: 'long', key: 'services.long_leave' },
  { chip: 'brand', key: 'services.brand_leave' },
  { chip: 'unpaid', key: 'services.unpaid' },
] as const;

/** A worked day off is recorded like a leave, from a link of its own. */
export type LeaveChip = (typeof LEAVE_CHIPS)[number]['chip'] | 'work_day_off';
export const WORK_DAY_OFF_KEY = 'services.worked_on_a_day_off_record_it';

/** Kinds that are offered only for a request that has them already. */
export const RETIRED_CHIPS: readonly LeaveChip[] = ['special', 'brand'];

export const LEAVE_TYPE_OF: Readonly<Record<LeaveChip, string>> = {
  annual: 'annual',
  sick: 'special_paid',
  special: 'special_paid',
  business: 'work_leave',
  long: 'long',
  brand: 'brand_off',
  unpaid: 'unpaid',
  work_day_off: 'work_day_off',
};

/** The chip behind a stored leave. */
export function entryOf(leaveType: string | null, specialReason: string | null): LeaveChip | null {
  if (leaveType === 'special_paid') return specialReason === 'sickness' ? 'sick' : specialReason ? 'special' : null;
  const [chip] = Object.entries(LEAVE_TYPE_OF).find(([, type]) => type === leaveType) ?? [];
  return (chip as LeaveChip | undefined) ?? null;
}

export const SPECIAL_REASONS = {
  marriage: 'services.marriage',
  death: 'services.bereavement',
  accident: 'services.accident',
} as const;

export const LONG_REASONS = {
  marriage: 'services.marriage',
  bereavement: 'services.bereavement',
  sick: 'services.illness',
  other: 'services.other_reason',
} as const;

export const CLAIM_CATEGORIES = {
  travel: 'services.travel',
  client_gift: 'services.gifts_to_clients',
  marketing: 'services.marketing',
} as const;

export const HR_KINDS = [
  'work_certificate',
  'bonus_change',
  'salary_certificate',
  'employment_letter',
  'experience_letter',
  'data_correction',
  'other',
] as const;
export const hrKindKey = (kind: KeyAfter<'common.hr_request_kind_'>): TextKey => `common.hr_request_kind_${kind}`;
