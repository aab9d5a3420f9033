export interface SavedAccount {
  readonly employeeId: string;
  /** As the sign-in used it. */
  readonly phone: string;
  readonly fullName: string | null;
  /** ISO 8601. */
  readonly savedAt: string;
}

export interface SavedAccountsIndex {
  readonly v: 1;
  /** Remembering begins with an owner's account, and then goes on for everybody. */
  readonly enabled: boolean;
  /** The newest first. */
  readonly accounts: readonly SavedAccount[];
}

export const MAX_SAVED_ACCOUNTS = 8;

export const emptyIndex = (): SavedAccountsIndex => ({ v: 1, enabled: false, accounts: [] });

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

function readAccount(entry: unknown): SavedAccount[] {
  const { employeeId, phone, fullName, savedAt } = (entry ?? {}) as Partial<Record<string, unknown>>;
  if (!isText(employeeId) || !isText(phone)) return [];
  return [{ employeeId, phone, fullName: isText(fullName) ? fullName : null, savedAt: isText(savedAt) ? savedAt : '' }];
}

/** Whatever is stored, this gives a list. */
export function parseIndex(text: string | null): SavedAccountsIndex {
  try {
    const { v, enabled, accounts } = JSON.parse(text ?? '{}') as Partial<Record<string, unknown>>;
    if (v !== 1 || !Array.isArray(accounts)) return emptyIndex();
    return { v, enabled: enabled === true, accounts: accounts.flatMap(readAccount).slice(0, MAX_SAVED_ACCOUNTS) };
  } catch {
    return emptyIndex();
  }
}

/**
 * The role of whose session a sign-in replaces. An owner who has not turned on the lock here may have borrowed the phone:
 * its fingers would open his account.
 */
export const previousRoleOf = (before: {
  readonly user: { readonly role: string | null } | null;
  readonly biometricEnabled: boolean;
}): string | null => (before.biometricEnabled && before.user?.role) || null;

export const shouldRemember = (before: { enabled: boolean; previousRole: string | null }): boolean =>
  before.enabled || before.previousRole === 'owner';

const others = ({ accounts }: SavedAccountsIndex, employeeId: string | null) =>
  accounts.filter((account) => account.employeeId !== employeeId);

export function upsertAccount(index: SavedAccountsIndex, account: SavedAccount): SavedAccountsIndex {
  const known = index.accounts.find(({ employeeId }) => employeeId === account.employeeId);
  const entry = { ...account, fullName: account.fullName || (known?.fullName ?? null) };
  return { v: 1, enabled: true, accounts: [entry, ...others(index, account.employeeId)].slice(0, MAX_SAVED_ACCOUNTS) };
}

export const removeAccount = (index: SavedAccountsIndex, employeeId: string): SavedAccountsIndex => ({
  ...index,
  accounts: others(index, employeeId),
});

/** Null when nothing changes. */
export function renameAccount(index: SavedAccountsIndex, employeeId: string, name: string): SavedAccountsIndex | null {
  const fullName = name.trim();
  const known = index.accounts.find((account) => account.employeeId === employeeId);
  if (!known || !fullName || known.fullName === fullName) return null;
  return {
    ...index,
    accounts: index.accounts.map((account) => (account === known ? { ...known, fullName } : account)),
  };
}

/** Everybody but the employee who is signed in. */
export const pickableAccounts = (index: SavedAccountsIndex, employeeId: string | null): readonly SavedAccount[] =>
  others(index, employeeId);

/** The secure store takes these characters only. */
export const passwordKey = (employeeId: string): string =>
  `tarvo_saved_pw_${employeeId.replaceAll(/[^A-Za-z0-9._-]/g, '')}`;
