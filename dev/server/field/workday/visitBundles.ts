import { randomUUID } from 'node:crypto';

import { recordOf } from '../../../../src/core/feature/parse';
import { type Json, type State, perState } from '../../area';
import { nowOf } from '../../company/calendar';
import { assignmentsOf, clientOf } from '../../company/clients';
import type { Client, Visit } from '../../company/records';
import { putVisit, visitById } from '../../company/visits';
import { filesOf } from '../../core/files';
import { objectsOf } from '../../hosted/storage';
import { refuse, refuseFields } from '../../http/refuse';
import { baghdadDay } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { dayIdsOf } from './days';
import { instantOf } from './instantOf';
import { callFieldsOf, fixOf, mergedMetadata, visitIdsOf } from './visitRecords';
import { photosOf } from './visitTables';

/** Also of visits that never came: their start may still be on its way. */
const cancelledOf = perState(() => new Set<string>());

const keyOf = (rep: string, { client_uuid: uuid }: Json): string =>
  typeof uuid === 'string' && uuid ? `${rep}/${uuid}` : refuseFields([{ field: 'client_uuid', code: 'required' }]);

function knownVisit(state: State, key: string): Visit | undefined {
  const id = visitIdsOf(state).get(key);
  return id === undefined ? undefined : visitById(state, id);
}

/** A visit to a client off the list puts the client before the manager. */
function standingOf(state: State, rep: string, client: Client): Visit['outside_list'] {
  const held = [...assignmentsOf(state).values()].filter(
    ({ employee_id, client_id }) => employee_id === rep && clientOf(state, client_id)?.id === client.id,
  );
  if (held.some(({ status }) => status === 'active')) return null;
  if (held.length === 0) {
    const id = randomUUID();
    const wish = { id, client_id: client.id, employee_id: rep, created_at: nowOf(state) };
    assignmentsOf(state).set(id, { ...wish, status: 'waiting', group: 'main' });
  }
  return 'pending';
}

function newVisit(state: State, rep: string, bundle: Json): Visit {
  const client = clientOf(state, String(bundle['client_id'])) ?? refuse(404, 'not_found');
  const startedAt = instantOf(bundle['started_at'], 'started_at');
  return {
    id: randomUUID(),
    client_id: client.id,
    rep_id: rep,
    shift_id: null,
    source: 'app',
    business_day: baghdadDay(Date.parse(startedAt)),
    started_at: startedAt,
    ended_at: null,
    status: 'in-progress',
    closed_by_system: false,
    start: null,
    end: null,
    not_counted_rule: null,
    outside_list: standingOf(state, rep, client),
    products_discussed: [],
    samples_given: {},
    doctor_reaction: null,
    notes: null,
    next_visit_at: null,
    metadata: {},
  };
}

/** Each with its finished file. */
function photosIn(state: State, rep: string, { photos }: Json) {
  return (Array.isArray(photos) ? photos : []).map(recordOf).map((photo) => {
    const file = filesOf(state).get(String(photo['file_id']));
    if (!file?.complete || !file.bytes || file.owner !== rep)
      return refuseFields([{ field: 'photos', code: 'invalid' }]);
    return { photo, object: { bytes: file.bytes, mime: file.mime } };
  });
}

const cancelled = (visit: Visit): Visit => ({
  ...visit,
  status: 'cancelled',
  ended_at: visit.ended_at ?? visit.started_at,
});

/** Bundles come in any order and more than once: what one leaves out stays, and nothing opens a visit again. */
export function takeBundle(state: State, rep: string, bundle: Json): Visit {
  const key = keyOf(rep, bundle);
  const photos = photosIn(state, rep, bundle);
  const endedAt = bundle['ended_at'] ? instantOf(bundle['ended_at'], 'ended_at') : null;
  const known = knownVisit(state, key) ?? newVisit(state, rep, bundle);
  const shiftId = dayIdsOf(state).get(`${rep}/${String(bundle['shift_client_uuid'])}`) ?? bundle['shift_id'];
  const visit: Visit = {
    ...known,
    ...callFieldsOf(bundle),
    ...(endedAt && { ended_at: endedAt, status: 'completed' }),
    shift_id: known.shift_id ?? (typeof shiftId === 'string' ? shiftId : null),
    start: fixOf(bundle, 'start_') ?? known.start,
    end: fixOf(bundle, 'end_') ?? known.end,
    metadata: mergedMetadata(known.metadata, bundle['metadata']),
  };
  visitIdsOf(state).set(key, visit.id);
  putVisit(state, cancelledOf(state).has(key) ? cancelled(visit) : visit);

  for (const { photo, object } of photos) {
    const { client_uuid: uuid, file_id: _, ...facts } = photo;
    const path = `${rep}/${visit.id}/${String(uuid)}.jpg`;
    if (objectsOf(state).has(`visit-photos/${path}`)) continue;
    objectsOf(state).set(`visit-photos/${path}`, object);
    const id = randomUUID();
    photosOf(state).set(id, { ...facts, id, visit_id: visit.id, storage_path: path });
  }
  return visit;
}

export const bundleRoutes = [
  fieldRoute('POST', '/field/visits', ({ state, body, caller }) => ({
    body: { id: takeBundle(state, caller.person.id, body).id },
  })),
  fieldRoute('POST', '/field/visits/cancel', ({ state, body, caller }) => {
    const key = keyOf(caller.person.id, body);
    const visit = knownVisit(state, key);
    if (visit?.status === 'completed') return { body: {} };
    cancelledOf(state).add(key);
    if (visit) putVisit(state, cancelled(visit));
    return { body: {} };
  }),
];
