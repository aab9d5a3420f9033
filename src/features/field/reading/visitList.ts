import { dayOf, listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { withQuery } from '@/core/net/paths';

export interface VisitListRow {
  readonly visit_id: string;
  /** The working day that the server files it under. */
  readonly business_day: string | null;
  readonly started_at: string | null;
  readonly duration_min: number | null;
  readonly counted: boolean;
  readonly not_counted_rule: string | null;
  /** Of a visit at a client who is not on the list: "pending", "approved" or "rejected". */
  readonly outside_list: string | null;
  /** Not ended yet. */
  readonly open: boolean;
  readonly closed_by_system: boolean;
  readonly flag_ids: readonly string[];
  readonly order_check: { readonly state: 'ordered' | 'pending' | 'no_order' } | null;
  readonly client: {
    readonly id: string | null;
    readonly name: BilingualName | null;
    readonly type: string | null;
    readonly province: string | null;
  };
}

export interface VisitListPage {
  readonly rows: readonly VisitListRow[];
  readonly next_cursor: string | null;
}

/** Without an employee they are one's own. */
export const visitListPath = (
  from: string,
  to: string,
  cursor: string | null = null,
  employeeId: string | null = null,
): string => withQuery('/field/visits/list', { from, to, limit: 100, employee_id: employeeId, cursor });

export function parseVisitRow(value: unknown): VisitListRow | null {
  const row = recordOf(value);
  const id = textOf(row['visit_id']);
  if (!id) return null;
  const client = recordOf(row['client']);
  const state = oneOf(recordOf(row['order_check'])['state'], ['ordered', 'pending', 'no_order']);
  return {
    visit_id: id,
    business_day: dayOf(row['business_day']),
    started_at: textOf(row['started_at']),
    duration_min: numberOf(row['duration_min']),
    counted: row['counted'] !== false,
    not_counted_rule: textOf(row['not_counted_rule']),
    outside_list: textOf(row['outside_list']),
    open: row['open'] === true,
    closed_by_system: row['closed_by_system'] === true,
    flag_ids: listOf(row['flag_ids'], textOf),
    order_check: state && { state },
    client: {
      id: textOf(client['id']),
      name: wordsOf(client['name']),
      type: textOf(client['type']),
      province: textOf(client['province']),
    },
  };
}

/** The rows keep the server's order, newest first. */
export function parseVisitList(body: unknown): VisitListPage | null {
  const { rows, next_cursor } = recordOf(body);
  return Array.isArray(rows) ? { rows: listOf(rows, parseVisitRow), next_cursor: textOf(next_cursor) || null } : null;
}
