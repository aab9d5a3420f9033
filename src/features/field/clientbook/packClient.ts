import { isRecord, type JsonRecord, membersOf, numberOf, oneOf, recordsOf, textOf } from '@/core/feature/parse';
import { metresBetween, type Point } from '@/core/format/metresBetween';

import { pointOf } from '../base/distance';

/** "waiting": on the employee's list once a manager agrees. */
type ListStatus = 'mine' | 'waiting' | 'not_mine';

const TEXTS = [
  'arabic_name',
  'kind',
  'speciality',
  'speciality_code',
  'class',
  'phone',
  'address',
  'area',
  'area_ar',
  'area_en',
  'province_code',
  'district_ar',
  'district_en',
  'location_status',
  'last_visit_at',
] as const;
const NUMBERS = ['lat', 'lng', 'area_id', 'geofence_radius_m'] as const;

/** A client as the phone keeps one. */
export interface PackClient
  extends
    Readonly<Record<(typeof TEXTS)[number], string | null>>,
    Readonly<Record<(typeof NUMBERS)[number], number | null>> {
  readonly id: string;
  readonly name: string;
  readonly client_type: string;
  readonly list_status: ListStatus;
  readonly clinics: readonly Point[] | null;
  readonly first_visit: boolean;
  readonly attrs: JsonRecord | null;
  /** Of a client that was made on the phone: the outbox row that creates it. */
  readonly pending_op_id?: string;
}

/** What is not given is unknown, and the client somebody else's. */
export function toPackClient(record: Partial<PackClient> & { readonly id: string }): PackClient {
  const facts = record as JsonRecord;
  const clinics = recordsOf(record.clinics, (place) => pointOf(membersOf(place, numberOf, ['lat', 'lng'])));
  return {
    ...membersOf(facts, textOf, TEXTS),
    ...membersOf(facts, numberOf, NUMBERS),
    id: record.id,
    name: textOf(record.name) ?? '',
    client_type: textOf(record.client_type) ?? textOf(record.kind) ?? 'unknown',
    list_status: oneOf(record.list_status, ['mine', 'waiting']) ?? 'not_mine',
    clinics: clinics.length > 0 ? clinics : null,
    first_visit: record.first_visit === true,
    attrs: isRecord(record.attrs) ? record.attrs : null,
    ...(record.pending_op_id ? { pending_op_id: record.pending_op_id } : null),
  };
}

export function parsePackClient(record: JsonRecord): PackClient | null {
  const id = textOf(record['id']);
  return id ? toPackClient({ ...record, id }) : null;
}

/** Whole metres to the nearest of the pin and the clinics. */
export function metresTo(client: PackClient, from: Point | null | undefined): number | null {
  const places = [pointOf(client) ?? [], client.clinics ?? []].flat();
  if (!from || places.length === 0) return null;
  return Math.round(Math.min(...places.map((place) => metresBetween(from, place))));
}
