/*
 * Reads the data of the today page and the owner's brief from untyped values. The today reader
 * first reads its lists and then works out the counts with their lengths at hand, so the order of
 * those steps matters. The brief is null when none of its sections came; otherwise it has its full
 * shape, so a screen needs one null check and not one for each section.
 */
import {
  flagOf,
  listOf,
  membersOf,
  numberOf,
  numberOrZero,
  oneOf,
  recordOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';

import { approvalHead } from './approval';
import { authorityOf, brandOf, everyOf, type Read, wholeCount, withIds } from './fields';
import { readPermitIssue } from './order';
import { assigneeOf, readTask } from './task';

export type Readiness = 'ready' | 'review' | 'blocked';

/**
 * Only `ready` and `blocked` are looked up. A missing or unknown state, and `review` itself, come
 * out as `review` through the fallback, so an approval is not shown as ready on a word this code
 * does not know.
 */
const readTodayApproval = withIds(['id'], (wire) => ({
  ...approvalHead(wire),
  ...membersOf(wire, (list) => listOf(list, textOf), ['blockers_en', 'blockers_ar']),
  state: oneOf<Readiness>(wire['state'], ['ready', 'blocked']) ?? 'review',
}));
export type PoTodayApproval = Read<typeof readTodayApproval>;

/**
 * A step is identified by its title here, where the other readers in this code ask for an id.
 */
const readCurrentStep = withIds(['title'], (wire) => ({
  step: textOf(wire['step']),
  ...assigneeOf(wire),
  locked: flagOf(wire['locked']),
}));

const readTodayOrder = withIds(['id'], (wire) => {
  // The papers may come as a list or as a number. A list of two papers gives 2, and since the
  // result holds that number, reading the result again takes the `wholeCount` branch.
  const missing = wire['missing_papers'];
  return {
    ...membersOf(wire, textOrEmpty, ['po_number', 'status']),
    ...brandOf(wire),
    paused: flagOf(wire['paused']),
    total_units: numberOf(wire['total_units']),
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
  // Read before the result is put together, because the counts below use the lengths of these
  // lists as read, not as they came.
  const lists = {
    waiting_for_me: listOf(wire['waiting_for_me'], readTask),
    late: listOf(wire['late'], readTask),
    not_updating: listOf(wire['not_updating'], readTask),
    approvals: listOf(wire['approvals'], readTodayApproval),
    /** The approvals that wait for the owner. */
    with_zoren: listOf(wire['with_zoren'], readTodayApproval),
    open_orders: listOf(wire['open_orders'], readTodayOrder),
  };
  // The name is the key inside `counts`, which can differ from the name of its list: `waiting`
  // belongs to `waiting_for_me`. The count on the wire goes first, and the length of the list goes
  // along as the second argument.
  const count = (name: string, list: readonly unknown[]) => wholeCount(recordOf(wire['counts'])[name], list.length);
  // The keys given out are the keys read above. Renaming one on one side only would lose that
  // field when a stored copy is read again.
  return {
    generated_at: textOf(wire['generated_at']),
    me: {
      ...membersOf(me, textOf, ['user_id', 'name', 'name_ar']),
      ...membersOf(me, (list) => listOf(list, textOf), ['roles', 'brand_codes']),
      ...membersOf(me, flagOf, ['is_owner', 'is_approver']),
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
  // One truthy section is enough, and an empty object or list is truthy: `{ permits: {} }` gives a
  // brief, while a value with only `today` gives null.
  if (!(wire['late'] || wire['holders'] || wire['permits'] || wire['payments'])) return null;
  // These three are objects whose members are read one by one below, so each must be a record even
  // when its section is absent. `holders` is a plain list and needs no such step.
  const [late, permits, payments] = [recordOf(wire['late']), recordOf(wire['permits']), recordOf(wire['payments'])];
  // A holder counts as a role only when its kind is exactly `role`; any other value, or none,
  // makes it a person.
  return {
    today: textOf(wire['today']),
    late: {
      ...membersOf(late, numberOrZero, ['tasks_overdue', 'orders_late']),
      tasks: everyOf(late['tasks'], (row) => ({
        ...membersOf(row, textOf, ['task_id', 'due_date', 'holder', 'brand']),
        title: textOrEmpty(row['title']),
        days_late: numberOrZero(row['days_late']),
      })),
      orders: everyOf(late['orders'], (row) => ({
        ...membersOf(row, textOf, ['po_id', 'brand', 'eta']),
        ...membersOf(row, textOrEmpty, ['po_number', 'status']),
        days_late: numberOrZero(row['days_late']),
      })),
    },
    holders: everyOf(wire['holders'], (row) => ({
      ...membersOf(row, textOf, ['key', 'oldest_due']),
      name: textOrEmpty(row['name']),
      ...membersOf(row, numberOrZero, ['open', 'overdue']),
      kind: row['kind'] === 'role' ? 'role' : 'person',
    })),
    permits: {
      count: numberOrZero(permits['count']),
      rows: everyOf(permits['rows'], (row) => ({
        kind: authorityOf(row),
        ...membersOf(row, textOf, ['permit_number', 'brand', 'expires_on']),
        ...membersOf(row, numberOrZero, ['days_left', 'qty_left', 'products']),
        expired: flagOf(row['expired']),
      })),
    },
    payments: {
      ...membersOf(payments, numberOrZero, ['count', 'overdue_usd', 'next_30_days_usd']),
      rows: everyOf(payments['rows'], (row) => ({
        ...membersOf(row, textOf, ['payment_id', 'po_id', 'brand', 'type', 'due_date']),
        po_number: textOrEmpty(row['po_number']),
        ...membersOf(row, numberOrZero, ['amount_usd', 'days']),
        overdue: flagOf(row['overdue']),
      })),
    },
  };
}
export type PoOwnerBrief = Read<typeof readOwnerBrief>;
