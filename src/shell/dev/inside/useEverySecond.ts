import { useEffect, useState } from 'react';

import { clock } from '@/platform/clock/clock';

/** Draws again each second: the phone's stores are read while a screen draws, and do not call. */
export function useEverySecond(): void {
  const [, setCount] = useState(0);
  useEffect(() => clock.every(1000, () => setCount((count) => count + 1)), []);
}
