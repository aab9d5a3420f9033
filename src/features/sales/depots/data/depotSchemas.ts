/*
 * Parses the two depot answers: the list with its totals, and one depot with its pharmacies. Rows,
 * totals and detail spread the same piece counts, so the view models can treat them alike. The
 * detail first passes through depotDetailIn, which brings flat and nested answers to one shape
 * before the schema checks them.
 */
import { z } from 'zod';

import { id, number, record, text, words } from '@/core/feature/members';
import { isRecord } from '@/core/feature/parse';
import { lenientList } from '@/core/feature/schema';

const delivery = { delivered_pieces: number, cancelled_pieces: number };
const rated = { ...delivery, ordered_pieces: number, cancel_rate_pct: number };

export const DepotRowSchema = z.object({ key: id, name: words, ...rated });
export type DepotRow = z.output<typeof DepotRowSchema>;

export const DepotsListSchema = z.object({
  rows: lenientList(DepotRowSchema),
  totals: record({ depots: number, ...rated }),
  total: number,
});

/** The answer is flat or nested. In a flat one `pharmacies` is the list, in a nested depot it is their number. */
export function depotDetailIn(body: unknown): unknown {
  if (!isRecord(body)) return body;
  const { pharmacies, pharmacies_total, scope, from, to, ...depot } = body;
  // A nested answer without pharmacies_total takes the number held in its depot.
  if (isRecord(body['depot'])) return { ...body, pharmacies_total: pharmacies_total ?? body['depot']['pharmacies'] };
  // Without a string key this is no flat depot, and the schema judges the body as it came.
  if (typeof body['key'] !== 'string') return body;
  // Fields not taken out by name above land in the depot.
  return { depot: { ...depot, pharmacies: pharmacies_total }, pharmacies, pharmacies_total, scope, from, to };
}

export const DepotDetailSchema = z.preprocess(
  depotDetailIn,
  z.object({
    depot: record({ key: text, name: words, pharmacies: number, ...rated }),
    pharmacies: lenientList(
      z.object({
        pharmacy_id: text,
        pharmacy_key: text,
        name: words,
        region: words,
        via: record({ employee_id: text, name: words }),
        ...delivery,
      }),
    ),
    pharmacies_total: number,
    scope: text,
    from: text,
    to: text,
  }),
);
