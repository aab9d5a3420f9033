import { storage } from '@/core/storage/storage';

/** Kept, because choosing a language on the sign-in screen restarts the app. */
const KEY = 'signin.language_picked';

export const wasLanguagePicked = (): boolean => storage.getBoolean(KEY) === true;

export function keepLanguagePicked(picked: boolean): void {
  if (picked) storage.set(KEY, true);
  else storage.remove(KEY);
}
