import { getVaultKv } from '@/core/storage/storage';

import { cardProfile } from '../cardProfile';
import { phoneOwner } from '../device';
import { useAuthStore } from '../sessionStore';
import { waitingCount } from '../sign-out/unsentWork';

/** Whose data is on the phone, signed in or not. */
export interface StoredAccount {
  /** As they signed in with it. */
  readonly phone: string;
  readonly fullName: string;
  /** Changes that have not reached the server and would go with the data. */
  readonly unsent: number;
}

/** In the account's own store: a forced sign-out empties the session and leaves the data. */
const PHONE_KEY = 'account.phone.v1';

export const keepAccountPhone = (phone: string): void => getVaultKv()?.set(PHONE_KEY, phone);

export function storedAccount(): StoredAccount | null {
  const owner = phoneOwner();
  if (!owner) return null;
  const { user, phone: typed } = useAuthStore.getState();
  const signedIn = user?.id === owner ? user : null;
  const phone = getVaultKv()?.getString(PHONE_KEY) ?? (signedIn && (typed ?? signedIn.phone)) ?? '';
  const fullName = signedIn?.full_name || cardProfile(owner, { phone, mustChangePw: false }).user.full_name;
  return { phone, fullName, unsent: waitingCount() };
}
