import { lastValue } from '@/core/feature/lastValue';
import type { SnapshotSource } from '@/core/feature/snapshotSource';
import type { SessionKind } from '@/core/session/tokens/accessToken';
import { useVaultStatus } from '@/core/session/vaultStatus';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { type MeBootstrap, parseMeBootstrap } from './meBootstrap';
import type { LibraryStatus, MePorts } from './mePorts';
import { DEFAULT_PREFS, type NotificationPrefs, parsePrefs } from './notificationPrefs';

/** While the gate is not open, screens draw nothing of the employee. */
export type MeSnapshot =
  | { readonly gated: true }
  | {
      readonly gated: false;
      readonly owner: string | null;
      /** Null before the first one. */
      readonly boot: MeBootstrap | null;
      readonly receivedAt: string | null;
      readonly sessionKind: SessionKind;
      readonly fallbackName: string | null;
      readonly prefs: NotificationPrefs;
      readonly outbox: readonly OutboxRow[];
      /** Null without an owner. */
      readonly library: LibraryStatus | null;
    };

const NO_ROWS: readonly OutboxRow[] = [];

function orElse<Value, Other>(read: () => Value, other: Other): Value | Other {
  try {
    return read();
  } catch {
    return other;
  }
}

// by the body: a bootstrap that was only confirmed keeps it
const bootOf = lastValue(parseMeBootstrap);

/** What the phone holds about the signed-in employee, at this moment. */
export function readMe(ports: MePorts): MeSnapshot {
  if (ports.gate() !== 'open') return { gated: true };
  const owner = ports.owner();
  const stored = owner ? ports.readStoredBootstrap(owner) : null;
  const boot = stored && bootOf(stored.body);
  const local = orElse(ports.localPrefs, null);
  return {
    gated: false,
    owner,
    boot,
    receivedAt: stored?.received_at ?? null,
    sessionKind: ports.sessionKind(),
    fallbackName: ports.fallbackName(),
    prefs: local ? parsePrefs(local) : (boot?.prefs ?? DEFAULT_PREFS),
    outbox: orElse(ports.listOutbox, NO_ROWS),
    library: owner ? orElse(() => ports.library(owner), null) : null,
  };
}

export const meSource = (ports: MePorts): SnapshotSource<MeSnapshot> => ({
  read: () => readMe(ports),
  refresh: async () => 'idle',
  subscribe(listener) {
    const stops = [
      ports.onBootstrapStored(() => listener()),
      useVaultStatus.subscribe((now, before) => {
        if (now.library !== before.library || now.libraryPendingBytes !== before.libraryPendingBytes) listener();
      }),
    ];
    return () => stops.forEach((stop) => stop());
  },
});
