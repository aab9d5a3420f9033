import { Camera as native } from 'expo-camera';

import type { Camera } from './port';

export const camera: Camera = {
  permission: () => native.getCameraPermissionsAsync(),
  requestPermission: () => native.requestCameraPermissionsAsync(),
};
