import { z } from 'zod';

import { appendNew } from '@/core/feature/appendNew';
import { flag, id, number, record, text, trimmed, words, yesNo } from '@/core/feature/members';
import { isRecord, listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { parseWith } from '@/core/feature/schema';

import { parsePeople, type People } from '../../reading/tiers';

/** A pharmacy's order, through a representative or without one. */
export const order = record({
  at: text,
  sku_name: words,
  pieces: number,
  direct: flag,
  via: record({ employee_id: text, name: words }),
});
export type PharmacyOrder = NonNullable<z.output<typeof order>>;

export const lastVisit = record({ at: text, employee_id: text, name: words });
export type LastVisit = z.output<typeof lastVisit>;

/** What a pharmacy's row and its page both have. */
export const pharmacyFields = {
  employee_id: text,
  name: words,
  region: trimmed,
  city: trimmed,
  share_pct: number,
  days_since_order: number,
  /** In six months. */
  pieces: number,
  tag: text,
  colleague: record({ name: words }),
  last_order: order,
  last_visit: lastVisit,
  phone: trimmed,
  whatsapp: trimmed,
  location: record({ lat: z.number(), lng: z.number() }),
};

/** A pharmacy as one representative works it. */
const PharmacyRowSchema = z.object({
  ...pharmacyFields,
  pharmacy_id: id,
  rep_name: words,
  never_ordered: flag,
  /** Null while the answer does not say. */
  in_repzo_list: yesNo,
  direct_pieces_ytd: number,
  team_leader_id: text,
  supervisor_id: text,
});
export type PharmacyRow = z.output<typeof PharmacyRowSchema>;

export interface PharmacyListBody {
  /** False while the viewer has no account at the ordering channel. */
  readonly linked: boolean;
  /** The server has narrowed, sorted, counted and paged the rows; else that is left to the phone. */
  readonly server: boolean;
  readonly rows: readonly PharmacyRow[];
  readonly people: People;
  readonly summary: { readonly counts: PharmacyCounts; readonly tags: TagCounts | null } | null;
  readonly next_cursor: string | null;
}
export interface PharmacyCounts {
  readonly pharmacies: number | null;
  readonly quiet: number | null;
  readonly direct: number | null;
}
export type TagCounts = Readonly<Record<string, unknown>>;

function summaryOf(value: unknown): PharmacyListBody['summary'] {
  if (!isRecord(value)) return null;
  const { pharmacies, quiet, direct, tags } = value;
  const counts = { pharmacies: numberOf(pharmacies), quiet: numberOf(quiet), direct: numberOf(direct) };
  return { counts, tags: isRecord(tags) ? tags : null };
}

export function parsePharmacyList(body: unknown): PharmacyListBody | null {
  const { linked, mode, rows, people, summary, next_cursor } = recordOf(body);
  if (!Array.isArray(rows)) return null;
  return {
    linked: linked !== false,
    server: mode === 'server',
    rows: listOf(rows, (row) => parseWith(PharmacyRowSchema, row)),
    people: parsePeople(people),
    summary: summaryOf(summary),
    next_cursor: textOf(next_cursor) || null,
  };
}

/** One pharmacy may be worked by several. */
export const rowKey = ({ pharmacy_id, employee_id }: Pick<PharmacyRow, 'pharmacy_id' | 'employee_id'>): string =>
  `${pharmacy_id}:${employee_id ?? ''}`;

export const appendPage = (held: PharmacyListBody, page: PharmacyListBody): PharmacyListBody => ({
  ...held,
  rows: appendNew(held.rows, page.rows, rowKey),
  people: new Map([...held.people, ...page.people]),
  next_cursor: page.next_cursor,
});
