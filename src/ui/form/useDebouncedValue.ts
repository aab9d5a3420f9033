import { useEffect, useState } from 'react';

import { clock } from '@/platform/clock/clock';

export const SEARCH_INPUT_DEBOUNCE_MS = 300;

/** What was typed, once the typing has stopped for `ms`. A cleared search shows everything again at once. */
export function useDebouncedValue(value: string, ms = SEARCH_INPUT_DEBOUNCE_MS): string {
  const [settled, setSettled] = useState(value);
  useEffect(() => clock.after(value.trim() ? ms : 0, () => setSettled(value)), [value, ms]);
  return settled;
}
