import { useCallback, useEffect } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import { useScreenRead } from '@/core/feature/useScreenRead';

import type { Load } from './readPages';
import { useSocialSource } from './socialEnv';

/** A read of several pages. `walk` names what is read, so keep it in a `useCallback`; the result is null while it loads. */
export function useSocialWalk<Result extends object>(walk: (load: Load) => Promise<Result>, online: boolean) {
  const source = useSocialSource();
  const load = useCallback(() => walk((path) => source.load(path, { cache: false })), [walk, source]);
  const { data, failure, reload } = useScreenRead(load, { onFocus: true, enabled: online });
  const isLookedAt = useIsLookedAt();
  useEffect(() => {
    if (!isLookedAt) return undefined;
    let seen = source.generation();
    return source.subscribe(() => {
      if (seen !== source.generation()) void reload();
      seen = source.generation();
    });
  }, [source, isLookedAt, reload]);
  return { result: data, hasFailed: data === null && failure !== null, refresh: reload };
}
