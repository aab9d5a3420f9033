import { afterEach, expect, test } from 'vitest';

import { deleteVaultKey } from '@/core/storage/keyStore';
import { deleteDatabases } from '@/core/storage/offlineDb';
import { destroyVaultKv, openVaultKv } from '@/core/storage/storage';
import { enqueueOutbox } from '@/core/sync/outbox/outbox';
import { stampOfflineOwner } from '@/core/sync/ownership';
import { useSyncStore } from '@/core/sync/syncStore';
import { addLocalFile, listLocalFiles } from '@/core/sync/uploads/localFiles';
import { files } from '@/platform/files/files';

import { realWritePorts } from './writePorts';

afterEach(() => {
  deleteDatabases();
  destroyVaultKv();
  deleteVaultKey();
  useSyncStore.setState(useSyncStore.getInitialState(), true);
});

test('a decision counts at once, and can be taken back until it is sent', () => {
  openVaultKv('7');
  stampOfflineOwner('7');
  const { enqueue, discard, statusOf, liveDecision } = realWritePorts;
  const { id } = enqueue({ type: 'approval.decide', payload: { entity_ref: 'leave:9', decision: 'approve' } });
  expect([statusOf(id), liveDecision('leave:9'), liveDecision('leave:8')]).toEqual(['pending', true, false]);
  expect(useSyncStore.getState().pendingCount).toBe(1);
  discard(id);
  expect([statusOf(id), liveDecision('leave:9')]).toEqual([null, false]);
});

test('a photo that its visit does not wait for can be given up, with its file', () => {
  openVaultKv('7');
  stampOfflineOwner('7');
  const [first, second] = ['first', 'second'].map((name) => {
    const localUri = `documents/offline-media/${name}.jpg` as const;
    files.write(localUri, new Uint8Array(1));
    const file = { file_id: addLocalFile({ kind: 'photo', localUri }).id, local_uri: localUri };
    return enqueueOutbox({ entity: 'visit_photo', operation: 'upload_file', payload: { ...file, visit_id: 'v' } }).id;
  });
  realWritePorts.discard(String(first));
  expect(realWritePorts.outbox().map(({ id }) => id)).toEqual([second]);
  const isThere = (name: string) => files.list('documents/offline-media').includes(name); // beside those of other tests
  expect([listLocalFiles('pending').length, isThere('first.jpg'), isThere('second.jpg')]).toEqual([1, false, true]);
  realWritePorts.discard(String(second));
});
