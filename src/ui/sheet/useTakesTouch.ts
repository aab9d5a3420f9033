import { useEffect, useState } from 'react';

/** Within this time a second tap belongs to the first: Android counts a double tap in the same way. */
const DOUBLE_TAP_MS = 300;

/**
 * Whether an open sheet heeds touches. The second tap on the button that opened it was not meant for it: it would close
 * the sheet by its backdrop, or answer a question that nobody has read.
 */
export function useTakesTouch(open: boolean, after = DOUBLE_TAP_MS): boolean {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSettled(true), after);
    return () => clearTimeout(timer);
  }, [after]);
  return open && isSettled;
}
