import { quietly } from '@/core/async/quietly';
import { bootDecided } from '@/core/nav/signals';
import { isEntitled } from '@/core/session/entitlements';
import type { KvStore } from '@/core/storage/memoryKv';
import { bootKv } from '@/core/storage/storage';
import { appFacts } from '@/platform/app-facts/appFacts';
import { backgroundTasks } from '@/platform/background/backgroundTasks';
import type { BackgroundTasks } from '@/platform/background/port';

import { BACKGROUND_SYNC_CONFIG_VERSION, BACKGROUND_SYNC_INTERVAL_MINUTES, planBackgroundRegistration } from './policy';

/** The app's identifier comes first. A phone keeps running the name that it has registered. */
export const BACKGROUND_SYNC_TASK = `${appFacts.id}.background.sync`;
const CONFIG_KEY = 'tarvo-bg-sync-config';

/** What a run is made of. All of it stands above this file, or uses it, and hands itself in while the app loads. */
interface BackgroundWork {
  /** Brings back the stored session, which nobody else does in a process without screens. */
  restoreSession(): Promise<unknown>;
  /** Fits the queued field work to the employee's rights. */
  applyCrmOutboxState(): unknown;
  drainOutbox(): Promise<unknown>;
  /** Ends a field day that was forgotten. */
  maybeAutoEndDay(): Promise<unknown>;
  flushPendingPings(): Promise<unknown>;
}

interface Ports {
  tasks: BackgroundTasks;
  kv: Pick<KvStore, 'getString' | 'set'>;
  isEntitled(name: string): boolean;
  /** The app's own start has dealt with the session. */
  isBooted(): boolean;
}

const nothing = async () => undefined;

/** Sends the outbox now and then while the app is closed. */
export function createBackgroundSync({ tasks, kv, ...ports }: Ports) {
  const work: BackgroundWork = {
    restoreSession: nothing,
    applyCrmOutboxState: nothing,
    drainOutbox: nothing,
    maybeAutoEndDay: nothing,
    flushPendingPings: nothing,
  };

  async function restoreHeadlessSession(): Promise<void> {
    if (!ports.isBooted()) await work.restoreSession();
  }

  async function run(): Promise<boolean> {
    try {
      await restoreHeadlessSession();
      await work.applyCrmOutboxState();
      await work.drainOutbox();
    } catch (error) {
      console.warn('[background-sync]', error);
      return false;
    }
    if (ports.isEntitled('crm')) {
      await quietly(work.maybeAutoEndDay);
      await quietly(work.flushPendingPings);
    }
    return true;
  }
  tasks.define(BACKGROUND_SYNC_TASK, run);

  async function register(): Promise<boolean> {
    const plan = planBackgroundRegistration({
      storedVersion: kv.getString(CONFIG_KEY),
      registered: await tasks.isRegistered(BACKGROUND_SYNC_TASK),
    });
    if (plan === 'reregister') await quietly(() => tasks.unregister(BACKGROUND_SYNC_TASK));
    if (plan !== 'keep') await tasks.register(BACKGROUND_SYNC_TASK, BACKGROUND_SYNC_INTERVAL_MINUTES);
    const isRegistered = await tasks.isRegistered(BACKGROUND_SYNC_TASK);
    if (!isRegistered) console.warn('[background-sync] register resolved but the task is NOT registered');
    else if (plan !== 'keep') kv.set(CONFIG_KEY, BACKGROUND_SYNC_CONFIG_VERSION);
    return isRegistered;
  }

  return {
    /** For every task that the system may wake in a process without screens. */
    restoreHeadlessSession,
    setBackgroundWork(parts: Partial<BackgroundWork>): void {
      Object.assign(work, parts);
    },
    /** Answers whether the system will run the task. */
    async registerBackgroundSync(): Promise<boolean> {
      try {
        if (!(await tasks.isRestricted())) return await register();
        console.warn('[background-sync] OS reports background tasks restricted on this device');
      } catch (error) {
        console.warn('[background-sync] registration failed:', error);
      }
      return false;
    },
    unregisterBackgroundSync: (): Promise<void> => tasks.unregister(BACKGROUND_SYNC_TASK),
  };
}

export const { restoreHeadlessSession, setBackgroundWork, registerBackgroundSync, unregisterBackgroundSync } =
  createBackgroundSync({
    tasks: backgroundTasks,
    kv: bootKv,
    isEntitled,
    isBooted: bootDecided.fired,
  });
