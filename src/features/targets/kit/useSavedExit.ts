import { useCallback, useState } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { screenReader } from '@/platform/screen-reader/screenReader';

const SEEN_MS = 1200;

/** After a save: `leave` says it aloud, and the screen goes back when its "saved" has been seen. */
export function useSavedExit(text: string, home?: string): { readonly isSaved: boolean; leave(): void } {
  const [isSaved, setIsSaved] = useState(false);
  const goBack = useLeaveAfter(SEEN_MS, home);
  const leave = useCallback(() => {
    setIsSaved(true);
    screenReader.announce(text);
    goBack();
  }, [text, goBack]);
  return { isSaved, leave };
}
