import { useEffect, useEffectEvent, useRef, useState } from 'react';

/**
 * Whether a sheet is on the screen: from the moment that it is wanted until `leaveMs` after it is wanted no more.
 * `onClosed` comes once, when it is gone. A timer decides and not the animation: that one stands still in a hidden app.
 */
export function useSheetLife(wanted: boolean, leaveMs: number, onClosed?: () => void): boolean {
  const [shown, setShown] = useState(wanted);
  if (wanted && !shown) setShown(true);

  useEffect(() => {
    if (wanted || !shown) return;
    const timer = setTimeout(() => setShown(false), leaveMs);
    return () => clearTimeout(timer);
  }, [wanted, shown, leaveMs]);

  const report = useEffectEvent(() => onClosed?.());
  const wasShown = useRef(shown);
  useEffect(() => {
    if (wasShown.current && !shown) report();
    wasShown.current = shown;
  }, [shown]);

  return shown;
}
