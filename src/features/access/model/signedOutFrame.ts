import type { TextKey } from '@/core/lang/i18n';
import type { SignedOutCopy } from '@/core/session/sign-out/signedOutCopy';

/** What stands in place of the sign-in form after the server has ended or paused somebody's access. */
export interface SignedOutFrame {
  readonly kind: 'paused' | 'signed_out';
  readonly halo: 'lock' | 'person';
  readonly titleKey: TextKey;
  readonly reasonKey: TextKey | null;
  readonly noteKey: TextKey | null;
}

const PAUSED = 'login.your_access_is_paused';
const REASONS = new Set(['login.youve_been_signed_out_by_tarvo', 'login.hr_reset_your_password']);
const NOTES = new Set(['login.tarvo_data_has_been_removed_from', 'login.your_private_data_was_removed_from']);

export function signedOutFrame({ titleKey, bodyKeys }: SignedOutCopy): SignedOutFrame {
  const noteKey = bodyKeys.find((key) => NOTES.has(key)) ?? null;
  if (titleKey === PAUSED) {
    return { kind: 'paused', halo: 'lock', titleKey, reasonKey: 'login.your_access_is_paused_by_tarvo', noteKey };
  }
  return {
    kind: 'signed_out',
    halo: 'person',
    titleKey: 'login.youve_been_signed_out',
    reasonKey: REASONS.has(titleKey) ? titleKey : null,
    noteKey,
  };
}
