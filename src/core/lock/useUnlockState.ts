import { useSyncExternalStore } from 'react';

import type { UnlockMachine, UnlockMachineState } from './unlockMachine';

export const useUnlockState = ({ subscribe, getState }: UnlockMachine): UnlockMachineState =>
  useSyncExternalStore(subscribe, getState);
