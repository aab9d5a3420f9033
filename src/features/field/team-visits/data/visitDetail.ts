/*
 * Builds the path of one visit and reads its answer. The common part is read by the list's own row
 * parser, and the details are laid over it.
 */
import { listOf, numberOf, oneOf, recordOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { pathOf, withQuery } from '@/core/net/paths';

import { parseVisitRow } from '../../reading/visitList';

/**
 * A null `employeeId` leaves the parameter out.
 */
export const visitDetailPath = (visitId: string, employeeId: string | null): string =>
  withQuery(pathOf('/field/visits', visitId), { employee_id: employeeId });

/**
 * Both coordinates or nothing. The test is for null, so a 0 is a valid coordinate.
 */
function placeOf(value: unknown) {
  const [lat, lng] = [numberOf(recordOf(value)['lat']), numberOf(recordOf(value)['lng'])];
  return lat === null || lng === null ? null : { lat, lng };
}

/**
 * Null when the row itself cannot be read. `in_geofence` is false only if the body says so
 * outright; a missing value counts as inside.
 */
export function parseVisitDetail(body: unknown) {
  const [row, visit] = [parseVisitRow(body), recordOf(body)];
  return (
    row && {
      ...row,
      employee_id: textOf(visit['employee_id']),
      rep_name: wordsOf(visit['rep_name']),
      source: oneOf(visit['source'], ['app', 'repzo']) ?? 'app',
      ended_at: textOf(visit['ended_at']),
      start: placeOf(visit['start']),
      client_place: placeOf(visit['client_place']),
      distance_m: numberOf(visit['distance_m']),
      in_geofence: visit['in_geofence'] !== false,
      notes: listOf(visit['notes'], (note) => trimmedOf(recordOf(note)['text'])),
      metadata: visit['metadata'],
      comments_n: numberOf(visit['comments_n']) ?? 0,
    }
  );
}

export type VisitDetail = NonNullable<ReturnType<typeof parseVisitDetail>>;
