import { getVaultKv } from './storage';

const OWNER_KEY = 'offline_owner_id';

/** The employee to whom the phone's rows belong; while an owner looks at the app as somebody else, that one. */
export const getOfflineOwner = (): string | null => getVaultKv()?.getString(OWNER_KEY) || null;
export const setOfflineOwner = (employeeId: string): void => getVaultKv()?.set(OWNER_KEY, employeeId);
export const offlineOwnedBy = (userId: string | null | undefined): boolean =>
  Boolean(userId) && userId === getOfflineOwner();
