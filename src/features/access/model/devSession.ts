import { createContext, use } from 'react';

import type { Language } from '@/core/lang/i18n';
import type { BiometricCapability } from '@/core/lock/biometrics';
import type { UnlockMachine } from '@/core/lock/unlockMachine';

import type { LibraryProgress } from './libraryProgress';

/** Facts that a preview of the screens gives in place of the phone and its session. */
export interface DevSession {
  readonly unlockMachine?: UnlockMachine;
  readonly biometricEnabled?: boolean;
  readonly capability?: BiometricCapability;
  readonly hrLanguage?: Language | null;
  readonly library?: LibraryProgress;
}

/** Null in the running app. */
export const DevSessionContext = createContext<DevSession | null>(null);

export const useDevSession = (): DevSession | null => use(DevSessionContext);
