import { type AppGate, currentGate } from '@/core/feature/gate';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { onBootstrapStored, readStoredBootstrap, type StoredBootstrap } from '@/core/storage/storedBootstrap';
import { recordOf, textOf } from '@/core/sync/record';

/** What the Me screens read of the employee. */
export interface MeBootstrap {
  readonly employee: { readonly role_code: string | null; readonly is_owner: boolean; readonly is_hr: boolean };
  readonly served_capabilities: readonly string[];
}

export interface MePorts {
  gate(): AppGate;
  owner(): string | null;
  readStoredBootstrap(owner: string): StoredBootstrap | null;
  /** Told whenever a bootstrap was stored or confirmed. Returns the function that ends the subscription. */
  onBootstrapStored(listener: () => void): () => void;
}

export const realMePorts: MePorts = {
  gate: currentGate,
  owner: getOfflineOwner,
  readStoredBootstrap,
  onBootstrapStored,
};

/** While the gate is not open, screens draw nothing of the employee. */
export type MeSnapshot =
  | { readonly gated: true }
  | {
      readonly gated: false;
      readonly owner: string | null;
      /** Null before the first one. */
      readonly boot: MeBootstrap | null;
      readonly receivedAt: string | null;
    };

export function parseMeBootstrap(body: unknown): MeBootstrap {
  const { employee, served_capabilities: served } = recordOf(body);
  const { role_code: role, is_owner: isOwner, is_hr: isHr } = recordOf(employee);
  return {
    employee: { role_code: textOf(role), is_owner: isOwner === true, is_hr: isHr === true },
    served_capabilities: Array.isArray(served) ? served.filter((name) => typeof name === 'string') : [],
  };
}

export function readMe(ports: MePorts): MeSnapshot {
  if (ports.gate() !== 'open') return { gated: true };
  const owner = ports.owner();
  const stored = owner ? ports.readStoredBootstrap(owner) : null;
  return {
    gated: false,
    owner,
    boot: stored && parseMeBootstrap(stored.body),
    receivedAt: stored?.received_at ?? null,
  };
}
