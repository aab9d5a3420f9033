import { runForegroundSync, syncNow } from '@/core/sync/syncEngine';

/** Sends what waits and brings what is new, as on a return to the app. */
export async function syncAll(): Promise<void> {
  await syncNow();
  await runForegroundSync();
}
