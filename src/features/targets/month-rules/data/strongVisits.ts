/*
 * Asks for one employee's doubtful visits of a month and turns the raw reply into typed data.
 * parseStrongVisits settles the month first, then runs the entries through visitOf, whose null
 * drops an entry without an id or a day.
 */
import { dayOf, isRecord, listOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import { withQuery } from '@/core/net/paths';

/** Of the app API. */
export const strongVisitsPath = (employeeId: string, month: string): string =>
  withQuery('/kpi/month-rules/strong-visits', { employee_id: employeeId, month });

interface StrongVisit {
  readonly visit_id: string;
  readonly business_day: string;
  readonly client_name: string | null;
  readonly rule_codes: readonly string[];
}

/** A person's visits of one month that the rules find gravely doubtful. */
export interface StrongVisits {
  readonly month: string;
  readonly visits: readonly StrongVisit[];
}

function visitOf(value: unknown): StrongVisit | null {
  const visit = recordOf(value);
  const [id, day] = [textOf(visit['visit_id']), dayOf(visit['business_day'])];
  return id && day
    ? {
        visit_id: id,
        business_day: day,
        client_name: trimmedOf(visit['client_name']),
        rule_codes: listOf(visit['rule_codes'], textOf),
      }
    : null;
}

export function parseStrongVisits(body: unknown): StrongVisits | null {
  const { month, visits } = recordOf(body);
  // Cut to seven characters, so '2026-05-01' and '2026-05' both give '2026-05'. Without a month
  // text the whole reply counts as unreadable and the result is null.
  const period = textOf(month)?.slice(0, 7);
  return isRecord(body) && period ? { month: period, visits: listOf(visits, visitOf) } : null;
}
