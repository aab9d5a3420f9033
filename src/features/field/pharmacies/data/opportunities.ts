import { z } from 'zod';

import { appendNew } from '@/core/feature/appendNew';
import { id, number, text, trimmed, words } from '@/core/feature/members';
import { isRecord, listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { lenient, lenientList, MoneySchema, parseWith } from '@/core/feature/schema';

import { parsePeople, type People } from '../../reading/tiers';
import { brandList } from './pharmacyDetail';

const OpportunitySchema = z.object({
  /** "area": a pharmacy nearby that no representative serves yet. */
  kind: text,
  pharmacy_id: id,
  employee_id: text,
  name: words,
  region: trimmed,
  brands_elsewhere: brandList,
  pieces_elsewhere: number,
  est_monthly_value: lenient(MoneySchema),
  served_by: lenientList(z.object({ employee_id: id, name: words })),
  team_leader_id: text,
  supervisor_id: text,
  last_order_at: text,
  shared_reps: number,
  phone: trimmed,
  whatsapp: trimmed,
});
export type Opportunity = z.output<typeof OpportunitySchema>;

export interface OpportunitiesAnswer {
  readonly rows: readonly Opportunity[];
  readonly people: People;
  readonly summary: { readonly total: number | null } | null;
  readonly next_cursor: string | null;
}

export function parseOpportunities(body: unknown): OpportunitiesAnswer | null {
  const { rows, people, summary, next_cursor } = recordOf(body);
  if (!Array.isArray(rows)) return null;
  return {
    rows: listOf(rows, (row) => parseWith(OpportunitySchema, row)),
    people: parsePeople(people),
    summary: isRecord(summary) ? { total: numberOf(summary['total']) } : null,
    next_cursor: textOf(next_cursor) || null,
  };
}

export const opportunityKey = ({ kind, pharmacy_id, employee_id }: Opportunity): string =>
  [kind, pharmacy_id, employee_id].join(':');

export const appendOpportunities = (answer: OpportunitiesAnswer, page: OpportunitiesAnswer): OpportunitiesAnswer => ({
  rows: appendNew(answer.rows, page.rows, opportunityKey),
  people: new Map([...answer.people, ...page.people]),
  summary: page.summary ?? answer.summary,
  next_cursor: page.next_cursor,
});
