import { createSender } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';
import { cryptoUuid } from '@/core/storage/randomValues';
import { isoTime } from '@/core/storage/vault';
import type { MutationRequest } from '@/core/sync/outbox/mutationQueue';
import { uploadFileOnline } from '@/core/sync/uploads/fileTransfer';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import type { PhotoChoice } from '@/ui/looks/me/photoChoice';
import { type AttachPorts, realAttachPorts } from '@/ui/pick/attachPorts';

import type { MeBootstrap } from '../data/meBootstrap';
import { cardNote, parsePhotoResult, photoFailureOf, type PhotoResult, refusalOf } from './photoResult';

/** The longer side of a profile photo, in pixels. */
const AVATAR_LONG_EDGE = 1024;
export const AVATAR_MAX_BYTES = 2_097_152;
/** The first that makes the file small enough is taken. */
const AVATAR_QUALITIES = [0.82, 0.7, 0.55, 0.4] as const;

/** A JPEG made of the picked photo; its size is 0 when nobody can tell. */
export interface PhotoRendition {
  readonly uri: string;
  readonly size: number;
}

type ToJpeg = AttachPorts['toJpeg'];

/** Each try starts from the picked photo. Null when even the smallest is too large. */
async function fitAvatar(toJpeg: ToJpeg, uri: string): Promise<PhotoRendition | null> {
  for (const quality of AVATAR_QUALITIES) {
    const rendition = await toJpeg(uri, AVATAR_LONG_EDGE, quality);
    if (rendition.size > 0 && rendition.size <= AVATAR_MAX_BYTES) return rendition;
  }
  return null;
}

export const canEditPhoto = (boot: MeBootstrap | null): boolean =>
  boot?.supported_mutations.includes('profile.photo_set') ?? false;

export const canRemovePhoto = (boot: MeBootstrap | null, hasPhoto: boolean): boolean =>
  hasPhoto && (boot?.supported_mutations.includes('profile.photo_remove') ?? false);

export const photoChoices = ({ canRemove }: { canRemove: boolean }): readonly PhotoChoice[] =>
  canRemove ? ['camera', 'library', 'remove'] : ['camera', 'library'];

export type PhotoChangeResult =
  | {
      readonly kind: 'set';
      /** The file that was sent. */
      readonly uri: string;
      readonly photo_v: number | null;
      readonly card: 'card_later' | null;
    }
  | { readonly kind: 'removed'; readonly card: 'card_later' | null }
  | { readonly kind: 'cancelled' }
  | { readonly kind: 'failed'; readonly reason: Reason };

/** `unsure`: no answer came, and the photo may be the new one. */
type Reason = 'offline' | 'unsure' | 'too_large' | 'server';

interface Ports {
  attach: Pick<AttachPorts, 'camera' | 'library' | 'toJpeg'>;
  removeFile(uri: string): void;
  uploadFileOnline: typeof uploadFileOnline;
  send: ReturnType<typeof createSender>;
  now(): number;
}

/** `after` reads what the server has after the change; what comes of it makes no difference. */
export function createPhotoChange({ attach, removeFile, now, ...ports }: Ports) {
  async function mutate(
    type: 'profile.photo_set' | 'profile.photo_remove',
    payload: object,
  ): Promise<PhotoResult | Reason> {
    const mutation: MutationRequest = {
      client_uuid: cryptoUuid(),
      type,
      expected_version: null,
      created_at_client: isoTime(now()),
      payload: { ...payload },
    };
    const end = await ports.send({ method: 'POST', path: '/mutations', body: mutation, repeat: 'harmless' });
    if (end.kind === 'done') return parsePhotoResult(recordOf(recordOf(end.answer)['result'])['data']);
    return end.kind === 'refused' ? refusalOf(end.failure) : end.kind === 'offline' ? 'offline' : 'unsure';
  }

  /** Leaves no other copies of the photo behind, also when none is small enough. */
  async function fitted(uri: string): Promise<PhotoRendition | null> {
    const made: string[] = [];
    const toJpeg: ToJpeg = async (...options) => {
      const rendition = await attach.toJpeg(...options);
      made.push(rendition.uri);
      return rendition;
    };
    let chosen: PhotoRendition | null = null;
    try {
      chosen = await fitAvatar(toJpeg, uri);
      return chosen;
    } finally {
      for (const other of made) if (other !== chosen?.uri) removeFile(other);
    }
  }

  async function change(choice: PhotoChoice, after: () => Promise<unknown>): Promise<PhotoChangeResult> {
    const finish = () => after().catch(() => undefined);
    if (choice === 'remove') {
      const result = await mutate('profile.photo_remove', {});
      await finish();
      return typeof result === 'string'
        ? { kind: 'failed', reason: result }
        : { kind: 'removed', card: cardNote(result.card) };
    }
    const picked = await attach[choice]({ square: true });
    if (!picked) return { kind: 'cancelled' };
    const photo = await fitted(picked.uri);
    if (!photo) return { kind: 'failed', reason: 'too_large' };
    const { uri, size } = photo;
    const file = { clientUuid: cryptoUuid(), purpose: 'avatar', uri, mime: 'image/jpeg', size } as const;
    const fileId = await ports.uploadFileOnline(file);
    const result = await mutate('profile.photo_set', { file_id: fileId });
    await finish();
    if (typeof result === 'string') return { kind: 'failed', reason: result };
    return { kind: 'set', uri, photo_v: result.photo_v, card: cardNote(result.card) };
  }

  /** Takes and sends a new profile photo, or removes it, while the employee waits. Never fails. */
  return async function changeProfilePhoto(
    choice: PhotoChoice,
    after: () => Promise<unknown>,
  ): Promise<PhotoChangeResult> {
    try {
      return await change(choice, after);
    } catch (error) {
      return { kind: 'failed', reason: photoFailureOf(error) };
    }
  };
}

export const changeProfilePhoto = createPhotoChange({
  attach: realAttachPorts,
  removeFile: (uri) => files.removeUri(uri),
  uploadFileOnline,
  send: createSender(),
  now: clock.now,
});
