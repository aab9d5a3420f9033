import { useEffect, useSyncExternalStore } from 'react';

import type { ChangePasswordForm } from '@/core/session/password/changePasswordForm';
import { useIsOnline, useSyncStore } from '@/core/sync/syncStore';

import { useSeconds } from './model/useSeconds';

/** Draws a password form, which counts down and looks at the network meanwhile. It is emptied with its screen. */
export function usePasswordState(form: ChangePasswordForm) {
  const state = useSyncExternalStore(form.subscribe, form.getState);
  const isOnline = useIsOnline();
  useEffect(() => useSyncStore.subscribe(form.recheck), [form]);
  useEffect(() => form.unmount, [form]);
  useSeconds(state.retryAfterS !== null, form.tick);
  return { state, isOnline };
}
