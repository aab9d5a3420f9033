import { setStringAsync } from 'expo-clipboard';

import type { Clipboard } from './port';

export const clipboard: Clipboard = {
  write: (text) => setStringAsync(text).catch(() => false),
};
