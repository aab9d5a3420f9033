import { type CameraUser, createCamera } from './memoryCamera';

export const cameraUser: CameraUser = { decision: 'granted' };
export const camera = createCamera(() => cameraUser);
