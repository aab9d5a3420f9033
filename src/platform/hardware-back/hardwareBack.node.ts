import { createHardwareBack } from './memoryHardwareBack';

export const hardwareBack = createHardwareBack();
