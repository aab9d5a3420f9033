import { expect, test } from 'vitest';

import { signedOutCopy } from '@/core/session/sign-out/signedOutCopy';
import type { SignedOut } from '@/core/session/vaultStatus';

import { signedOutFrame } from './signedOutFrame';

const PAUSED = ['paused', 'login.your_access_is_paused_by_tarvo'];
const REMOVED = 'login.tarvo_data_has_been_removed_from';

test.each<[SignedOut, readonly (string | null)[]]>([
  // a pause outweighs the reason
  [{ reason: 'password_changed', wipe: 'none' }, [...PAUSED, null]],
  [{ reason: 'suspended', wipe: 'session' }, [...PAUSED, 'login.your_private_data_was_removed_from']],
  [{ reason: 'revoked', wipe: 'session' }, ['signed_out', 'login.youve_been_signed_out_by_tarvo', REMOVED]],
  [{ reason: 'revoked', wipe: 'session', wiped: false }, ['signed_out', 'login.youve_been_signed_out_by_tarvo', null]],
  [{ reason: 'password_changed', wipe: 'session' }, ['signed_out', 'login.hr_reset_your_password', REMOVED]],
  [{ reason: 'something_new', wipe: 'all_local_data' }, ['signed_out', null, REMOVED]],
])('%j', (signedOut, expected) => {
  const copy = signedOutCopy(signedOut);
  const frame = copy && signedOutFrame(copy);
  expect([frame?.kind, frame?.reasonKey, frame?.noteKey]).toEqual(expected);
});
