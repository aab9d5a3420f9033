import { type CameraUser, createCamera } from './memoryCamera';

declare global {
  interface Window {
    /** For development: `window.tarvoCamera = { decision: 'blocked' }`. */
    tarvoCamera?: CameraUser;
  }
}

/** The browser asks by itself when a preview starts, and without a camera the preview draws a picture. */
export const camera = createCamera(() => (window.tarvoCamera ??= { decision: 'granted' }));
