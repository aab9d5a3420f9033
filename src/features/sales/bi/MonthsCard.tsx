import { useState } from 'react';

import { BarsCard } from '@/ui/chart/BarsCard';
import type { MonthChart } from '@/ui/chart/monthChart';
import type { Isolate } from '@/ui/chart/monthFilter';

/** The bars with the legend's filter. One that another period's legend does not offer is off, or it could not be undone. */
export function MonthsCard({ vm }: { vm: MonthChart }) {
  const [isolate, setIsolate] = useState<Isolate>(null);
  return (
    <BarsCard vm={vm} isolate={vm.legend.some(({ key }) => key === isolate) ? isolate : null} onIsolate={setIsolate} />
  );
}
