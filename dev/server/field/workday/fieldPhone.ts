import { afterEach, beforeEach, vi } from 'vitest';

import { createSender, type OnlineWrite } from '@/core/feature/onlineWrite';
import { setEntitlements } from '@/core/session/entitlements';
import { setGraceSessionKind, writeGrace } from '@/core/session/grace';
import { setTrackingPort } from '@/core/session/tracking';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { writeCached } from '@/core/storage/readCache';
import { storage } from '@/core/storage/storage';
import { enqueueOutbox, listOutbox } from '@/core/sync/outbox/outbox';
import { endBackoff } from '@/core/sync/outbox/outboxUpkeep';
import { outboxSettled, syncNow } from '@/core/sync/syncEngine';
import { PENDING_KEY } from '@/features/field/base/pendingCreateOp';
import { installWorkday } from '@/features/field/workday/install';
import { setTrackedRep } from '@/features/field/workday/route/trackedRep';
import { files } from '@/platform/files/files';
import { location } from '@/platform/location/location.node';
import { notifications } from '@/platform/notifications/notifications.node';

import { DAY_MS } from '../../../../src/core/format/days';
import { idOf } from '../../people';
import { signedInApp } from '../../signedInApp';

export const SARA = idOf(1003);
/** A Monday, at 13:00 in Baghdad. */
const NOON = Date.parse('2026-04-06T10:00:00Z');
const WEEK_MS = 7 * DAY_MS;

/** Tests: Sara's phone with the app's own store and outbox, at a server of its own. Time stands still until `pass`. */
export function fieldPhone() {
  let server: Awaited<ReturnType<typeof signedInApp>>;
  let isOnline = true;

  beforeEach(async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: NOON });
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    isOnline = true;
    files.remove('documents/offline-media'); // other tests of this process leave theirs
    server = await signedInApp(SARA);
    const { fetch } = globalThis;
    vi.stubGlobal('fetch', (...request: Parameters<typeof fetch>) =>
      isOnline ? fetch(...request) : Promise.reject(new TypeError('network request failed')),
    );
    installWorkday();
    writeGrace({ until: NOON + WEEK_MS, lenMs: WEEK_MS, maxServerTime: NOON });
    setGraceSessionKind('card');
    setEntitlements(['crm']);
    setTrackedRep(SARA);
  });
  afterEach(async () => {
    useViewAs.setState({ active: false });
    await outboxSettled();
    await server.stop();
    setTrackingPort(null);
    setGraceSessionKind('legacy');
    for (const key of storage.getAllKeys()) if (key.includes(SARA)) storage.remove(key);
    location.reset();
    await notifications.cancelAll();
    vi.restoreAllMocks();
    vi.useRealTimers();
  });

  const unsent = () => listOutbox().filter(({ status }) => status !== 'done');
  return {
    controls: () => server.controls,
    /** An area's own control. */
    async control<Answer>(name: string, options: object = {}): Promise<Answer> {
      const answer = await fetch(`${server.url}/__control/${name}`, { method: 'POST', body: JSON.stringify(options) });
      return (await answer.json()) as Answer;
    },
    /** Whether requests get through. */
    async setOnline(next: boolean): Promise<void> {
      await outboxSettled();
      isOnline = next;
    },
    pass: (minutes: number): void => void vi.setSystemTime(Date.now() + minutes * 60_000),
    unsent,
    /** From a form of its own. */
    send: async <Body extends object>(write: OnlineWrite<Body>) => createSender()(write),
    /** Until nothing waits, or a few passes have not helped. No row sits out its last failure. */
    async sendAll(): Promise<void> {
      for (let passes = 0; passes < 30 && unsent().some(({ status }) => status !== 'failed'); passes++) {
        endBackoff();
        await syncNow();
      }
      await outboxSettled();
    },
    /** Makes a sample client one that is still to be created, by a row that stays until the test marks it done. */
    makePending(clientId: string): string {
      const { id } = enqueueOutbox({ entity: 'client', operation: 'test.create' });
      writeCached(getOfflineOwner(), PENDING_KEY, [{ id: clientId, pending_op_id: id }]);
      return id;
    },
  };
}
