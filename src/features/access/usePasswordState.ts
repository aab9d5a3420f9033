import { useEffect, useSyncExternalStore } from 'react';

import type { TextKey } from '@/core/lang/i18n';
import type { ChangePasswordForm } from '@/core/session/password/changePasswordForm';
import { readPendingChange } from '@/core/session/password/pendingChange';
import { useIsOnline, useSyncStore } from '@/core/sync/syncStore';

import { useSeconds } from './model/useSeconds';

/** Draws a password form, which counts down and looks at the network meanwhile. It is emptied with its screen. */
export function usePasswordState(form: ChangePasswordForm) {
  const state = useSyncExternalStore(form.subscribe, form.getState);
  const isOnline = useIsOnline();
  useEffect(() => useSyncStore.subscribe(form.recheck), [form]);
  useEffect(() => form.unmount, [form]);
  useSeconds(state.retryAfterS !== null, form.tick);
  // a try of which nobody knows what became may have changed the password
  const isUnsure = state.formError === 'try_again' && readPendingChange() !== null;
  const errorKey: TextKey | null =
    state.formError && (isUnsure ? 'login.password_may_be_saved' : 'login.couldnt_save_try_again');
  return { state, isOnline, errorKey };
}
