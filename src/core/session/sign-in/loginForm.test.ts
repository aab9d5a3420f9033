/*
 * Drives the sign-in form through its methods and checks the state it shows and the calls it
 * makes, with no screen and no server. The submit port is one shared mock that is reset before
 * each test and signs employee 7 in unless a test says otherwise. Apart from the paste test, the
 * tests start from a form that is already filled, then steer it with outcomes, network changes,
 * elapsed seconds or a stored account.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { createLoginForm, type LoginFormPorts, throttleMinutes } from './loginForm';
import type { LoginOutcome } from './loginOutcome';

const submit = vi.fn<LoginFormPorts['submit']>();
const MESSAGE = 'اسم المستخدم: 0770 123 4567\nكلمة المرور: ABCD-2345-EFGH-6789';
const SIGNED_IN: LoginOutcome = { ok: true, employeeId: '7', mustChangePassword: false };
const failure = (outcome: object) => ({ ok: false, ...outcome }) as LoginOutcome;

beforeEach(() => void submit.mockReset().mockResolvedValue(SIGNED_IN));

function filled(ports: Partial<LoginFormPorts> = {}) {
  const form = createLoginForm({ submit, ...ports });
  // The Arabic digits are folded on the way in, which is why the ports are expected to get 0770.
  form.fill('٠٧٧٠', 'pw');
  return form;
}

test('a pasted message of HR fills both fields, and typing one never does', () => {
  const form = createLoginForm({ submit });
  expect([form.setPhoneText(MESSAGE), form.getState()]).toMatchObject([
    true,
    { phone: '07701234567', password: 'ABCD-2345-EFGH-6789' },
  ]);
  form.setPhone('0771');
  form.setPassword('');
  // The phone field already holds a number, so only the password is taken from the message.
  form.setPassword(MESSAGE);
  expect(form.getState()).toMatchObject({ phone: '0771', password: 'ABCD-2345-EFGH-6789' });
  // A phone field with nothing but a space counts as empty and is filled.
  form.setPhone(' ');
  form.setPassword('');
  form.setPassword(MESSAGE);
  expect(form.getState().phone).toBe('07701234567');

  const typed = createLoginForm({ submit });
  // Each call adds one character, which is not taken for a paste, so even the complete message
  // stays as typed text.
  for (let end = 1; end <= MESSAGE.length; end++) typed.setPassword(MESSAGE.slice(0, end));
  expect(typed.getState()).toMatchObject({ phone: '', password: MESSAGE });
  expect([typed.setPhoneText('٠٧٧٠ ١٢'), typed.getState().phone]).toEqual([false, '077012']);
});

test.each<[LoginOutcome, object]>([
  [SIGNED_IN, { password: '', canSubmit: false }],
  [failure({ reason: 'bad_credentials' }), { error: 'bad_credentials', password: 'pw', canSubmit: true }],
  [failure({ reason: 'try_again', code: 'network' }), { error: 'try_again', canSubmit: true }],
  [failure({ reason: 'offline' }), { online: false, disabledReason: 'login.youre_offline_signing_in_needs_an' }],
  [
    failure({ reason: 'refused', signedOut: { reason: 'revoked', wipe: 'session', wiped: true } }),
    { password: '', signedOut: { bodyKeys: ['login.tarvo_data_has_been_removed_from'] } },
  ],
  [failure({ reason: 'must_change' }), { password: '', needsChange: true }],
])('an outcome changes the form: %j', async (outcome, state) => {
  submit.mockResolvedValue(outcome);
  const form = filled();
  // Busy is set before submit first waits, so the second call already finds it and does not reach
  // the port.
  const sent = form.submit();
  expect([form.getState().busy, await form.submit()]).toEqual([true, null]); // a second tap
  expect(await sent).toEqual(outcome);
  expect(form.getState()).toMatchObject({ busy: false, outcome, ...state });
  expect(submit).toHaveBeenCalledExactlyOnceWith('0770', 'pw', { languagePicked: false, confirmedSwitch: false });
});

test('a throttle and a missing network hold back the button', async () => {
  submit.mockResolvedValue(failure({ reason: 'throttled', retryAfterS: 900 }));
  const form = filled();
  await form.submit();
  form.tick(899);
  // 900 - 899 leaves 1 second, but being offline is the reason shown first; the throttle comes
  // back into view once the phone is online.
  form.setOnline(false);
  expect(form.getState()).toMatchObject({ retryAfterS: 1, disabledReason: 'login.youre_offline_signing_in_needs_an' });
  form.setOnline(true);
  expect(form.getState()).toMatchObject({ canSubmit: false, disabledReason: 'login.too_many_attempts_try_again_in' });
  expect([await form.submit(), submit.mock.calls.length]).toEqual([null, 1]);
  // 1 - 5 stops at 0, which is stored as null and frees the button.
  form.tick(5);
  expect(form.getState()).toMatchObject({ retryAfterS: null, canSubmit: true });
  expect([null, -1, 0, 1, 60, 61, 900].map(throttleMinutes)).toEqual([0, 0, 0, 1, 1, 2, 15]);
});

test("somebody else's data is replaced only after a question, which holds for one phone number", async () => {
  const storedAccount = () => ({ phone: '0999', fullName: 'سارة حسن', unsent: 2 });
  const form = filled({ storedAccount });
  expect([await form.submit(), form.getState().switchConfirm]).toEqual([null, { firstName: 'سارة', unsent: 2 }]);
  // Cancelling gives no consent: the next submit asks once more, and the port is still not called.
  form.cancelSwitch();
  expect([form.getState().switchConfirm, await form.submit(), submit.mock.calls.length]).toEqual([null, null, 0]);
  submit.mockResolvedValueOnce(failure({ reason: 'bad_credentials' }));
  await form.confirmSwitch();
  expect(submit).toHaveBeenLastCalledWith('0770', 'pw', { languagePicked: false, confirmedSwitch: true });
  // A changed number takes the consent back, so the next submit only asks again.
  form.setPhoneText('07701');
  expect(await form.submit()).toBeNull();
  await form.submitChosen(true); // a saved account, and nothing would be lost
  expect(submit).toHaveBeenCalledTimes(2);
  expect(await filled({ storedAccount, samePhone: () => true }).submit()).toEqual(SIGNED_IN);
});

test('an older session goes its own way, and on without the password when that is held', async () => {
  const migrate = vi.fn<LoginFormPorts['submit']>(async () =>
    failure({ reason: 'confirm_switch', firstName: 'علي', unsent: 0, held: true }),
  );
  const confirmMigrationSwitch = vi.fn(async () => SIGNED_IN);
  const onSignedIn = vi.fn();
  const storedAccount = () => ({ phone: '0999', fullName: 'علي', unsent: 0 });
  // In migrate mode the form does not look at the stored account itself, so the differing number
  // 0999 raises no question before migrate is called.
  const form = filled({ mode: 'migrate', migrate, confirmMigrationSwitch, storedAccount, onSignedIn });
  form.languagePicked();
  await form.submit();
  expect(migrate).toHaveBeenCalledWith('0770', 'pw', { languagePicked: true, confirmedSwitch: false });
  expect(form.getState()).toMatchObject({ password: '', switchConfirm: { firstName: 'علي' } });
  // The password is blank by now, so the consent goes to the held sign-in instead of through
  // submit or migrate.
  expect([await form.confirmSwitch(), submit.mock.calls, onSignedIn.mock.calls]).toEqual([SIGNED_IN, [], []]);
});

test('what follows a sign-in cannot undo it, and a password does not outlive the screen', async () => {
  const onSignedIn = vi.fn(() => {
    throw new Error('no room');
  });
  const form = filled({ onSignedIn });
  expect(await form.submit()).toEqual(SIGNED_IN);
  // The callback gets the password as it was sent, although the form has emptied its own field.
  expect(onSignedIn).toHaveBeenCalledWith({ phone: '0770', password: 'pw', employeeId: '7' });
  submit.mockRejectedValue(new Error('crypto_unavailable'));
  form.setPassword('pw');
  expect(await form.submit()).toEqual({ ok: false, reason: 'try_again', code: 'exception' });

  const listener = vi.fn();
  form.subscribe(listener);
  form.blur();
  expect([form.getState().password, listener.mock.calls.length]).toEqual(['', 1]);
  form.fill('0770', 'pw');
  // Unmounting drops the listeners before it empties the password, so the count of 2 comes from
  // blur and fill alone.
  form.unmount();
  expect([form.getState().password, listener.mock.calls.length]).toEqual(['', 2]);
});
