import { moneyAllowed } from '@/core/feature/moneyAllowed';
import { dayOf, listOf, moneyOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { scrubMoney } from '@/core/feature/scrubMoney';
import type { TodayVariant } from '@/core/feature/todayVariant';
import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';

/** The facts by which one recognises a request. */
export interface RequestDetail {
  readonly from_date: string | null;
  readonly to_date: string | null;
  /** Working days. */
  readonly days: number | null;
  readonly leave_type: string | null;
  readonly special_reason: string | null;
  readonly claim_type: string | null;
  readonly hr_request_type: string | null;
  /** Missing where the employee may not see it. */
  readonly amount?: Money | null;
  readonly requester: {
    readonly employee_id: string | null;
    readonly name: BilingualName;
    readonly photo_v: number | null;
  } | null;
  readonly brand: BilingualName | null;
  readonly requested_by_date: string | null;
}

/** A request that the employee decides on, or has made. */
export interface RequestRow {
  readonly id: string;
  readonly type: string;
  readonly status: string;
  readonly title: BilingualName | null;
  readonly detail: RequestDetail;
}

function requesterOf(value: unknown): RequestDetail['requester'] {
  const { employee_id: id, name: words, photo_v: photo } = recordOf(value);
  const name = wordsOf(words);
  return name && { employee_id: textOf(id), name, photo_v: numberOf(photo) };
}

/** Servers and phones of different ages have other names for the same facts. */
function normaliseDetail(value: unknown): RequestDetail {
  const raw = recordOf(value);
  return {
    from_date: dayOf(raw['from'] ?? raw['from_date']),
    to_date: dayOf(raw['to'] ?? raw['to_date']),
    days: numberOf(raw['working_days'] ?? raw['days']),
    leave_type: textOf(raw['leave_type']),
    special_reason: textOf(raw['special_reason']),
    claim_type: textOf(raw['category'] ?? raw['claim_type']),
    hr_request_type: textOf(raw['kind'] ?? raw['hr_request_type']),
    amount: moneyOf(raw['amount']),
    requester: requesterOf(raw['requester']),
    brand: wordsOf(recordOf(raw['brand'])['name']),
    requested_by_date: dayOf(raw['requested_by_date']),
  };
}

export function parseRequestRow(value: unknown): RequestRow | null {
  const { id: key, type, status, title, detail } = recordOf(value);
  const id = textOf(key);
  if (!id || typeof type !== 'string' || typeof status !== 'string') return null;
  return { id, type, status, title: wordsOf(title), detail: normaliseDetail(detail) };
}

export const parseVaultRequests = (items: readonly VaultItem[]): readonly RequestRow[] =>
  listOf(items, (item) => {
    const { id, data } = item as VaultItem;
    return parseRequestRow({ id, ...recordOf(data) });
  });

/** Other lists let team leaders see other types. */
const LEADER_TYPES: ReadonlySet<string> = new Set(['bonus', 'leave', 'design_request']);

/** The rows that a role may see, with the amounts that it may. */
export function applyRowPolicy(
  rows: readonly RequestRow[],
  variant: TodayVariant,
  which: 'approvals' | 'requests',
): readonly RequestRow[] {
  const isLeader = which === 'approvals' && variant === 'team_leader';
  const kept = moneyAllowed(variant, which === 'requests' ? 'own_claim' : 'approver_claim') ? ['detail.amount'] : [];
  return rows.filter(({ type }) => !isLeader || LEADER_TYPES.has(type)).map((row) => scrubMoney(row, { keep: kept }));
}

export const parseApprovals = (items: readonly VaultItem[], variant: TodayVariant): readonly RequestRow[] =>
  applyRowPolicy(parseVaultRequests(items), variant, 'approvals');
export const parseRequests = (items: readonly VaultItem[], variant: TodayVariant): readonly RequestRow[] =>
  applyRowPolicy(parseVaultRequests(items), variant, 'requests');
