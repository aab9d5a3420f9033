import { useCallback, useState } from 'react';

import { useIsOnline, useSyncStore } from '@/core/sync/syncStore';

import type { SendEnd } from './onlineWrite';

/** Why the last send did not go through. That the phone is offline is said for as long as it is. */
export function useNotice() {
  const [{ text, isOffline }, set] = useState<{ text: string | null; isOffline: boolean }>({
    text: null,
    isOffline: false,
  });
  const isOnline = useIsOnline();
  const tell = useCallback(
    (words: string | null, end?: SendEnd) =>
      set({ text: words, isOffline: end?.kind === 'offline' && !useSyncStore.getState().isOnline }),
    [],
  );
  return [isOffline && isOnline ? null : text, tell] as const;
}
