/** The encrypted database of the account that owns the phone's data. */
export const VAULT_DB_NAME = 'tarvo-vault.db';
/** The next one, while an account switch builds it. */
export const VAULT_NEXT_DB_NAME = 'tarvo-vault-next.db';
/** The plain database of older builds. */
export const LEGACY_DB_NAME = 'tarvo-offline.db';
