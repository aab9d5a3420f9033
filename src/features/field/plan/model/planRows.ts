import { oneOf } from '@/core/feature/parse';

import type { PlannedVisit } from '../data/ownPlan';
import type { PlanSuggestion } from '../data/suggestions';

export const STATUS_TAGS = {
  planned: ['blue', 'plan.statusPlanned'],
  done: ['green', 'plan.statusDone'],
  missed: ['red', 'plan.statusMissed'],
  moved: ['gray', 'plan.statusMoved'],
} as const;

export const REASON_TAGS = {
  overdue: ['red', 'plan.reasonOverdue'],
  next_visit: ['blue', 'plan.reasonNextVisit'],
  due: ['amber', 'plan.reasonDue'],
  new: ['green', 'plan.reasonNew'],
} as const;

/** "Missed" is shown, and never written. */
export function displayStatus(
  { status, planned_date: day }: Pick<PlannedVisit, 'status' | 'planned_date'>,
  today: string,
): keyof typeof STATUS_TAGS {
  const known = oneOf(status, ['done', 'missed', 'moved']);
  return known ?? (day < today ? 'missed' : 'planned');
}

export const suggestionKey = ({ client_id, suggested_date }: PlanSuggestion): string =>
  `${client_id}|${suggested_date}`;

export function unplanned(suggestions: readonly PlanSuggestion[], rows: readonly PlannedVisit[]): PlanSuggestion[] {
  const taken = new Set(rows.map(({ client_id, planned_date }) => `${client_id}|${planned_date}`));
  return suggestions.filter((each) => !taken.has(suggestionKey(each)));
}
