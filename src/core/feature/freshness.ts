import type { Freshness } from '@/core/sync/statusLines';

import type { FetchState } from './FeatureEnv';

/** Younger data goes without a word. */
export const FRESH_MS = 15 * 60_000;

/** Whether a screen has to say how old its data is. `at`: when the server last confirmed it. */
export function freshness(at: string | null | undefined, now: number, fetch: FetchState): Freshness | null {
  if (!at) return null;
  if (fetch === 'error') return { at, kind: 'warn' };
  return now - Date.parse(at) > FRESH_MS ? { at, kind: 'quiet' } : null;
}
