import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

/** Present while files may only come by networks that cost nothing. */
export const WIFI_ONLY_KEY = 'library.wifi_only';
/** How much the employee agreed to, and when. */
export const CELLULAR_CONSENT_KEY = 'library.cellular_consent';

/** Whether the offline library may use mobile data. A new phone may. */
export function createCellularConsent(kv: Pick<KvStore, 'contains' | 'set' | 'remove'>, now: () => number) {
  return {
    hasCellularConsent: (): boolean => !kv.contains(WIFI_ONLY_KEY),
    grantCellularConsent(bytes: number): void {
      kv.set(CELLULAR_CONSENT_KEY, JSON.stringify({ bytes, at: isoTime(now()) }));
      kv.remove(WIFI_ONLY_KEY);
    },
    revokeCellularConsent(): void {
      kv.remove(CELLULAR_CONSENT_KEY);
      kv.set(WIFI_ONLY_KEY, '1');
    },
  };
}

export const { hasCellularConsent, grantCellularConsent, revokeCellularConsent } = createCellularConsent(
  storage,
  clock.now,
);
