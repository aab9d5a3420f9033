import { z } from 'zod';

import { flag, id, number, text, words } from '@/core/feature/members';
import { listOf, recordOf } from '@/core/feature/parse';
import { parseWith } from '@/core/feature/schema';
import { withQuery } from '@/core/net/paths';

import { lastVisit } from './pharmacyRecords';

/** A pharmacy's pin. */
const PointSchema = z.object({
  pharmacy_id: id,
  name: words,
  lat: z.number(),
  lng: z.number(),
  /** "quiet", "direct" or another word. */
  status: text,
  quiet: flag,
  pieces_6m: number,
  last_visit: lastVisit,
});
export type PharmacyPoint = z.output<typeof PointSchema>;

export function parsePharmacyPoints(body: unknown): readonly PharmacyPoint[] | null {
  const { points } = recordOf(body);
  return Array.isArray(points) ? listOf(points, (point) => parseWith(PointSchema, point)) : null;
}

export const pointsPath = (self: string | null): string => withQuery('/field/pharmacies/points', { employee_id: self });
