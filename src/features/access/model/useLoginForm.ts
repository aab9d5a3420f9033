import { useEffect, useState, useSyncExternalStore } from 'react';

import { confirmMigrationSwitch, login, migrateLegacySession } from '@/core/session/auth';
import type { CardUser } from '@/core/session/cardUser';
import { rememberAccount, watchSavedAccountNames } from '@/core/session/saved-accounts/savedAccounts';
import { previousRoleOf } from '@/core/session/saved-accounts/savedAccountsIndex';
import { useAuthStore } from '@/core/session/sessionStore';
import { createLoginForm, type LoginForm, type LoginFormState } from '@/core/session/sign-in/loginForm';
import { isSamePhone } from '@/core/session/sign-in/signInInput';
import { storedAccount } from '@/core/session/sign-in/storedAccount';
import { useIsOnline, useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { wasLanguagePicked } from './languagePicked';
import { useSeconds } from './useSeconds';

/**
 * `switch`: a colleague signs in while somebody's session is still on the phone. `migrate`: the session of an older
 * version becomes a new one.
 */
export type LoginMode = 'plain' | 'switch' | 'migrate';

function makeForm(mode: LoginMode): LoginForm {
  let previousRole: string | null = null;
  return createLoginForm({
    mode: mode === 'migrate' ? 'migrate' : 'normal',
    submit(phone, password, options) {
      previousRole = previousRoleOf(useAuthStore.getState()); // the sign-in replaces it
      return login(phone, password, options);
    },
    migrate: migrateLegacySession,
    confirmMigrationSwitch,
    storedAccount,
    samePhone: isSamePhone,
    onSignedIn(account) {
      const fullName = useAuthStore.getState().user?.full_name || null;
      return rememberAccount({ ...account, fullName, previousRole });
    },
    isOnline: () => useSyncStore.getState().isOnline,
    languagePickedInitially: wasLanguagePicked(),
  });
}

// outside the component: it is watched for as long as the app runs, and would keep the first form with what was typed
const watchUser = (listener: (user: CardUser | null) => void) => useAuthStore.subscribe(({ user }) => listener(user));

/** An attempt may have found the phone offline while the app believes otherwise: then it may be tried again soon. */
const DOUBT_MS = 1000;

/** The sign-in form of one screen. */
export function useLoginForm(mode: LoginMode): { form: LoginForm; state: LoginFormState } {
  const [form] = useState(() => makeForm(mode));
  const state = useSyncExternalStore(form.subscribe, form.getState);
  const isOnline = useIsOnline();

  useEffect(() => {
    watchSavedAccountNames(watchUser);
    return form.unmount;
  }, [form]);

  useEffect(() => {
    if (state.online === isOnline) return undefined;
    return clock.after(isOnline ? DOUBT_MS : 0, () => form.setOnline(isOnline));
  }, [form, isOnline, state.online]);

  useSeconds(state.retryAfterS !== null, form.tick);
  return { form, state };
}
