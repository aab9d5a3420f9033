import { afterEach, expect, onTestFinished, test, vi } from 'vitest';

import { type Area, setAreas } from '@/core/feature/area';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { registerBackgroundSync, unregisterBackgroundSync } from '@/core/sync/backgroundSync';
import { enqueueOutbox, getOutbox } from '@/core/sync/outbox/outbox';
import { drainOutbox, registerSyncHandler } from '@/core/sync/syncEngine';
import { backgroundTasks } from '@/platform/background/backgroundTasks';
import type { MemoryBackgroundTasks } from '@/platform/background/memoryBackgroundTasks';
import { installAreas } from '@/shell/areas';

import { signedInApp } from './signedInApp';

async function wakeInBackground(): Promise<void> {
  await registerBackgroundSync();
  await (backgroundTasks as MemoryBackgroundTasks).runNow();
  await unregisterBackgroundSync();
}

afterEach(() => setAreas([]));

test.for([
  ['a start', drainOutbox],
  ['the background task', wakeInBackground],
] as const)("an area's queued row is sent by %s, without any of its screens", async ([name, wake]) => {
  onTestFinished((await signedInApp(1003)).stop);
  onTestFinished(lendTexts({}));
  const operation = `sent by ${name}`;
  const { id } = enqueueOutbox({ entity: 'note', operation, payload: { text: 'from the last run' } });
  const send = vi.fn(async (_payload: unknown) => ({ ok: true as const }));
  const area: Area = { texts: [], install: () => registerSyncHandler(operation, send) };

  installAreas([area]);
  await wake();

  expect(send.mock.calls.map(([payload]) => payload)).toEqual([{ text: 'from the last run' }]);
  expect(getOutbox(id)?.status).toBe('done');
});
