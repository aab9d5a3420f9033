import { useState } from 'react';

import { listOf, textOf } from '@/core/feature/parse';
import { storedJson } from '@/core/feature/storedJson';

/** In the employee's vault, so the next person on the phone finds none of it. */
const stored = storedJson('collect-plan:day', (list) => listOf(list, textOf));

/** The accounts that the collector means to visit today. Each is kept with its day, so yesterday's plan is no plan. */
export function useDayPlan(today: string) {
  const [entries, setEntries] = useState(() => stored.get() ?? []);
  const has = (acc: string) => entries.includes(`${today} ${acc}`);
  function toggle(acc: string): void {
    const entry = `${today} ${acc}`;
    const others = entries.filter((each) => each.startsWith(today) && each !== entry);
    const next = has(acc) ? others : [...others, entry];
    stored.set(next);
    setEntries(next);
  }
  return { has, toggle };
}
