import { expect, test, vi } from 'vitest';

import { createChangePasswordForm } from './changePasswordForm';
import type { ChangeResult } from './changeResult';
import { checkPasswordRules, passwordRuleRow } from './passwordRules';

test.each([
  ['six characters', 'old', '123456', '123456', [true, true, true]],
  ['five', 'old', '12345', '12345', [false, true, true]],
  ['three that take two places each', 'old', '😀😀😀', '😀😀😀', [false, true, true]],
  ['the current password', 'old one', 'old one', 'old one', [true, false, true]],
  ['nothing', 'old', '', '', [false, false, false]],
  ['another confirmation', 'old', '123456', '123457', [true, true, false]],
])('a new password of %s', (_name, current, next, confirm, [longEnough, differsFromCurrent, confirmMatches]) => {
  const ok = longEnough && differsFromCurrent && confirmMatches;
  expect(checkPasswordRules(current, next, confirm)).toEqual({ longEnough, differsFromCurrent, confirmMatches, ok });
});

test('a rule turns red when somebody has typed, or when the server says so', () => {
  const row = (serverRed: boolean, ok: boolean, typed: boolean) => passwordRuleRow({ serverRed, ok, typed });
  const rows = [row(false, false, false), row(false, false, true), row(false, true, true), row(true, true, true)];
  expect(rows).toEqual(['untouched', 'failing', 'met', 'failing']);
});

const LOST: ChangeResult = { ok: false, reason: 'try_again', retryable: true };

function open(mode: 'forced' | 'voluntary' = 'forced') {
  const submit = vi.fn(async (): Promise<ChangeResult> => LOST);
  const phone = { online: true, uuids: 0 };
  const form = createChangePasswordForm({
    mode,
    heldCurrent: () => (mode === 'forced' ? 'temporary' : null),
    isOnline: () => phone.online,
    newClientUuid: () => `uuid-${++phone.uuids}`,
    submit,
  });
  const type = (next: string) => {
    form.set('next', next);
    form.set('confirm', next);
  };
  return { form, submit, phone, type };
}

test('a change whose answer was lost is sent again as the same one, until somebody types', async () => {
  const { form, submit, type } = open();
  type('my own one');
  submit.mockRejectedValueOnce(new Error('no answer'));
  await form.save();
  expect(form.getState()).toMatchObject({ formError: 'try_again', canSave: true });
  await form.save();
  type('a better one');
  await form.save();
  const sent = (next: string, clientUuid: string) => [{ current: 'temporary', next, clientUuid, mode: 'forced' }];
  expect(submit.mock.calls).toEqual([
    sent('my own one', 'uuid-1'),
    sent('my own one', 'uuid-1'),
    sent('a better one', 'uuid-2'),
  ]);
});

test.each<[string, ChangeResult, string | null, object]>([
  ['made', { ok: true }, null, { done: true, next: '', confirm: '' }],
  ['of a session that is over', { ok: false, reason: 'terminal' }, null, { next: '', formError: null }],
  ['while offline', { ok: false, reason: 'offline' }, 'uuid-1', { formError: 'offline', next: 'my own one' }],
  ['refused for good', { ...LOST, retryable: false }, null, { formError: 'try_again' }],
])('a change that is %s', async (_name, result, uuid, state) => {
  const { form, submit, type } = open();
  type('my own one');
  submit.mockResolvedValueOnce(result);
  expect(await form.save()).toEqual(result);
  expect(form.getState()).toMatchObject({ ...state, busy: false });
  expect(form.pendingClientUuid()).toBe(uuid);
});

test('the temporary password serves until the server refuses it; then it has to be typed', async () => {
  const { form, submit, type } = open();
  type('temporary');
  expect(form.getState()).toMatchObject({ currentPrefilled: true, canSave: false });
  type('my own one');
  const wrong = { field: 'current_password', code: 'wrong' };
  const short = { field: 'new_password', code: 'too_short' };
  submit.mockResolvedValueOnce({ ok: false, reason: 'fields', fields: [wrong, short] });
  await form.save();
  expect(form.getState()).toMatchObject({
    currentError: 'login.temporary_password_wrong',
    serverRuleFailures: ['longEnough'],
    currentPrefilled: false,
    canSave: false,
  });
  form.set('current', 'TEMPORARY');
  expect(form.getState()).toMatchObject({ currentError: null, serverRuleFailures: [], canSave: true });
});

test('somebody who changes it by choice types the current one, and reads other errors', async () => {
  const { form, submit, type } = open('voluntary');
  type('my own one');
  expect(form.getState()).toMatchObject({ currentPrefilled: false, canSave: false });
  form.set('current', 'old one');
  const fields = [{ field: 'new_password', code: 'same_as_current' }];
  submit.mockResolvedValueOnce({ ok: false, reason: 'fields', fields });
  await form.save();
  expect(form.getState()).toMatchObject({ nextError: 'auth.passwordChangeFailed', canSave: true });
});

test('too many tries hold up the next one, whatever is typed; so does the loss of the network', async () => {
  const { form, submit, phone, type } = open();
  const canSave = () => form.getState().canSave;
  type('my own one');
  submit.mockResolvedValueOnce({ ok: false, reason: 'throttled', retryAfterS: 8 });
  await form.save();
  type('a better one');
  form.tick(5);
  expect([canSave(), form.getState().retryAfterS]).toEqual([false, 3]);
  form.tick(5);
  expect([canSave(), form.getState().retryAfterS]).toEqual([true, null]);
  phone.online = false;
  form.recheck();
  expect([canSave(), await form.save()]).toEqual([false, null]);
});

test('a screen that goes away takes the passwords along, and hears nothing more', async () => {
  const { form, type } = open();
  const listener = vi.fn();
  form.subscribe(listener);
  type('my own one');
  form.blur();
  expect(form.getState()).toMatchObject({ current: '', next: '', confirm: '' });
  type('my own one');
  listener.mockClear();
  const saving = form.save();
  form.unmount();
  listener.mockClear();
  await saving;
  expect(listener).not.toHaveBeenCalled();
  expect(form.getState().next).toBe('');
});
