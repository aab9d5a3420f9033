/*
 * Turns the verdict that ended a session into the keys of a title and its body lines. Special
 * cases come first, then a title is looked up by reason.
 */
import type { TextKey } from '@/core/lang/i18n';

import type { SignedOut } from '../vaultStatus';

/** Keys of the texts that tell why somebody was signed out. */
export interface SignedOutCopy {
  readonly titleKey: TextKey;
  readonly bodyKeys: readonly TextKey[];
}

const PAUSED = 'login.your_access_is_paused';
const PAUSED_BY = 'login.your_access_is_paused_by_tarvo';
const TITLES: Readonly<Record<string, TextKey>> = {
  terminated: 'login.youve_been_signed_out_by_tarvo',
  revoked: 'login.youve_been_signed_out_by_tarvo',
  password_changed: 'login.hr_reset_your_password',
};

/** Null after the employee's own sign-out, which explains itself. */
export function signedOutCopy(state: SignedOut | null): SignedOutCopy | null {
  if (!state || state.reason === 'signed_out') return null;
  const { reason, wipe, wiped = wipe !== 'none' } = state;
  // Tested before the reason, so password_changed with wipe none reads as a pause, not as a
  // password reset.
  if (wipe === 'none') return { titleKey: PAUSED, bodyKeys: [PAUSED_BY] };
  if (reason === 'suspended') {
    return {
      titleKey: PAUSED,
      bodyKeys: [PAUSED_BY, ...(wiped ? ['login.your_private_data_was_removed_from' as const] : [])],
    };
  }
  // A reason without an entry, such as device_replaced, gets the general title; wiped: false
  // leaves the body empty.
  return {
    titleKey: TITLES[reason] ?? 'login.youve_been_signed_out',
    bodyKeys: wiped ? ['login.tarvo_data_has_been_removed_from'] : [],
  };
}
