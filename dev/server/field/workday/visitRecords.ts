import { recordOf } from '../../../../src/core/feature/parse';
import { type Json, type State, perState } from '../../area';
import type { Fix, Visit } from '../../company/records';
import { visitById } from '../../company/visits';
import { refuse } from '../../http/refuse';
import type { Person } from '../../people';

/** The ids of visits, by "<employee>/<the phone's UUID>". */
export const visitIdsOf = perState(() => new Map<string, string>());

export const CALL_FIELDS = ['products_discussed', 'samples_given', 'doctor_reaction', 'notes', 'next_visit_at'];

/** Those of them that were sent. */
export const callFieldsOf = (sent: Json): Partial<Visit> =>
  Object.fromEntries(Object.entries(sent).filter(([name]) => CALL_FIELDS.includes(name)));

/** Also inside each key: a recording's transcript must not erase when it was recorded. */
export function mergedMetadata(known: Json, patch: unknown): Json {
  const entries = Object.entries(recordOf(patch)).map(([key, value]) => [
    key,
    recordOf(value) === value ? Object.assign({}, recordOf(known[key]), value) : value,
  ]);
  return { ...known, ...(Object.fromEntries(entries) as Json) };
}

/** From the five flat fields that begin with `prefix`. */
export function fixOf(sent: Json, prefix: string): Fix | null {
  const numberOf = (name: string) => (typeof sent[prefix + name] === 'number' ? (sent[prefix + name] as number) : null);
  const [lat, lng, inside] = [numberOf('lat'), numberOf('lng'), sent[`${prefix}in_geofence`]];
  if (lat === null || lng === null) return null;
  const measures = { accuracy_m: numberOf('gps_accuracy_m'), distance_m: numberOf('distance_m') };
  return { lat, lng, ...measures, in_geofence: typeof inside === 'boolean' ? inside : null };
}

export const flatFix = (fix: Fix | null, prefix: string): Json => ({
  [`${prefix}lat`]: fix?.lat ?? null,
  [`${prefix}lng`]: fix?.lng ?? null,
  [`${prefix}gps_accuracy_m`]: fix?.accuracy_m ?? null,
  [`${prefix}distance_m`]: fix?.distance_m ?? null,
  [`${prefix}in_geofence`]: fix?.in_geofence ?? null,
});

export function ownVisit(state: State, person: Person, id: unknown): Visit {
  const visit = visitById(state, String(id));
  return visit?.rep_id === person.id ? visit : refuse(404, 'not_found');
}
