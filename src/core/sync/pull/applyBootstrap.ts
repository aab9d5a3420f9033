import { APP_LANGUAGE_KEY } from '@/core/lang/appLanguage';
import { directionCalls } from '@/core/lang/coldBootDirection';
import type { Language } from '@/core/lang/i18n';
import { errorName } from '@/core/report/errorText';
import { setEntitlements } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { setMustChangePassword } from '@/core/session/vaultStatus';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { COLLECTIONS } from '@/core/storage/collections';
import type { KvStore } from '@/core/storage/memoryKv';
import { storableNumber } from '@/core/storage/storableNumber';
import { storage } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';
import { getCollectionState, resetCollection } from '@/core/storage/vaultItems';
import { clock } from '@/platform/clock/clock';
import { type Direction, direction } from '@/platform/direction/direction';

import { listOutbox } from '../outbox/outbox';
import { adoptLegacyOwnerRows } from '../ownership';
import { mergeNotifPrefs, type NotifPrefs, PENDING_PREFS_KEY, writeLocalNotifPrefs } from '../preferences/notifPrefs';
import { unknownPrefs, unknownSentPrefs } from '../preferences/unknownPrefs';
import { isRecord, type JsonRecord, recordOf } from '../record';

interface Ports {
  kv: Pick<KvStore, 'getString' | 'set'>;
  direction: Pick<Direction, 'set'>;
  now(): number;
  isViewingAs(): boolean;
  /** What was chosen on the sign-in screen, until first-run setup has sent it. */
  languagePick(): Language | null;
  listOutbox: typeof listOutbox;
  writeLocalNotifPrefs: typeof writeLocalNotifPrefs;
  setMustChangePassword: typeof setMustChangePassword;
  setEntitlements: typeof setEntitlements;
  adoptLegacyOwnerRows: typeof adoptLegacyOwnerRows;
  getCollectionState: typeof getCollectionState;
  resetCollection: typeof resetCollection;
}

function quietly(step: () => void): void {
  try {
    step();
  } catch (error) {
    console.warn('[bootstrap] not applied in full:', errorName(error));
  }
}

const isLanguage = (value: unknown): value is Language => value === 'ar' || value === 'en';

export function createApplyBootstrap(ports: Ports) {
  const { kv } = ports;

  /** Oldest first. The server did not know of these, so its own word must not undo them. */
  function changedPrefs(ownerId: string): readonly NotifPrefs[] {
    try {
      const queued = unknownPrefs(ports.listOutbox(), ports.now());
      return [...unknownSentPrefs(ownerId, ports.now()), ...queued, parseJson(kv.getString(PENDING_PREFS_KEY))].filter(
        isRecord,
      );
    } catch {
      return [];
    }
  }

  function applyPrefs(ownerId: string, body: JsonRecord, employee: JsonRecord): void {
    const changed = changedPrefs(ownerId);
    const chosen = changed.map(({ language }) => language).findLast(isLanguage) ?? ports.languagePick();
    const language = chosen ?? employee['preferred_language'];
    if (isLanguage(language)) {
      kv.set(APP_LANGUAGE_KEY, language);
      // texts and layout change together, at the next start
      quietly(() => ports.direction.set(directionCalls(language === 'ar')));
    }
    const prefs = body['notification_prefs'];
    if (isRecord(prefs)) ports.writeLocalNotifPrefs(changed.reduce(mergeNotifPrefs, prefs));
  }

  /** What was pulled under another epoch is no longer what the server has. */
  function followEpochs(ownerId: string, epochs: JsonRecord): void {
    for (const collection of COLLECTIONS) {
      const next = storableNumber(epochs[collection]);
      const { epoch } = ports.getCollectionState(collection, ownerId);
      if (next !== null && epoch !== null && next !== epoch) {
        ports.resetCollection(collection, ownerId, next);
      }
    }
  }

  /** What a new bootstrap changes on the phone besides being stored. No step holds up the others. */
  return function applyBootstrap(ownerId: string, body: JsonRecord): void {
    const employee = recordOf(body['employee']);
    const legacyIds = employee['legacy_ids'];
    const entitlements = body['entitlements'] ?? null;
    const { must_change_pw: mustChange } = recordOf(body['session']);
    // an owner who looks at somebody else's app keeps the own settings
    if (!ports.isViewingAs()) {
      quietly(() => applyPrefs(ownerId, body, employee));
      if (typeof mustChange === 'boolean') ports.setMustChangePassword(mustChange);
    }
    if (entitlements !== null) ports.setEntitlements(entitlements);
    if (employee['employee_id'] === ownerId && Array.isArray(legacyIds)) {
      quietly(() => ports.adoptLegacyOwnerRows(ownerId, legacyIds));
    }
    quietly(() => followEpochs(ownerId, recordOf(body['sync_epochs'])));
  };
}

export const applyBootstrap = createApplyBootstrap({
  kv: storage,
  direction,
  now: clock.now,
  isViewingAs,
  languagePick: () => useAuthStore.getState().languagePick,
  listOutbox,
  writeLocalNotifPrefs,
  setMustChangePassword,
  setEntitlements,
  adoptLegacyOwnerRows,
  getCollectionState,
  resetCollection,
});
