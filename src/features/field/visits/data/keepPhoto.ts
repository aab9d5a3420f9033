import { failureOf, localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, numberOf, recordsOf, textOf } from '@/core/feature/parse';
import { storedJson } from '@/core/feature/storedJson';
import type { Write } from '@/core/feature/useWrite';
import { uploadToStorage } from '@/core/net/direct';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { deleteMedia, mediaUri, persistToMediaDir } from '@/core/storage/media';
import { newUuid } from '@/core/sync/outbox/outbox';
import { addLocalFile, listLocalFiles, updateLocalFileStatus } from '@/core/sync/uploads/localFiles';
import { files } from '@/platform/files/files';

import { demandSignedInId } from '../../base/fieldUser';
import type { SignShot } from '../../kit/signShot';
import { persistVisitPhoto } from '../../workday/visitMedia';
import { visitWrites } from '../../workday/visitWrites';

type Shot = Pick<SignShot, 'uri' | 'lat' | 'lng' | 'takenAt'> & Partial<SignShot>;

/** Of a visit that only the server has. The moment does not come back, so it stays here until it has been added. */
interface KeptPhoto extends Pick<SignShot, 'lat' | 'lng'> {
  readonly visitId: string;
  /** In the storage, and the same at each try: a second one adds nothing. */
  readonly path: string;
  readonly fileId: string;
}

function keptOf(row: JsonRecord): KeptPhoto | null {
  const [visitId, path, fileId] = [row['visitId'], row['path'], row['fileId']].map(textOf);
  return visitId && path && fileId
    ? { visitId, path, fileId, lat: numberOf(row['lat']), lng: numberOf(row['lng']) }
    : null;
}
const stored = storedJson('field.visit-photos', (list) => recordsOf(list, keptOf));
const listKept = (): readonly KeptPhoto[] => stored.get() ?? [];

/** What `sendKept` has still to add to the visit. */
export const countKept = (visitId: string): number => listKept().filter((photo) => photo.visitId === visitId).length;

/** When it returns, the photo is safe and the caller's file may go. That of a visit which the phone has is queued. */
export function keepPhoto(visitId: string, { accuracy, ...shot }: Shot, kind?: string): void {
  if (persistVisitPhoto({ visitIdOrServerId: visitId, ...shot, accuracyM: accuracy, kind })) return;
  refuseIfViewing(); // before a file is left behind
  const [name, { lat, lng }] = [`${newUuid()}.jpg`, shot];
  const path = `${demandSignedInId()}/${visitId}/${name}`;
  const localUri = persistToMediaDir(files, shot.uri, `photo-${name}`);
  const { id: fileId } = addLocalFile({ kind: 'photo', localUri, size: files.size(localUri) });
  if (!stored.set([...listKept(), { visitId, path, fileId, lat, lng }])) throw new Error('no_owner');
}

function forget({ fileId, path }: KeptPhoto): void {
  const localUri = listLocalFiles().find(({ id }) => id === fileId)?.local_uri;
  stored.set(listKept().filter((photo) => photo.path !== path));
  updateLocalFileStatus(fileId, 'uploaded', path);
  if (localUri) deleteMedia(files, [localUri]);
}

function sendingOf(photo: KeptPhoto): OnlineWrite {
  const { visitId, path: storagePath, lat, lng } = photo;
  const write = visitWrites.photo({ visitId, storagePath, lat, lng });
  return {
    ...write,
    async via(...request) {
      const localUri = listLocalFiles().find(({ id }) => id === photo.fileId)?.local_uri;
      const uri = mediaUri(files, localUri ?? '');
      if (!uri) return localFailure('error', 'file_read_failed');
      try {
        await uploadToStorage({ bucket: 'visit-photos', path: storagePath, uri });
      } catch (error) {
        return { ...failureOf(error), unanswered: false }; // the visit has no photo yet, so nothing is in doubt
      }
      return write.via(...request);
    },
    after(end) {
      write.after();
      if (end.kind === 'done') forget(photo);
    },
  };
}

/** One after the other, and none is held up by the failure of another. */
export async function sendKept(visitId: string, send: Write['send']): Promise<void> {
  for (const photo of listKept()) {
    if (photo.visitId === visitId && (await send(sendingOf(photo))) === null) return; // the page has gone
  }
}
