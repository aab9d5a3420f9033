import { BackHandler } from 'react-native';

import type { HardwareBack } from './port';

export const hardwareBack: HardwareBack = {
  onPress(listener) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
    return () => subscription.remove();
  },
  leaveApp: BackHandler.exitApp,
};
