import { createHardwareBack, type MemoryHardwareBack } from './memoryHardwareBack';

declare global {
  interface Window {
    /** For development: `tarvoHardwareBack.press()`. The browser's own button belongs to the router. */
    tarvoHardwareBack?: MemoryHardwareBack;
  }
}

export const hardwareBack = createHardwareBack();
window.tarvoHardwareBack = hardwareBack;
