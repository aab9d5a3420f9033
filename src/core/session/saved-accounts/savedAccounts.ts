import { createEmitter } from '@/core/async/emitter';
import { createFifo } from '@/core/async/fifo';
import { authenticate, capability } from '@/core/lock/biometrics';
import { clock, type Clock } from '@/platform/clock/clock';
import type { SecureStore } from '@/platform/secure-store/port';
import { secureStore } from '@/platform/secure-store/secureStore';

import {
  emptyIndex,
  parseIndex,
  passwordKey,
  removeAccount,
  renameAccount,
  type SavedAccountsIndex,
  shouldRemember,
  upsertAccount,
} from './savedAccountsIndex';

const INDEX_KEY = 'tarvo_saved_accounts_v1';

interface Ports {
  secureStore: Pick<SecureStore, 'get' | 'set' | 'delete'>;
  capability: typeof capability;
  authenticate: typeof authenticate;
  time: Pick<Clock, 'now'>;
}

interface SignedIn {
  readonly employeeId: string;
  readonly phone: string;
  readonly fullName: string | null;
  readonly password: string;
  /** The role of who was signed in before. */
  readonly previousRole: string | null;
}

type SavedPassword =
  | { readonly ok: true; readonly password: string }
  | { readonly ok: false; readonly reason: 'missing' | 'cancelled' };

interface NamedUser {
  readonly id?: string | null;
  readonly full_name?: string | null;
}

/** Accounts that may sign in on this phone with a finger or a face in place of the password. */
export function createSavedAccounts({ secureStore: store, time, ...biometrics }: Ports) {
  const inTurn = createFifo();
  const changes = createEmitter<[SavedAccountsIndex]>();
  let isWatching = false;

  const read = async () => parseIndex(await store.get(INDEX_KEY));
  async function write(index: SavedAccountsIndex): Promise<void> {
    await store.set(INDEX_KEY, JSON.stringify(index), 'afterFirstUnlock');
    changes.emit(index);
  }
  const dropPassword = (employeeId: string) => store.delete(passwordKey(employeeId)).catch(() => undefined);

  async function remember({ password, previousRole, ...account }: SignedIn): Promise<boolean> {
    const index = await read();
    if (!shouldRemember({ enabled: index.enabled, previousRole })) return false;
    if (!(await biometrics.capability()).enrolled) return false;
    await store.set(passwordKey(account.employeeId), password, 'whenUnlocked');
    const next = upsertAccount(index, { ...account, savedAt: new Date(time.now()).toISOString() });
    await write(next);
    const kept = new Set(next.accounts.map(({ employeeId }) => employeeId));
    for (const { employeeId } of index.accounts) if (!kept.has(employeeId)) await dropPassword(employeeId);
    return true;
  }

  const noteAccountName = (employeeId: string, fullName: string): Promise<void> =>
    inTurn(async () => {
      const next = renameAccount(await read(), employeeId, fullName);
      if (next) await write(next);
    }).catch(() => undefined);

  return {
    loadSavedAccounts: (): Promise<SavedAccountsIndex> => inTurn(read).catch(emptyIndex),
    /** After a sign-in. Answers whether the account was remembered. */
    rememberAccount: (account: SignedIn): Promise<boolean> => inTurn(() => remember(account)).catch(() => false),
    forgetAccount: (employeeId: string): Promise<void> =>
      inTurn(async () => {
        await dropPassword(employeeId);
        await write(removeAccount(await read(), employeeId));
      }).catch(() => undefined),
    /** For a password that opens nothing any more; null forgets everybody. Throws when one is still there. */
    forgetPasswords: (employeeId: string | null): Promise<void> =>
      inTurn(async () => {
        if (employeeId) return store.delete(passwordKey(employeeId));
        const index = await read();
        for (const account of index.accounts) await store.delete(passwordKey(account.employeeId));
        await write({ ...index, accounts: [] });
      }),
    noteAccountName,
    /** Asks for the finger or face first; the phone's passcode will not do. */
    async readSavedPassword(employeeId: string): Promise<SavedPassword> {
      try {
        if ((await biometrics.authenticate()) !== 'ok') return { ok: false, reason: 'cancelled' };
        const password = await store.get(passwordKey(employeeId));
        return password ? { ok: true, password } : { ok: false, reason: 'missing' };
      } catch {
        return { ok: false, reason: 'cancelled' };
      }
    },
    onSavedAccountsChange: changes.on,
    /** Keeps the names in the list up to date. Only the first call of a process counts. */
    watchSavedAccountNames(subscribe: (listener: (user: NamedUser | null) => void) => unknown): void {
      if (isWatching) return;
      isWatching = true;
      let seen = '';
      subscribe((user) => {
        if (!user?.id || !user.full_name) {
          seen = '';
          return;
        }
        const pair = JSON.stringify([user.id, user.full_name]);
        if (pair !== seen) void noteAccountName(user.id, user.full_name);
        seen = pair;
      });
    },
  };
}

export const {
  loadSavedAccounts,
  rememberAccount,
  forgetAccount,
  forgetPasswords,
  noteAccountName,
  readSavedPassword,
  onSavedAccountsChange,
  watchSavedAccountNames,
} = createSavedAccounts({ secureStore, capability, authenticate, time: clock });
