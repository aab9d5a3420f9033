import { numberOf, oneOf, recordOrNull, trimmedOf } from '@/core/feature/parse';

import { ALERT_KINDS, type AlertKind } from '../data/alertKinds';
import { ymd } from '../data/readers';

export const ASSIGNEE_KINDS = ['person', 'brand_team', 'all_brands', 'office'] as const;
export type AssigneeKind = (typeof ASSIGNEE_KINDS)[number];

/** Who has to do it. */
export interface TaskAssignee {
  readonly kind: AssigneeKind;
  readonly employee_id: string | null;
  readonly name: string | null;
  readonly name_ar: string | null;
  readonly brand_id: string | null;
  readonly brand_name: string | null;
}

export interface FoundersTask {
  readonly id: string;
  readonly title: string;
  readonly note: string | null;
  /** The alert that it was made from. */
  readonly source_alert_id: string | null;
  readonly source_kind: AlertKind | null;
  readonly assignee: TaskAssignee;
  readonly due_date: string;
  readonly status: 'open' | 'done';
  readonly late_days: number | null;
  readonly push_reminder: boolean;
  readonly owner_summary: boolean;
  readonly created_by_name: string | null;
}

function parseAssignee(value: unknown): TaskAssignee | null {
  const assignee = recordOrNull(value);
  const kind = oneOf(assignee?.['kind'], ASSIGNEE_KINDS);
  if (!assignee || !kind) return null;
  return {
    kind,
    employee_id: trimmedOf(assignee['employee_id']),
    name: trimmedOf(assignee['name']),
    name_ar: trimmedOf(assignee['name_ar']),
    brand_id: trimmedOf(assignee['brand_id']),
    brand_name: trimmedOf(assignee['brand_name']),
  };
}

export function parseTask(value: unknown): FoundersTask | null {
  const task = recordOrNull(value);
  const [id, title, due] = [trimmedOf(task?.['id']), trimmedOf(task?.['title']), ymd(task?.['due_date'])];
  const assignee = parseAssignee(task?.['assignee']);
  if (!task || !id || !title || !due || !assignee) return null;
  const late = numberOf(task['late_days']);
  return {
    id,
    title,
    note: trimmedOf(task['note']),
    source_alert_id: trimmedOf(task['source_alert_id']),
    source_kind: oneOf(task['source_kind'], ALERT_KINDS),
    assignee,
    due_date: due,
    status: task['status'] === 'done' ? 'done' : 'open',
    late_days: late !== null && late > 0 ? Math.round(late) : null,
    push_reminder: task['push_reminder'] === true,
    owner_summary: task['owner_summary'] === true,
    created_by_name: trimmedOf(task['created_by_name']),
  };
}
