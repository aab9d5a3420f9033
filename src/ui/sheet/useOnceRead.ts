import { createContext, useEffect, useState } from 'react';

/** A sheet takes 300 ms to come up, and after that nobody reads and chooses any sooner. */
export const READ_MS = 600;

/** What a sheet holds comes up under the finger. */
export const InSheet = createContext(false);

const UNREAD = { pointerEvents: 'none' } as const;

/** For the style of a button that decides: an impatient second tap would press it unread. */
export function useOnceRead(comesUnderFinger: boolean) {
  const [isRead, setIsRead] = useState(!comesUnderFinger);
  useEffect(() => {
    if (isRead) return undefined;
    const timer = setTimeout(() => setIsRead(true), READ_MS);
    return () => clearTimeout(timer);
  }, [isRead]);
  return isRead ? null : UNREAD;
}
