import { beforeEach, expect, test, vi } from 'vitest';

import { createBiometricCheck } from '@/core/lock/biometrics';
import { createBiometrics } from '@/platform/biometrics/memoryBiometrics';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createSecureStore } from '@/platform/secure-store/memorySecureStore';

import { createSavedAccounts } from './savedAccounts';
import { parseIndex, passwordKey, pickableAccounts, previousRoleOf } from './savedAccountsIndex';

const time = createFakeClock();
const account = (id: number, previousRole: string | null = null) => ({
  employeeId: String(id),
  phone: `0770${id}`,
  fullName: `Name ${id}`,
  password: `secret ${id}`,
  previousRole,
});

let phone: ReturnType<typeof start>;
function start() {
  const entries = new Map<string, string>();
  const biometrics = createBiometrics();
  const store = createSecureStore(entries);
  const accounts = createSavedAccounts({ secureStore: store, time, ...createBiometricCheck(biometrics) });
  const ids = async () => (await accounts.loadSavedAccounts()).accounts.map(({ employeeId }) => employeeId);
  const passwords = () => [...entries.keys()].filter((key) => key.startsWith('tarvo_saved_pw_')).length;
  return { ...accounts, biometrics, store, ids, passwords };
}
beforeEach(() => {
  phone = start();
});

test('remembering begins with an owner, and never without a finger or a face', async () => {
  const { rememberAccount, forgetAccount, biometrics, passwords } = phone;
  expect(await rememberAccount(account(1, 'rep'))).toBe(false);
  biometrics.enrolled = false;
  expect(await rememberAccount(account(1, 'owner'))).toBe(false);
  biometrics.enrolled = true;
  expect(await rememberAccount(account(1, 'owner'))).toBe(true);
  await forgetAccount('1');
  expect(passwords()).toBe(0);
  expect(await rememberAccount(account(2, 'rep'))).toBe(true);
});

test('a phone that an owner has borrowed keeps no password for its fingers', async () => {
  const after = (biometricEnabled: boolean) => previousRoleOf({ user: { role: 'owner' }, biometricEnabled });
  expect(await phone.rememberAccount(account(1, after(false)))).toBe(false);
  expect(await phone.rememberAccount(account(1, after(true)))).toBe(true);
});

test('the list keeps the last eight, and no password without its account', async () => {
  const { rememberAccount, loadSavedAccounts, ids, passwords } = phone;
  await rememberAccount(account(1, 'owner'));
  await Promise.all([2, 3, 4, 5, 6, 7, 8, 9].map((id) => rememberAccount(account(id))));
  expect([await ids(), passwords()]).toEqual([['9', '8', '7', '6', '5', '4', '3', '2'], 8]);
  await time.advance(1000);
  await rememberAccount({ ...account(4), phone: '0780', fullName: null });
  const { accounts } = await loadSavedAccounts();
  const savedAt = new Date(time.now()).toISOString();
  expect(accounts[0]).toEqual({ employeeId: '4', phone: '0780', fullName: 'Name 4', savedAt });
  expect(accounts).toHaveLength(8);
});

test('a password comes out only after the finger or face', async () => {
  const { rememberAccount, readSavedPassword, store, biometrics } = phone;
  await rememberAccount(account(1, 'owner'));
  expect(await readSavedPassword('1')).toEqual({ ok: true, password: 'secret 1' });
  expect(biometrics.prompts).toMatchObject([{ passcode: false }]);
  biometrics.answer = 'user_cancel';
  expect(await readSavedPassword('1')).toEqual({ ok: false, reason: 'cancelled' });
  biometrics.answer = null;
  await store.delete(passwordKey('1'));
  expect(await readSavedPassword('1')).toEqual({ ok: false, reason: 'missing' });
});

test('a wipe takes the passwords that open nothing any more', async () => {
  const { rememberAccount, forgetPasswords, ids, passwords } = phone;
  for (const id of [1, 2, 3]) await rememberAccount(account(id, 'owner'));
  await forgetPasswords('2');
  expect([await ids(), passwords()]).toEqual([['3', '2', '1'], 2]);
  await forgetPasswords(null);
  expect([await ids(), passwords()]).toEqual([[], 0]);
});

test('a locked phone has no list and loses none', async () => {
  const { rememberAccount, store, ids } = phone;
  await rememberAccount(account(1, 'owner'));
  store.locked = true;
  expect([await ids(), await rememberAccount(account(2))]).toEqual([[], false]);
  store.locked = false;
  expect(await ids()).toEqual(['1']);
});

test('names follow the signed-in employee', async () => {
  const { rememberAccount, watchSavedAccountNames, onSavedAccountsChange, ids } = phone;
  await rememberAccount(account(1, 'owner'));
  let tell: (user: { id: string; full_name: string }) => void = () => undefined;
  const subscribe = vi.fn((listener: typeof tell) => {
    tell = listener;
  });
  watchSavedAccountNames(subscribe);
  watchSavedAccountNames(subscribe);
  expect(subscribe).toHaveBeenCalledOnce();
  const names = vi.fn();
  onSavedAccountsChange(({ accounts }) => names(accounts[0]?.fullName));
  for (const name of ['Name 1', ' ', ' Sara ', 'Sara']) tell({ id: '1', full_name: name });
  await ids();
  expect(names.mock.calls).toEqual([['Sara']]);
});

test('whatever is stored gives a list', () => {
  const [good] = [{ employeeId: 'a', phone: '1', fullName: null, savedAt: '' }];
  const index = (part: object) =>
    JSON.stringify({ v: 1, enabled: 'yes', accounts: [null, { employeeId: 'b' }, good], ...part });
  const empty = { v: 1, enabled: false, accounts: [] };
  expect(parseIndex(index({}))).toEqual({ v: 1, enabled: false, accounts: [good] });
  expect([null, 'cut o', index({ v: 2 }), index({ accounts: {} })].map(parseIndex)).toEqual([
    empty,
    empty,
    empty,
    empty,
  ]);
  expect(pickableAccounts(parseIndex(index({})), 'a')).toEqual([]);
  expect(passwordKey('a/1 b')).toBe('tarvo_saved_pw_a1b');
});
