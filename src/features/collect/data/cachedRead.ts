import { type CachedRead, type CachedReadOptions, useCachedRead } from '@/core/feature/useCachedRead';

/** Every read of the area lies under it, so that one change can make all of them stale. */
export const COLLECT_QUERY_ROOT = 'collect';

/** A read that opens with its last answer, also without a network. */
export const useCollectRead = <Data>(
  key: readonly unknown[],
  path: string | null,
  options: CachedReadOptions<Data>,
): CachedRead<Data> => useCachedRead([COLLECT_QUERY_ROOT, ...key], path, { ownMoney: true, ...options });
