import type { JsonRecord } from '@/core/feature/parse';

import type { LocalVisit } from '../localVisits';

/** The body of POST /field/visits. The server lays it over the visit of the same `client_uuid`. */
export type VisitBundle = JsonRecord;

type Field = keyof LocalVisit;

const START: readonly Field[] = [
  'client_uuid',
  'client_id',
  'shift_id',
  'shift_client_uuid',
  'started_at',
  'start_lat',
  'start_lng',
  'start_gps_accuracy_m',
  'start_distance_m',
  'start_in_geofence',
];
const END: readonly Field[] = [
  'ended_at',
  'end_lat',
  'end_lng',
  'end_gps_accuracy_m',
  'end_distance_m',
  'end_in_geofence',
  'products_discussed',
  'samples_given',
  'doctor_reaction',
  'notes',
  'next_visit_at',
];

/** False and 0 are known. */
const known = (visit: LocalVisit, fields: readonly Field[]): JsonRecord =>
  Object.fromEntries(fields.flatMap((field) => ((visit[field] ?? null) === null ? [] : [[field, visit[field]]])));

export const buildStartBundle = (visit: LocalVisit): VisitBundle => ({
  ...known(visit, START),
  metadata: { ...visit.metadata, source: 'tarvo-app-offline' },
});

export const buildEndBundle = (visit: LocalVisit): VisitBundle => ({
  ...buildStartBundle(visit),
  ...known(visit, END),
  status: 'completed',
});
