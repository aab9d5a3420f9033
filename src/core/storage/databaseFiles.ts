/** The encrypted database of the account that owns the phone's data. */
export const VAULT_DB = 'tarvo-vault.db';
/** The next one, while an account switch builds it. */
export const NEXT_VAULT_DB = 'tarvo-vault-next.db';
/** The plain database of older builds. */
export const PLAIN_DB = 'tarvo-offline.db';
