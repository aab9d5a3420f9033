/*
 * Queues a client that a representative adds in the field and makes it usable on the phone
 * straight away. One database transaction writes both the outgoing row and the pending copy for
 * the local client book, and both carry the same lower-case id. The copy stores the row's own id
 * as pending_op_id, so the row has to be queued first. The shot's file is removed and the cached
 * lists are invalidated after the transaction.
 */
import { lookUp } from '@/core/feature/lookUp';
import { connectivity } from '@/core/net/connectivity';
import { getDb } from '@/core/storage/offlineDb';
import { files } from '@/platform/files/files';

import { DEFAULT_GEOFENCE_M } from '../../base/distance';
import { queueFieldRow } from '../../base/fieldQueue';
import { invalidate } from '../../base/invalidate';
import { persistClientSignPhoto } from '../../base/stagePhoto';
import { MY_LIST_KEY, NEARBY_KEY } from '../../clientbook/clientKeys';
import { addPendingClient } from '../../clientbook/fieldPack';
import { toPackClient } from '../../clientbook/packClient';
import type { SignShot } from '../../kit/signShot';
import { MATCHES_KEY } from './clientMatches';

export const NEW_CLIENT_KINDS = ['doctor', 'pharmacy', 'beauty_center', 'cosmetic', 'store'] as const;
export type NewClientKind = (typeof NEW_CLIENT_KINDS)[number];

/**
 * Several kinds share a type: beauty_center and clinic both give 'clinic', while cosmetic and
 * store have no entry and end as 'other'. The keys clinic and hospital are not offered for a new
 * client, but typeOfKind also reads the kinds of listed clients.
 */
const TYPES = {
  doctor: 'doctor',
  pharmacy: 'pharmacy',
  beauty_center: 'clinic',
  clinic: 'clinic',
  hospital: 'hospital',
} as const;
/** The phone's records may hold a type where they have no kind. */
export const typeOfKind = (kind: string | null) => lookUp(TYPES, kind) ?? 'other';

export interface NewClientInput {
  /** It becomes the client's id. */
  readonly client_uuid: string;
  readonly kind: NewClientKind;
  readonly name: string;
  readonly arabic_name: string;
  readonly speciality: string | null;
  readonly phone: string | null;
  readonly area_name: string | null;
  readonly area_id: number | null;
}

/** The client can be opened and visited at once. Gives its id. */
export function queueNewClient(
  { client_uuid: uuid, kind, area_name: area, ...input }: NewClientInput,
  shot: SignShot,
): string {
  // Lowered before its first use, because the row, the request body and the pending copy must hold
  // the very same string.
  const id = uuid.toLowerCase();
  const { lat, lng, accuracy: accuracy_m, takenAt: taken_at, mocked } = shot;
  const facts = { ...input, client_type: typeOfKind(kind), lat, lng };
  getDb().transaction(() => {
    // The photo is persisted while this argument is built, so its upload operation exists before
    // the row that depends on it.
    const row = queueFieldRow({
      entity: 'client_new',
      operation: 'crm_client_create',
      clientUuid: id,
      dependsOn: [persistClientSignPhoto(shot.uri).uploadOpId],
      payload: {
        body: { ...facts, client_uuid: id, client_kind: kind, area_name: area, accuracy_m },
        offline: !connectivity.isOnline(),
        sign: { lat, lng, accuracy_m, taken_at, mocked },
      },
    });
    addPendingClient(
      toPackClient({
        ...facts,
        id,
        kind,
        area,
        area_ar: area,
        location_status: 'proposed',
        geofence_radius_m: DEFAULT_GEOFENCE_M,
        list_status: 'waiting',
        first_visit: true,
        pending_op_id: row.id,
      }),
    );
  });
  // Has to stay behind the transaction, in which persistClientSignPhoto is still handed this file.
  files.removeUri(shot.uri);
  invalidate(MY_LIST_KEY, NEARBY_KEY, MATCHES_KEY);
  return id;
}
