import { moneyAllowed } from '@/core/feature/moneyAllowed';
import { listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { scrubMoney } from '@/core/feature/scrubMoney';
import type { TodayVariant } from '@/core/feature/todayVariant';
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';
import { type BriefDetail, briefDetail } from '@/features/requests/requestDetail';

/** A request that the employee decides on, or has made. */
export interface RequestRow {
  readonly id: string;
  readonly type: string;
  readonly status: string;
  readonly title: BilingualName | null;
  /** The amount is missing where the employee may not see it. */
  readonly detail: Omit<BriefDetail, 'amount'> & Partial<Pick<BriefDetail, 'amount'>>;
}

export function parseRequestRow(value: unknown): RequestRow | null {
  const { id: key, type, status, title, detail } = recordOf(value);
  const id = textOf(key);
  if (!id || typeof type !== 'string' || typeof status !== 'string') return null;
  return { id, type, status, title: wordsOf(title), detail: briefDetail(recordOf(detail)) };
}

export const parseVaultRequests = (items: readonly VaultItem[]): readonly RequestRow[] =>
  listOf(items, (item) => {
    const { id, data } = item as VaultItem;
    return parseRequestRow({ id, ...recordOf(data) });
  });

/** The types whose approvals a team leader sees on Today. Other lists show others. */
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
