import { recordOf, trimmedOf } from '@/core/feature/parse';
import { stripIsolates } from '@/core/format/bidi';
import { DAY_MS } from '@/core/format/days';

import type { AlertKind } from '../data/alertKinds';
import type { TaskPrefill } from '../task-sheets/newTask';
import type { AssigneeHint } from '../task-sheets/people';
import type { FoundersAlert } from './alert';
import type { FoundersToday } from './today';

/** Missing impacts come last, missing dates first. */
const ORDER: readonly ((alert: FoundersAlert) => number | string)[] = [
  ({ returned }) => (returned ? 0 : 1),
  ({ severity }) => severity,
  ({ impact_iqd: impact }) => (impact === null ? Infinity : -impact),
  ({ first_seen_at: seen }) => seen ?? '',
];

function compare(a: FoundersAlert, b: FoundersAlert): number {
  for (const keyOf of ORDER) {
    const [first, second] = [keyOf(a), keyOf(b)];
    if (first !== second) return first < second ? -1 : 1;
  }
  return 0;
}

/** What came back, then the most urgent, then what costs most, then the oldest. */
export const orderAlerts = (alerts: readonly FoundersAlert[]): FoundersAlert[] => alerts.toSorted(compare);

export type BoardAlertItem =
  | { readonly type: 'alert'; readonly alert: FoundersAlert }
  | { readonly type: 'group'; readonly kind: AlertKind; readonly alerts: readonly FoundersAlert[] };

/** One entry a kind, where its worst alert would stand. */
export const groupAlerts = (alerts: readonly FoundersAlert[]): BoardAlertItem[] =>
  [...new Set(alerts.map(({ kind }) => kind))].map((kind) => {
    const own = alerts.filter((alert) => alert.kind === kind);
    const [alert, other] = own;
    return alert && !other ? { type: 'alert', alert } : { type: 'group', kind, alerts: own };
  });

/** Whose work each kind is; the others are nobody's in particular. */
export const ASSIGN_HINT: Readonly<Partial<Record<AlertKind, AssigneeHint>>> = {
  stock_runout: 'supply',
  expiry_sellby: 'supply',
  debt_overdue: 'collector',
  visit_flags: 'manager',
};

/** The manager of the representative whose visits were flagged. */
function alertManagerId({ kind, facts }: FoundersAlert): string | null {
  if (kind !== 'visit_flags') return null;
  return trimmedOf(facts['manager_employee_id'] ?? recordOf(facts['rep'])['manager_employee_id']);
}

/** A task for whoever the alert concerns. */
export function assignPrefill(alert: FoundersAlert, title: string): TaskPrefill {
  const [manager, hint] = [alertManagerId(alert), ASSIGN_HINT[alert.kind]];
  return {
    title: stripIsolates(title),
    sourceAlertId: alert.id,
    due: 'tomorrow',
    ...(manager ? { assigneeEmployeeId: manager } : hint && { assigneeHint: hint }),
  };
}

/** By the server's count, else by what the board shows; only the server knows what was solved. */
export function sinceYesterday(
  alerts: readonly FoundersAlert[],
  server: FoundersToday['since_yesterday'],
  now: number,
): { readonly new: number; readonly resolved: number | null } {
  const isNew = ({ returned, first_seen_at: seen }: FoundersAlert) =>
    returned || Date.parse(seen ?? '') >= now - DAY_MS;
  return { new: server?.new ?? alerts.filter(isNew).length, resolved: server?.resolved ?? null };
}
