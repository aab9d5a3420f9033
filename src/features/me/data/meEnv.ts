import { createContext, use } from 'react';

import type { MePorts } from './mePorts';

/** What a preview of the Me screens gives in place of the phone. */
export interface MeEnv {
  readonly ports: MePorts;
  now(): number;
  readonly online: boolean;
  /** Links lead nowhere, and nothing is written. */
  readonly inert: boolean;
  /** States in which a preview holds single screens. */
  readonly board: MeBoard;
}

export interface MeBoard {
  /** Of the list of sample approvers. */
  readonly approversFetch?: 'loading' | 'ok' | 'error';
}

/** Null in the running app. */
export const MeEnvContext = createContext<MeEnv | null>(null);

export const useMeEnv = (): MeEnv | null => use(MeEnvContext);
