import { useEffect, useState } from 'react';

import { loadSavedAccounts, onSavedAccountsChange } from '@/core/session/saved-accounts/savedAccounts';
import { emptyIndex, pickableAccounts, type SavedAccount } from '@/core/session/saved-accounts/savedAccountsIndex';
import { useAuthStore } from '@/core/session/sessionStore';

/** Accounts that may sign in with a finger or a face. */
export function useSavedAccounts(): readonly SavedAccount[] {
  const [index, setIndex] = useState(emptyIndex);
  const employeeId = useAuthStore(({ user }) => user?.id ?? null);
  useEffect(() => {
    let isGone = false;
    void loadSavedAccounts().then((loaded) => isGone || setIndex(loaded));
    const stop = onSavedAccountsChange(setIndex);
    return () => {
      isGone = true;
      stop();
    };
  }, []);
  return pickableAccounts(index, employeeId);
}
