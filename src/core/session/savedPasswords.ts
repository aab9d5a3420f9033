import type { Wipe } from './wipeRecords';

/** Forgets the password that an employee lets this phone remember; null for everybody's. */
type Forget = (employeeId: string | null) => unknown;

let forget: Forget = () => undefined;

export function setPasswordForgetter(next: Forget): void {
  forget = next;
}

const OF_NO_USE: readonly string[] = ['terminated', 'revoked', 'password_changed'];

/** A remembered password outlives a sign-out, but not the end of what it opens. */
export async function forgetPasswordsAfter({ level, reason, owner }: Omit<Wipe, 'receipt'>): Promise<void> {
  if (level === 'all_local_data') await forget(null);
  else if (owner && OF_NO_USE.includes(reason)) await forget(owner);
}
