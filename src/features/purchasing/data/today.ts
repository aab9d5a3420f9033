import { listOf, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { approvalHead } from './approval';
import {
  authorityOf,
  brandOf,
  everyOf,
  flags,
  numbers,
  numbersOrZero,
  type Read,
  textLists,
  texts,
  textsOrEmpty,
  wholeCount,
  withIds,
} from './fields';
import { readPermitIssue } from './order';
import { assigneeOf, readTask } from './task';

export type Readiness = 'ready' | 'review' | 'blocked';

const readTodayApproval = withIds(['id'], (wire) => ({
  ...approvalHead(wire),
  ...textLists(wire, 'blockers_en', 'blockers_ar'),
  state: oneOf<Readiness>(wire['state'], ['ready', 'blocked']) ?? 'review',
}));
export type PoTodayApproval = Read<typeof readTodayApproval>;

const readCurrentStep = withIds(['title'], (wire) => ({
  ...texts(wire, 'step'),
  ...assigneeOf(wire),
  ...flags(wire, 'locked'),
}));

const readTodayOrder = withIds(['id'], (wire) => {
  const missing = wire['missing_papers'];
  return {
    ...textsOrEmpty(wire, 'po_number', 'status'),
    ...brandOf(wire),
    ...flags(wire, 'paused'),
    ...numbers(wire, 'total_units'),
    current_step: readCurrentStep(wire['current_step']),
    missing_papers: Array.isArray(missing) ? missing.length : wholeCount(missing),
    permit_issue: readPermitIssue(wire['permit_issue']),
  };
});
export type PoTodayOrder = Read<typeof readTodayOrder>;

/** It also reads what it gave, which is how the stored copy comes back. */
export function readToday(value: unknown) {
  const wire = recordOf(value);
  const me = recordOf(wire['me']);
  const lists = {
    waiting_for_me: listOf(wire['waiting_for_me'], readTask),
    late: listOf(wire['late'], readTask),
    not_updating: listOf(wire['not_updating'], readTask),
    approvals: listOf(wire['approvals'], readTodayApproval),
    /** The approvals that wait for the owner. */
    with_zoren: listOf(wire['with_zoren'], readTodayApproval),
    open_orders: listOf(wire['open_orders'], readTodayOrder),
  };
  const count = (name: string, list: readonly unknown[]) => wholeCount(recordOf(wire['counts'])[name], list.length);
  return {
    generated_at: textOf(wire['generated_at']),
    me: {
      ...texts(me, 'user_id', 'name', 'name_ar'),
      ...textLists(me, 'roles', 'brand_codes'),
      ...flags(me, 'is_owner', 'is_approver'),
    },
    ...lists,
    counts: {
      waiting: count('waiting', lists.waiting_for_me),
      late: count('late', lists.late),
      not_updating: count('not_updating', lists.not_updating),
      approvals: count('approvals', lists.approvals),
      with_zoren: count('with_zoren', lists.with_zoren),
      open_orders: count('open_orders', lists.open_orders),
    },
  };
}
export type PoTodayData = Read<typeof readToday>;

export function readOwnerBrief(value: unknown) {
  const wire = recordOf(value);
  if (!(wire['late'] || wire['holders'] || wire['permits'] || wire['payments'])) return null;
  const [late, permits, payments] = [recordOf(wire['late']), recordOf(wire['permits']), recordOf(wire['payments'])];
  return {
    ...texts(wire, 'today'),
    late: {
      ...numbersOrZero(late, 'tasks_overdue', 'orders_late'),
      tasks: everyOf(late['tasks'], (row) => ({
        ...texts(row, 'task_id', 'due_date', 'holder', 'brand'),
        ...textsOrEmpty(row, 'title'),
        ...numbersOrZero(row, 'days_late'),
      })),
      orders: everyOf(late['orders'], (row) => ({
        ...texts(row, 'po_id', 'brand', 'eta'),
        ...textsOrEmpty(row, 'po_number', 'status'),
        ...numbersOrZero(row, 'days_late'),
      })),
    },
    holders: everyOf(wire['holders'], (row) => ({
      ...texts(row, 'key', 'oldest_due'),
      ...textsOrEmpty(row, 'name'),
      ...numbersOrZero(row, 'open', 'overdue'),
      kind: row['kind'] === 'role' ? 'role' : 'person',
    })),
    permits: {
      ...numbersOrZero(permits, 'count'),
      rows: everyOf(permits['rows'], (row) => ({
        kind: authorityOf(row),
        ...texts(row, 'permit_number', 'brand', 'expires_on'),
        ...numbersOrZero(row, 'days_left', 'qty_left', 'products'),
        ...flags(row, 'expired'),
      })),
    },
    payments: {
      ...numbersOrZero(payments, 'count', 'overdue_usd', 'next_30_days_usd'),
      rows: everyOf(payments['rows'], (row) => ({
        ...texts(row, 'payment_id', 'po_id', 'brand', 'type', 'due_date'),
        ...textsOrEmpty(row, 'po_number'),
        ...numbersOrZero(row, 'amount_usd', 'days'),
        ...flags(row, 'overdue'),
      })),
    },
  };
}
export type PoOwnerBrief = Read<typeof readOwnerBrief>;
