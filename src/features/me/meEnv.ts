import { createContext, use } from 'react';

import type { MePorts } from './readMe';

/** What a preview of the Me screens gives in place of the phone. */
export interface MeEnv {
  readonly ports: MePorts;
  now(): number;
  /** Links lead nowhere. */
  readonly inert: boolean;
}

/** Null in the running app. */
export const MeEnvContext = createContext<MeEnv | null>(null);

export const useMeEnv = (): MeEnv | null => use(MeEnvContext);
