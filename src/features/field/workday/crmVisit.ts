import { type JsonRecord, listOf, numberOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

import { signedInId } from '../base/fieldUser';
import type { LocalVisitRow } from './localVisits';

/** What the names of recordings begin with in a visit's metadata. */
export const VOICE_NOTE = 'voice_note_';

export type VisitPhase = 'start' | 'end';

/** Where a visit began or ended, and how far from the client. Metres throughout. */
export type PhasePlace<Phase extends VisitPhase> = Readonly<
  Record<`${Phase}_${'lat' | 'lng' | 'gps_accuracy_m' | 'distance_m'}`, number | null> &
    Record<`${Phase}_in_geofence`, boolean | null>
>;

/** What a visit keeps of its client. */
export interface VisitClient {
  readonly id: string;
  readonly name: string | null;
  readonly arabic_name: string | null;
  readonly client_type: string | null;
  readonly lat: number | null;
  readonly lng: number | null;
  readonly geofence_radius_m: number | null;
}

/** What the representative fills in. */
export interface CallFields {
  readonly products_discussed: readonly string[];
  /** Pieces by product. */
  readonly samples_given: Readonly<Record<string, number>>;
  /** From 1 to 5. */
  readonly doctor_reaction: number | null;
  readonly notes: string | null;
  readonly next_visit_at: string | null;
  /** Marks and facts. A change is merged into it, key by key. */
  readonly metadata: JsonRecord;
}

export interface VisitFacts extends CallFields, PhasePlace<'start'>, PhasePlace<'end'> {
  readonly client_id: string;
  readonly client: VisitClient | null;
  readonly shift_id: string | null;
  readonly started_at: string;
  readonly ended_at: string | null;
  /** "in-progress", "completed" or "cancelled". */
  readonly status: string;
}

/** A visit as every screen reads it, from the server or from the phone. */
export interface CrmVisit extends VisitFacts {
  /** The phone's until the server has answered. */
  readonly id: string;
  readonly rep_id: string;
  /** These three are the server's. Where it names an employee, that one may correct the end. */
  readonly employee_id?: string | null;
  readonly rep_name?: string | null;
  readonly client_uuid_offline?: string | null;
  readonly pending_sync?: boolean;
}

export const VISIT_WITH_CLIENT =
  '*,client:crm_clients(id,name,arabic_name,client_type,lat,lng,geofence_radius_m),rep:users(full_name,username)';

export function visitClientOf(value: unknown): VisitClient | null {
  const { id, name, arabic_name, client_type, lat, lng, geofence_radius_m } = recordOf(value);
  if (typeof id !== 'string') return null;
  return {
    id,
    name: textOf(name),
    arabic_name: textOf(arabic_name),
    client_type: textOf(client_type),
    lat: numberOf(lat),
    lng: numberOf(lng),
    geofence_radius_m: numberOf(geofence_radius_m),
  };
}

function placeOf<Phase extends VisitPhase>(row: JsonRecord, phase: Phase): PhasePlace<Phase> {
  const numbers = ['lat', 'lng', 'gps_accuracy_m', 'distance_m'].map((name) => `${phase}_${name}`);
  const inside = row[`${phase}_in_geofence`];
  return {
    ...Object.fromEntries(numbers.map((key) => [key, numberOf(row[key])])),
    [`${phase}_in_geofence`]: typeof inside === 'boolean' ? inside : null,
  } as PhasePlace<Phase>;
}

function toVisit(row: JsonRecord, id: string): CrmVisit {
  const samples = Object.entries(recordOf(row['samples_given']));
  const endedAt = textOf(row['ended_at']);
  return {
    id,
    client_id: textOf(row['client_id']) ?? '',
    client: visitClientOf(row['client']),
    rep_id: textOf(row['rep_id']) ?? '',
    shift_id: textOf(row['shift_id']),
    started_at: textOf(row['started_at']) ?? '',
    ended_at: endedAt,
    status: textOf(row['status']) ?? (endedAt ? 'completed' : 'in-progress'),
    ...placeOf(row, 'start'),
    ...placeOf(row, 'end'),
    products_discussed: listOf(row['products_discussed'], textOf),
    samples_given: Object.fromEntries(
      samples.filter((entry): entry is [string, number] => numberOf(entry[1]) !== null),
    ),
    doctor_reaction: numberOf(row['doctor_reaction']),
    notes: textOf(row['notes']),
    next_visit_at: textOf(row['next_visit_at']),
    metadata: recordOf(row['metadata']),
  };
}

export function parseCrmVisit(value: unknown): CrmVisit | null {
  const row = recordOf(value);
  const id = textOf(row['id']);
  if (!id) return null;
  const { full_name: name, username } = recordOf(row['rep']);
  const rep = textOf(name) || textOf(username);
  const [employee, uuid] = [textOf(row['employee_id']), textOf(row['client_uuid_offline'])];
  return { ...toVisit(row, id), employee_id: employee, rep_name: rep, client_uuid_offline: uuid };
}

/** By somebody who ended it. One that the server has closed by itself says nothing. */
export const isWritten = (visit: CallFields): boolean =>
  Boolean(visit.notes) || visit.doctor_reaction !== null || visit.products_discussed.length > 0;

/** What was spoken into a visit whose page could not wait for the words. */
export const spokenNotes = ({ metadata }: Pick<CrmVisit, 'metadata'>): string[] =>
  Object.entries(metadata).flatMap(([key, note]) => {
    const { summary, raw_transcript: raw } = recordOf(key.startsWith(VOICE_NOTE) ? note : null);
    return trimmedOf(summary) ?? trimmedOf(raw) ?? [];
  });

export const localVisitToDetail = ({ id, server_id, sync_status, data }: LocalVisitRow): CrmVisit => ({
  ...toVisit({ ...data, rep_id: signedInId() }, server_id ?? id),
  pending_sync: sync_status !== 'synced',
});
