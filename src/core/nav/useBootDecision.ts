import { useSyncExternalStore } from 'react';

import { bootDecided } from './signals';

export type BootDecision = 'pending' | 'decided';

const current = (): BootDecision => (bootDecided.fired() ? 'decided' : 'pending');

/** Whether it is known what becomes of the restored session. Draws again when it is. */
export const useBootDecision = (): BootDecision => useSyncExternalStore(bootDecided.on, current, current);
