/*
 * Keeps the requests to change a client and tells people about them. fileRequest fills in a
 * pending record, stores it in the map of requestsOf and then notifies the requester's manager.
 * The map starts with three samples and keeps the order of filing, which readers can use to list
 * by age. proofOf turns an uploaded photo into the proof that goes with a pin.
 */
import { randomUUID } from 'node:crypto';

import { type Json, type State, perState } from '../../area';
import { nowOf, startOf } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import type { Point } from '../../company/places';
import type { Client } from '../../company/records';
import { filesOf } from '../../core/files';
import { notify } from '../../inbox/notify';
import { type Person, idOf } from '../../people';
import { invalid, knownClient, pinOf } from './listing';

/** A photo at the client's place. The samples have no file. */
export interface Proof extends Point {
  readonly file_id: string | null;
  /**
   * This and taken_at are passed on as the photo record has them, or null when absent, hence
   * unknown.
   */
  readonly accuracy_m: unknown;
  readonly taken_at: unknown;
  readonly mocked: boolean;
}

/**
 * Records are not changed in place. A new status means a new object stored under the same id.
 */
export interface ChangeRequest {
  readonly id: string;
  readonly kind: 'client_edit' | 'profile' | 'vendaro_link';
  /**
   * Only a pending request can be decided. A request becomes superseded when another move of the
   * same client is approved.
   */
  readonly status: 'pending' | 'approved' | 'rejected' | 'superseded';
  readonly client_id: string;
  readonly requester_id: string;
  readonly changes: Json;
  /**
   * The values at filing. For a pending client_edit they are worked out again on reading, so the
   * stored ones may be out of date.
   */
  readonly old: Json;
  readonly note: string | null;
  readonly proof: Proof | null;
  readonly created_at: string;
  /**
   * Also set on a superseded request, whose decided_by and decision_reason stay null.
   */
  readonly decided_at: string | null;
  readonly decision_reason: string | null;
  readonly decided_by: string | null;
}

type Wanted = Pick<ChangeRequest, 'kind' | 'changes' | 'old'> & Partial<Pick<ChangeRequest, 'note' | 'proof'>>;

/**
 * The wanted part is spread last so that a given note or proof replaces the null above it.
 */
const pending = (client_id: string, requester_id: string, created_at: string, wanted: Wanted): ChangeRequest => ({
  id: randomUUID(),
  status: 'pending',
  client_id,
  requester_id,
  created_at,
  note: null,
  proof: null,
  decided_at: null,
  decision_reason: null,
  decided_by: null,
  ...wanted,
});

/** What the client has now where the changes want something else. */
export const oldValues = (client: Client, { location, ...fields }: Json): Json => ({
  ...Object.fromEntries(Object.entries(client).filter(([field]) => Object.hasOwn(fields, field))),
  ...(location ? pinOf(client) : null),
});

/** By id. Two pins are proposed for one doctor, one of them from a faked position, and a pharmacy has a new phone. */
export const requestsOf = perState((state) => {
  function sample(no: number, who: number, hoursAgo: number, changes: Json, note: string, mocked = false) {
    const client = knownClient(state, clientIdOf(no));
    // Counted back from the start of the state, so the samples keep their age relative to it: 26
    // hours are 93,600,000 ms.
    const at = new Date(startOf(state) - hoursAgo * 3_600_000).toISOString();
    const pin = pinOf(changes['location'] ?? {});
    // Without a pin there is no proof, as for the new phone number.
    const proof = pin && { ...pin, file_id: null, accuracy_m: mocked ? 5 : 12, taken_at: at, mocked };
    const wanted = { kind: 'client_edit', changes, old: oldValues(client, changes), note, proof } as const;
    // The fixed id replaces the random one, giving cc-1003-27 for example, so that a sample can be
    // addressed by a known name. One person can therefore have only one sample per client.
    return { ...pending(client.id, idOf(who), at, wanted), id: `cc-${who}-${no}` };
  }
  // Oldest first, as if they had been filed in this order.
  const samples = [
    sample(27, 1003, 26, { location: { lat: 33.3181, lng: 44.3427 } }, 'العيادة بالبناية الثانية'),
    sample(27, 1061, 22, { location: { lat: 33.3209, lng: 44.3388 } }, 'انتقل لمجمع جديد', true),
    sample(22, 1003, 20, { phone: '+9647801000922' }, 'غيّروا رقم الصيدلية'),
  ];
  return new Map<string, ChangeRequest>(samples.map((request) => [request.id, request]));
});

/**
 * Somebody without a manager files a request without any notice going out.
 */
export function tellManager(state: State, { manager }: Person, entity: string): void {
  const text = { ar: 'طلب على زبون ينتظر قرارك', en: 'A request about a client waits for you' };
  if (manager)
    notify(state, manager, { kind: 'field.client_change', category: 'field', entity_ref: entity, params: { text } });
}

/**
 * Points to the client and not to the request, unlike the notice to the manager.
 */
export const tellDecided = (state: State, employee: string, client: string): void =>
  notify(state, employee, {
    kind: 'field.client_change_decided',
    category: 'field',
    entity_ref: `client:${client}`,
    params: { text: { ar: 'وصل القرار على طلبك عن الزبون', en: 'Your request about the client was decided' } },
  });

/**
 * Does not check what is wanted, so the caller has to do that before. The request is stored first,
 * since the notice refers to its id.
 */
export function fileRequest(state: State, person: Person, client: Client, wanted: Wanted): ChangeRequest {
  const request = pending(client.id, person.id, nowOf(state), wanted);
  requestsOf(state).set(request.id, request);
  tellManager(state, person, `client_change:${request.id}`);
  return request;
}

/** It needs a finished upload of the caller's. */
export function proofOf(state: State, person: Person, pin: Point, photo: Json, field: string): Proof {
  const file = filesOf(state).get(String(photo['file_id']));
  // An unknown file, an unfinished one and somebody else's get the same answer, which names the
  // field of the request. The code after it relies on invalid throwing.
  if (!file?.complete || file.owner !== person.id) return invalid(field);
  const { accuracy_m = null, taken_at = null, mocked } = photo;
  // Only a real true counts as mocked. A missing value or a text gives false.
  return { ...pin, file_id: file.id, accuracy_m, taken_at, mocked: mocked === true };
}
