import { bffFetch } from '@/core/net/bff';
import { useAuthStore } from '@/core/session/sessionStore';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { cryptoUuid } from '@/core/storage/randomValues';
import { storage } from '@/core/storage/storage';
import { isoTime, parseJson } from '@/core/storage/vault';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

import { enqueueMutation, type MutationRequest } from '../outbox/mutationQueue';
import { postToBff } from '../outbox/postToBff';
import { isRecord } from '../record';
import { PENDING_PREFS_KEY, saveLocalNotifPrefs } from './notifPrefs';
import { type PreferencePorts, retryPendingPrefs } from './preferences';
import { noteSentPrefs } from './unknownPrefs';

const TYPE = 'prefs.update';
const employeeNow = () => useAuthStore.getState().user?.id ?? null;

/** The phone's own ways for a changed preference. */
export const prefsPorts: PreferencePorts = {
  applyLocal(prefs) {
    if (!isViewingAs()) saveLocalNotifPrefs(prefs); // they are the owner's, and the change will be refused
  },
  enqueue: (prefs) => void enqueueMutation({ type: TYPE, payload: prefs }),
  async direct(prefs) {
    const body: MutationRequest = {
      client_uuid: cryptoUuid(),
      type: TYPE,
      expected_version: null,
      created_at_client: isoTime(clock.now()),
      payload: prefs,
    };
    await postToBff(bffFetch, '/mutations', body);
    noteSentPrefs({ employee: employeeNow(), at: clock.now(), prefs });
  },
  readPending() {
    const pending = parseJson(storage.getString(PENDING_PREFS_KEY));
    return isRecord(pending) ? pending : null;
  },
  writePending(prefs) {
    try {
      if (prefs) storage.set(PENDING_PREFS_KEY, JSON.stringify(prefs));
      else storage.remove(PENDING_PREFS_KEY);
    } catch {
      // the direct way is still open
    }
  },
};

/** Once a process: sends what is pending now and at every return to the app. Returns the function that ends it. */
export function installPendingPrefsRetry(ports = prefsPorts, app = appState): () => void {
  const retry = () => void (isViewingAs() || retryPendingPrefs(ports));
  retry();
  return app.subscribe((status) => {
    if (status === 'active') retry();
  });
}
