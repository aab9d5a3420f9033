import { type Area, type Change, type ChangeResult, type Mutation, perState, type State } from '../area';
import { filesOf } from '../core/files';
import { photosOf } from '../core/pictures';
import { refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';

const MOST_BYTES = 2 * 1024 * 1024;

/** Why the photo is not on the digital card; none while the card takes every photo. */
const cardRefusal = perState(() => ({ reason: null as string | null }));
/** A version is never used twice, since phones keep each photo under its own. */
const lastVersion = perState(() => new Map<string, number>());

function answer(caller: Person, state: State): ChangeResult {
  const { reason } = cardRefusal(state);
  const card = reason ? { updated: false, reason } : { updated: true, photo_url: null };
  return { id: caller.id, version: 0, status: null, data: { photo_v: caller.photoVersion, card } };
}

function setPhoto({ payload }: Change, caller: Person, state: State): ChangeResult {
  const file = filesOf(state).get(String(payload['file_id']));
  if (file?.owner !== caller.id || file.purpose !== 'avatar' || !file.complete || !file.bytes)
    return refuse(404, 'not_found');
  if (file.mime !== 'image/jpeg') refuseFields([{ field: 'file_id', code: 'wrong_type' }]);
  if (file.bytes.length > MOST_BYTES) refuseFields([{ field: 'file_id', code: 'too_large_2mb' }]);
  const version = Math.max(lastVersion(state).get(caller.id) ?? 0, caller.photoVersion ?? 0) + 1;
  lastVersion(state).set(caller.id, version);
  photosOf(state).set(caller.id, file.bytes);
  caller.photoVersion = version;
  return answer(caller, state);
}

function removePhoto(_: Change, caller: Person, state: State): ChangeResult {
  lastVersion(state).set(caller.id, Math.max(lastVersion(state).get(caller.id) ?? 0, caller.photoVersion ?? 0));
  photosOf(state).delete(caller.id);
  caller.photoVersion = null;
  return answer(caller, state);
}

export const photoMutations: Readonly<Record<string, Mutation>> = {
  'profile.photo_set': setPhoto,
  'profile.photo_remove': removePhoto,
};

export const photoControls: NonNullable<Area['controls']> = {
  /** `reason`: no_card, publish_failed or stale; null lets photos onto the card again. */
  refuseCard(state, { reason }) {
    cardRefusal(state).reason = typeof reason === 'string' ? reason : null;
  },
};
