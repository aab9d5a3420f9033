import { restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';

import type { Brightness } from './port';

export const brightness: Brightness = {
  raise: () => setBrightnessAsync(1).catch(() => undefined),
  restore: () => restoreSystemBrightnessAsync().catch(() => undefined),
};
