import type { QueryKey } from '@tanstack/react-query';

import { queryClient } from '@/core/storage/queryCache';

/** Each is a root or the beginning of a key. Nobody waits for the new answers: on a slow line that would hold up a save. */
export function invalidate(...keys: readonly (string | QueryKey)[]): void {
  for (const key of keys) void queryClient.invalidateQueries({ queryKey: typeof key === 'string' ? [key] : key });
}
