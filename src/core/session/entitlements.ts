import { create } from 'zustand';

import type { KvStore } from '@/core/storage/memoryKv';
import { getVaultKv } from '@/core/storage/storage';

import { isViewingAs } from './view-as/viewAs';

/** Names of work areas that the server has switched on for the employee. */
export type Entitlements = readonly string[];

const KEY = 'entitlements.v1';

/** The server sends a list of names or a record of switches. */
function namesIn(value: unknown): Entitlements {
  if (Array.isArray(value)) return value.filter((name) => typeof name === 'string');
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, on]) => (on === true ? [name] : []));
}

export function createEntitlements(kv: () => KvStore | null) {
  function stored(): Entitlements {
    try {
      return namesIn(JSON.parse(kv()?.getString(KEY) ?? '[]'));
    } catch {
      return [];
    }
  }

  // a background task asks in a process that has fetched nothing yet
  const useNames = create<{ names: Entitlements }>(() => ({ names: stored() }));
  const getEntitlements = (): Entitlements => useNames.getState().names;

  return {
    getEntitlements,
    /** As the bootstrap has them; null for none. */
    setEntitlements(value: unknown): void {
      const names = namesIn(value);
      useNames.setState({ names });
      try {
        kv()?.set(KEY, JSON.stringify(names));
      } catch {
        // the next bootstrap brings them again
      }
    },
    isEntitled: (name: string): boolean => getEntitlements().includes(name),
    /** Gives the function that ends the subscription. */
    onEntitlementsChange: (listener: () => void): (() => void) => useNames.subscribe(listener),
    useEntitlement: (name: string): boolean => useNames(({ names }) => names.includes(name)),
  };
}

export const { getEntitlements, setEntitlements, isEntitled, onEntitlementsChange, useEntitlement } =
  createEntitlements(getVaultKv);

/** Whether field work may be sent now. What an owner does while looking at somebody else's app is nobody's work. */
export const isCrmWorkAllowed = (): boolean => isEntitled('crm') && !isViewingAs();

export class NotEntitledError extends Error {
  override name = 'NotEntitledError';
  readonly code = 'not_entitled';
  constructor(readonly entitlement: string) {
    super(`not_entitled:${entitlement}`);
  }
}
