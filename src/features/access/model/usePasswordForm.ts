import { useEffect, useState } from 'react';

import { abandonMigration, changePassword, completeMigrationChange } from '@/core/session/auth';
import { type ChangePasswordForm, createChangePasswordForm } from '@/core/session/password/changePasswordForm';
import { heldFirstLoginPassword } from '@/core/session/password/firstLoginPassword';
import { useAuthStore } from '@/core/session/sessionStore';
import { sessionGeneration } from '@/core/session/tokens/credentialLock';
import { cryptoUuid } from '@/core/storage/randomValues';
import { useSyncStore } from '@/core/sync/syncStore';

import { usePasswordState } from '../usePasswordState';

const common = {
  mode: 'forced',
  isOnline: () => useSyncStore.getState().isOnline,
  newClientUuid: cryptoUuid,
} as const;

/** A temporary password has to go. In a migration the session begins only after that. */
function makeForm(isMigration: boolean): ChangePasswordForm {
  if (isMigration)
    return createChangePasswordForm({ ...common, currentOptional: true, submit: completeMigrationChange });
  const heldCurrent = () => heldFirstLoginPassword(useAuthStore.getState().user?.id, sessionGeneration());
  return createChangePasswordForm({ ...common, heldCurrent, submit: changePassword });
}

export function usePasswordForm(isMigration: boolean) {
  const [form] = useState(() => makeForm(isMigration));
  useEffect(() => (isMigration ? abandonMigration : undefined), [isMigration]);
  return { form, ...usePasswordState(form) };
}
