import { type RefObject, useRef, useState } from 'react';
import { Keyboard, type TextInput } from 'react-native';

import { hasOpenVisit, unsentCount } from '@/core/session/auth';
import { forgetAccount, readSavedPassword } from '@/core/session/saved-accounts/savedAccounts';
import type { SavedAccount } from '@/core/session/saved-accounts/savedAccountsIndex';
import type { LoginForm } from '@/core/session/sign-in/loginForm';
import type { LoginOutcome } from '@/core/session/sign-in/loginOutcome';

type Outcome = LoginOutcome | null;

/** Signs in with a saved account. `picking` is the employee whose account is being opened. */
export function usePickSaved(form: LoginForm, password: RefObject<TextInput | null>) {
  const [picking, setPicking] = useState<string | null>(null);
  const isPicking = useRef(false);

  async function signInWith({ employeeId, phone }: SavedAccount): Promise<Outcome> {
    const saved = await readSavedPassword(employeeId);
    if (!saved.ok) {
      if (saved.reason === 'cancelled') return null;
      form.fill(phone, '');
      await typeAgain(employeeId);
      return null;
    }
    Keyboard.dismiss();
    form.fill(phone, saved.password);
    const outcome = await form.submitChosen((await unsentCount()) === 0 && !hasOpenVisit());
    if (outcome?.ok === false && outcome.reason === 'bad_credentials') {
      form.blur(); // it was changed on another phone
      await typeAgain(employeeId);
    }
    return outcome;
  }

  async function typeAgain(employeeId: string): Promise<void> {
    password.current?.focus();
    await forgetAccount(employeeId);
  }

  async function pickSaved(account: SavedAccount): Promise<Outcome> {
    if (isPicking.current || form.getState().busy) return null;
    isPicking.current = true;
    setPicking(account.employeeId);
    try {
      return await signInWith(account);
    } finally {
      isPicking.current = false;
      setPicking(null);
    }
  }
  return { picking, pickSaved };
}
