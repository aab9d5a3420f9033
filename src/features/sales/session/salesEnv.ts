import { createContext, use } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';

import type { BiState } from '../biStore';
import type { SalesSource } from '../source';
import type { VendaroSession } from './vendaroSession';

/** What a preview gives the sales screens in place of the phone. */
export interface SalesEnv extends FeatureEnv<SalesSource> {
  readonly board?: { readonly session?: Partial<VendaroSession>; readonly bi?: Partial<BiState> };
}

export const SalesEnvContext = createContext<SalesEnv | null>(null);
export const useSalesEnv = (): SalesEnv | null => use(SalesEnvContext);
