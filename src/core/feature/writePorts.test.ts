import { afterEach, expect, test } from 'vitest';

import { deleteVaultKey } from '@/core/storage/keyStore';
import { deleteDatabases } from '@/core/storage/offlineDb';
import { destroyVaultKv, openVaultKv } from '@/core/storage/storage';
import { stampOfflineOwner } from '@/core/sync/ownership';
import { useSyncStore } from '@/core/sync/syncStore';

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
