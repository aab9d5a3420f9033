import type { Wipe } from '../sign-out/wipeRecords';
import { forgetPasswords } from './savedAccounts';

const OF_NO_USE: ReadonlySet<string> = new Set(['terminated', 'revoked', 'password_changed']);

/** A remembered password outlives a sign-out, but not the end of what it opens. */
export async function forgetPasswordsAfter({ level, reason, owner }: Omit<Wipe, 'receipt'>): Promise<void> {
  if (level === 'all_local_data') await forgetPasswords(null);
  else if (owner && OF_NO_USE.has(reason)) await forgetPasswords(owner);
}
