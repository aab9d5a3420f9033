import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

import type { Splash } from './port';

// what is drawn below looks the same: fading out would show the logo twice
setOptions({ duration: 0 });

export const splash: Splash = {
  async keep() {
    await preventAutoHideAsync();
  },
  hide: hideAsync,
};
