import { type AppGate, currentGate } from '@/core/feature/gate';
import { realReadPorts } from '@/core/feature/readPorts';
import { sensitiveGateOpen } from '@/core/lock/sensitiveGate';

/** For sources behind the second lock: to them it counts like the app's own. */
export const enclavePorts = {
  ...realReadPorts,
  gate: (): AppGate => (sensitiveGateOpen() ? currentGate() : 'app_lock'),
};
