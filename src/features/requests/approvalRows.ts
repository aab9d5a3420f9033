import { lookUp } from '@/core/feature/lookUp';
import { numberOf, recordOf, textOf, wordsOf, isRecord, listOf } from '@/core/feature/parse';
import { scrubMoney } from '@/core/feature/scrubMoney';
import { mayDecideHr, type TodayVariant } from '@/core/feature/todayVariant';
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';
import { isApprovalType } from '@/features/inbox/links';

import { normaliseDetail, type RequestDetail } from './requestDetail';

/** One stage of the way that a request takes. */
export interface RouteStep {
  /** `manager`, `hr`, `owner`, or `approver` for somebody who decides alone. */
  readonly step: string;
  readonly approver_name: BilingualName | null;
  /** Null while the stage is open. */
  readonly decided_at: string | null;
  readonly decided_by: { readonly name: BilingualName; readonly employee_id: string | null } | null;
  readonly reason: string | null;
}

/** What the server lets the employee do with a request. */
export interface ApprovalActions {
  readonly approve?: boolean;
  readonly reject?: boolean;
  readonly reapprove?: boolean;
  /** Why it can be decided on the web alone. */
  readonly web_only?: string;
}

/** A request that waits for the employee's decision, or has had it. */
export interface ApprovalRow {
  readonly id: string;
  readonly type: string;
  readonly status: string;
  /** Goes with a decision: the server refuses one on anything older than it has. */
  readonly version: number;
  readonly title: BilingualName | null;
  readonly submitted_at: string | null;
  readonly route: readonly RouteStep[];
  readonly detail: RequestDetail | null;
  readonly actions: ApprovalActions | null;
  /** `<type>:<id>`. */
  readonly ref: string;
}

const WAITING_STATUSES: ReadonlySet<string> = new Set(['pending_manager', 'pending_hr']);
export const isWaitingStatus = (status: string): boolean => WAITING_STATUSES.has(status);

function deciderOf(value: unknown): RouteStep['decided_by'] {
  const { name, employee_id: id } = recordOf(value);
  const words = wordsOf(name);
  return words && { name: words, employee_id: textOf(id) };
}

export function parseRouteStep(value: unknown): RouteStep | null {
  const { step, ...rest } = recordOf(value);
  if (typeof step !== 'string') return null;
  return {
    step,
    approver_name: wordsOf(rest['approver_name']),
    decided_at: textOf(rest['decided_at']),
    decided_by: deciderOf(rest['decided_by']),
    reason: textOf(rest['reason']),
  };
}

function actionsOf(value: unknown): ApprovalActions | null {
  if (!isRecord(value)) return null;
  const { approve, reject, reapprove, web_only: webOnly } = value;
  const flags = Object.entries({ approve, reject, reapprove }).filter(([, flag]) => typeof flag === 'boolean');
  const code = textOf(webOnly);
  return { ...Object.fromEntries(flags), ...(code ? { web_only: code } : {}) };
}

export function parseApprovalRow({ id: itemId, version, data }: VaultItem): ApprovalRow | null {
  const raw = recordOf(data);
  const id = textOf(raw['id']) ?? itemId;
  const { type, status } = raw;
  if (!id || typeof type !== 'string' || typeof status !== 'string') return null;
  return {
    id,
    type,
    status,
    version: numberOf(version) ?? numberOf(raw['version']) ?? 0,
    title: wordsOf(raw['title']),
    submitted_at: textOf(raw['submitted_at']),
    route: listOf(raw['route'], parseRouteStep),
    detail: isRecord(raw['detail']) ? normaliseDetail(raw['detail']) : null,
    actions: actionsOf(raw['actions']),
    ref: `${type}:${id}`,
  };
}

export const parseApprovalRows = (items: readonly VaultItem[]): readonly ApprovalRow[] =>
  items.map(parseApprovalRow).filter((row) => row !== null);

const LEADER_TYPES: ReadonlySet<string> = new Set(['leave', 'design_request', 'outside_invoice']);
/** What those who decide on everything have to see of it. */
const KEPT_MONEY: Readonly<Record<string, readonly string[]>> = {
  reimbursement: ['detail.amount'],
  team_request: ['detail.amount_iqd', 'detail.new_salary_iqd'],
};
const NO_MONEY = { amount: null, amount_iqd: null, new_salary_iqd: null } as const;

/** Whether requests of a type are the role's business at all. */
export const seesApprovals = (variant: TodayVariant, type: string): boolean =>
  isApprovalType(type) && (variant !== 'team_leader' || LEADER_TYPES.has(type));

function withoutMoney(row: ApprovalRow, variant: TodayVariant): ApprovalRow {
  const { detail, ...rest } = scrubMoney(row, {
    keep: mayDecideHr(variant) ? lookUp(KEPT_MONEY, row.type) : undefined,
  });
  return { ...rest, detail: detail && { ...NO_MONEY, ...detail } };
}

/** The rows that a role may see, without the money that it may not. */
export const applyApprovalPolicy = (rows: readonly ApprovalRow[], variant: TodayVariant): readonly ApprovalRow[] =>
  rows.filter(({ type }) => seesApprovals(variant, type)).map((row) => withoutMoney(row, variant));
