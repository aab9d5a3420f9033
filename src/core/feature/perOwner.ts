import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { useAuthStore } from '@/core/session/sessionStore';
import { getOfflineOwner } from '@/core/storage/offlineOwner';

import { forgetLastValues } from './lastValue';

const changes = createEmitter();
let held: { readonly owner: string | null; readonly values: WeakMap<object, unknown> } | null = null;

// by the employee and not by `sessionGen`, which also moves when the password opens the lock
useAuthStore.subscribe((now, before) => {
  if (now.user?.id === before.user?.id) return;
  held = null;
  forgetLastValues();
  changes.emit();
});

/** Told of every sign-in, sign-out and view-as that changes who uses the app. */
export const onEmployeeChange = changes.on;

/**
 * Memory of one employee: filters, memos, photos. It outlasts the lock, and is made anew after a sign-out or a view-as.
 * Call the result each time, and keep nothing of it in a variable of the module.
 */
export function perOwner<Value>(make: () => Value): () => Value {
  const key = {};
  return () => {
    // an account switch replaces the vault before the session
    const owner = getOfflineOwner();
    if (held?.owner !== owner) held = { owner, values: new WeakMap() };
    const { values } = held;
    if (!values.has(key)) values.set(key, make());
    return values.get(key) as Value;
  };
}

/** The same object for as long as one employee has the phone: compare it after a wait. */
export const employeeTurn: () => object = perOwner(() => ({}));

export const useEmployeeTurn = (): object => useSyncExternalStore(onEmployeeChange, employeeTurn, employeeTurn);
