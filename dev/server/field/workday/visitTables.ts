import { recordOf } from '../../../../src/core/feature/parse';
import { type Area, type Json, type State, perState } from '../../area';
import { nowOf } from '../../company/calendar';
import { clientOf, clientsOf } from '../../company/clients';
import { productName } from '../../company/products';
import type { Client, Visit } from '../../company/records';
import { putVisit, visitById, visitsOf } from '../../company/visits';
import { type Row, tablesOf } from '../../hosted/tables';
import type { Person } from '../../people';
import { clientTypeOf } from '../clientType';
import { hasCrm, seesWorkOf } from '../fieldRoute';
import { instantOf } from './instantOf';
import { CALL_FIELDS, callFieldsOf, fixOf, flatFix, mergedMetadata, ownVisit, visitIdsOf } from './visitRecords';

/** The rows of "crm_visit_photos", by id. */
export const photosOf = perState(() => new Map<string, Row>());

const clientRow = (client: Client): Row => ({
  ...client,
  client_type: clientTypeOf(client),
  client_tag: client.class,
  geofence_radius_m: 100,
  location_verified: client.location_status === 'verified',
});

function visitRows(state: State): Row[] {
  const uuids = new Map([...visitIdsOf(state)].map(([key, id]) => [id, key.split('/')[1]]));
  const rowOf = ({ start, end, ...visit }: Visit): Row => ({
    ...visit,
    // the sample visits hold codes, and the app writes and shows names
    products_discussed: visit.products_discussed.map(productName),
    samples_given: Object.fromEntries(Object.entries(visit.samples_given).map(([sku, n]) => [productName(sku), n])),
    ...flatFix(start, 'start_'),
    ...flatFix(end, 'end_'),
    client_id: clientOf(state, visit.client_id)?.id ?? visit.client_id,
    client_uuid_offline: uuids.get(visit.id) ?? null,
  });
  return visitsOf(state).map(rowOf);
}

/** Views of the records that the app API reads and writes. */
export function addVisitTables(state: State): void {
  const repOf = (photo: Row) => visitById(state, String(photo['visit_id']))?.rep_id;
  tablesOf(state)
    .set('crm_clients', {
      get rows() {
        return [...clientsOf(state).values()].filter(({ merged_into }) => !merged_into).map(clientRow);
      },
      shows: (_, person) => hasCrm(person),
    })
    .set('users', {
      rows: [...state.people.values()].map(({ id, name, no }) => ({ id, full_name: name.ar, username: `T-${no}` })),
      shows: (row, person) => seesWorkOf(state, person, String(row['id'])),
    })
    .set('crm_visits', {
      get rows() {
        return visitRows(state);
      },
      shows: (row, person) => seesWorkOf(state, person, String(row['rep_id'])),
      // a visit comes and goes by the app API alone
      mayWrite: (row, person) => row['rep_id'] === person.id,
      writable: CALL_FIELDS,
      relations: {
        crm_clients: { from: 'client_id' },
        crm_visit_photos: { to: 'visit_id' },
        users: { from: 'rep_id' },
      },
      save(row, before, person) {
        const visit = ownVisit(state, person, row && before?.['id']);
        putVisit(state, { ...visit, ...callFieldsOf(row ?? {}) });
      },
    })
    .set('crm_visit_photos', {
      get rows() {
        return [...photosOf(state).values()];
      },
      shows: (photo, person) => seesWorkOf(state, person, repOf(photo) ?? person.id),
      mayWrite: (photo, person) => repOf(photo) === person.id,
      writable: [],
      defaults: () => ({ taken_at: nowOf(state), lat: null, lng: null }),
      save(row, before) {
        if (row) photosOf(state).set(String(row['id']), row);
        else photosOf(state).delete(String(before?.['id']));
      },
    });
}

/** Each changes one of the caller's own visits, and does no harm when it comes twice. */
const changing =
  (change: (visit: Visit, args: Json) => Partial<Visit>) => (args: Json, person: Person, state: State) => {
    const visit = ownVisit(state, person, args['p_visit_id']);
    putVisit(state, { ...visit, ...change(visit, args) });
  };

export const visitRpcs: Area['rpcs'] = {
  crm_merge_visit_metadata: changing(({ metadata }, { p_patch }) => ({ metadata: mergedMetadata(metadata, p_patch) })),
  crm_save_voice_notes: changing((visit, { p_notes, p_patch, p_next_visit_at }) => ({
    notes: typeof p_notes === 'string' ? p_notes : visit.notes,
    next_visit_at: typeof p_next_visit_at === 'string' ? p_next_visit_at : visit.next_visit_at,
    metadata: mergedMetadata(visit.metadata, p_patch),
  })),
  crm_end_visit_by_id: changing(({ status }, args) =>
    status === 'in-progress'
      ? {
          ...callFieldsOf(recordOf(args['p_fields'])),
          status: 'completed',
          ended_at: instantOf(args['p_ended_at'], 'p_ended_at'),
          end: fixOf(args, 'p_end_'),
        }
      : {},
  ),
};
