/*
 * Lets a provider higher in the tree hand Today its source and a few screen states through React
 * context.
 */
import { createContext, use } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';
import type { LibraryState } from '@/core/session/vaultStatus';
import type { FirstSyncLines } from '@/core/sync/statusLines';

import type { DrainSnapshot } from '../model/screenState';
import type { TodaySource } from './source';

export interface TodayEnv extends FeatureEnv<TodaySource> {
  /**
   * This and the fields below may be left out, so a reader must cope with each one missing.
   */
  readonly drain?: DrainSnapshot | null;
  readonly firstToday?: boolean;
  readonly library?: LibraryState;
  readonly loadingLines?: FirstSyncLines;
}

/** Null in the running app. */
export const TodayEnvContext = createContext<TodayEnv | null>(null);

/**
 * Gives null when no provider stands above, and the caller then needs a source of its own.
 */
export const useTodayEnv = (): TodayEnv | null => use(TodayEnvContext);
