import { getVaultKv } from '@/core/storage/storage';

/** Small marks of the signed-in employee, such as what they have seen already. Nothing is kept while no vault is open. */
export const todayKv = {
  get: (key: string): string | null => getVaultKv()?.getString(key) ?? null,
  set: (key: string, value: string): void => getVaultKv()?.set(key, value),
  remove: (key: string): void => void getVaultKv()?.remove(key),
};
