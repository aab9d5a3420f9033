import { useState } from 'react';

import { isRecord, recordOf } from '@/core/feature/parse';
import { realWritePorts } from '@/core/feature/writePorts';
import { isViewingAs, noteViewOnly } from '@/core/session/view-as/viewAs';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { writePrefs } from '@/core/sync/preferences/preferences';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';

import type { PrefsChange } from '../data/notificationPrefs';

/** Whether a change is about notifications: the language is a preference as well. */
function isNotifications({ entity, payload }: OutboxRow): boolean {
  const change = recordOf(payload)['body'];
  return entity === 'prefs.update' && isRecord(change) && !('language' in change);
}

/** How the last change went, as the queue has it: also after a restart, and when the server refuses it much later. */
export function lastPrefsChange(outbox: readonly OutboxRow[]): { readonly pending: boolean; readonly failed: boolean } {
  const status = outbox.findLast(isNotifications)?.status;
  return {
    pending: status === 'pending' || status === 'inflight' || status === 'parked',
    failed: status !== undefined && RESUBMITTABLE.includes(status),
  };
}

/** Saves one switch at a time. */
export function usePrefsWriter(inert: boolean) {
  const [isRefused, setIsRefused] = useState(false);
  async function write(change: PrefsChange): Promise<void> {
    if (isViewingAs()) return noteViewOnly(); // these are somebody else's
    setIsRefused(false);
    await writePrefs({ ...change }, prefsPorts).catch(() => setIsRefused(true));
    realWritePorts.changed();
  }
  return { isRefused, write: (change: PrefsChange) => void (inert || write(change)) };
}
