/*
 * Drives the sign-out dialogue through fakes and reads its state after each move, then checks
 * which text keys signedOutCopy picks for a verdict. The flow tests build theirs with `dialogue`,
 * which keeps two numbers apart: the count taken before anything is asked, and what signing out or
 * sending finds. Moving them between calls plays a queue that changes meanwhile.
 */
import { expect, test, vi } from 'vitest';

import { signedOutCopy } from './signedOutCopy';
import type { SignOutResult } from './signOut';
import { createSignOutFlow } from './signOutFlow';

function dialogue(unsent: number) {
  // signOut and sendNow read this object when they run, so a test changes their answer by setting
  // phone.unsent; `counted` stays as it was unless it is moved too.
  const phone = { unsent };
  const signOut = vi.fn(async ({ confirmed = false } = {}): Promise<SignOutResult> =>
    phone.unsent > 0 && !confirmed ? { needsConfirm: phone.unsent } : { signedOut: true },
  );
  const sendNow = vi.fn(async () => phone);
  const releasePrivacy = vi.fn();
  const counted = { unsent };
  const flow = createSignOutFlow({ unsentCount: () => counted.unsent, signOut, sendNow, releasePrivacy });
  return { phone, counted, signOut, sendNow, releasePrivacy, ...flow };
}

test('with nothing unsent there is one question', async () => {
  const { start, confirm, signOut, releasePrivacy, getState, cancel } = dialogue(0);
  // Nothing has been asked yet: the state is idle, so this must not reach signOut.
  await confirm();
  await start();
  expect([getState(), signOut.mock.calls]).toEqual([{ kind: 'confirm' }, []]);
  cancel();
  await start();
  // Both calls find the state at confirm, but the first sets isLeaving before it waits, so the
  // second returns at once.
  await Promise.all([confirm(), confirm()]);
  expect([getState(), signOut.mock.calls, releasePrivacy.mock.calls.length]).toEqual([
    { kind: 'signed_out' },
    [[{ confirmed: true }]],
    1,
  ]);
});

test('unsent work can be sent first, or be lost on purpose', async () => {
  const { phone, start, sendFirst, sendNow, signOutAnyway, getState, cancel } = dialogue(2);
  const sheet = (n: number, sending = false) => ({ kind: 'sheet', n, sending });
  await start();
  expect(getState()).toEqual(sheet(2));
  phone.unsent = 1;
  // The sheet is marked as sending before the first await, so a second call returns without
  // another sendNow.
  const sent = sendFirst();
  expect([getState(), await sendFirst(), await sent, getState()]).toEqual([
    sheet(2, true),
    undefined,
    undefined,
    sheet(1),
  ]);
  expect(sendNow).toHaveBeenCalledOnce();
  // A failed try keeps the number the sheet had, here 1.
  sendNow.mockRejectedValueOnce(new Error('offline'));
  await sendFirst();
  expect(getState()).toEqual(sheet(1));

  const late = sendFirst();
  cancel();
  await late;
  expect(getState()).toEqual({ kind: 'idle' }); // the sheet does not come back
  await start();
  phone.unsent = 0;
  await sendFirst();
  expect(getState()).toEqual({ kind: 'idle' });
  await start(); // everything was sent between the two counts
  expect(getState()).toEqual({ kind: 'signed_out' });

  const other = dialogue(1);
  await other.start();
  await other.signOutAnyway();
  expect([other.getState().kind, await signOutAnyway()]).toEqual(['signed_out', undefined]);
});

test('what goes out by itself meanwhile is not warned of', async () => {
  const { counted, start, recount, getState } = dialogue(2);
  await start();
  counted.unsent = 1;
  await recount();
  expect(getState()).toEqual({ kind: 'sheet', n: 1, sending: false });
  // With 0 left there is nothing to lose, so the sheet gives way to the plain question.
  counted.unsent = 0;
  await recount();
  expect(getState()).toEqual({ kind: 'confirm' });
});

const PAUSED = 'login.your_access_is_paused';
const REMOVED = 'login.tarvo_data_has_been_removed_from';
// Each row holds a state, then the title key followed by the body keys, or null for no text.
test.each([
  [null, null],
  [{ reason: 'signed_out', wipe: 'session' }, null],
  [{ reason: 'password_changed', wipe: 'none' }, [PAUSED, `${PAUSED}_by_tarvo`]],
  [
    { reason: 'suspended', wipe: 'all_local_data' },
    [PAUSED, `${PAUSED}_by_tarvo`, 'login.your_private_data_was_removed_from'],
  ],
  [{ reason: 'revoked', wipe: 'session', wiped: false }, ['login.youve_been_signed_out_by_tarvo']],
  [{ reason: 'terminated', wipe: 'session' }, ['login.youve_been_signed_out_by_tarvo', REMOVED]],
  [{ reason: 'password_changed', wipe: 'session' }, ['login.hr_reset_your_password', REMOVED]],
  [{ reason: 'device_replaced', wipe: 'session' }, ['login.youve_been_signed_out', REMOVED]],
] as const)('%j says why', (state, keys) => {
  const copy = signedOutCopy(state);
  expect(copy && [copy.titleKey, ...copy.bodyKeys]).toEqual(keys);
});
