import { useDeferredValue } from 'react';

import { PulseCard } from '@/ui/list/PulseCard';

import { useTodayEnv } from '../data/todayEnv';
import { LoadingSales } from '../parts/LoadingSales';
import { CountryManagerSales } from '../team-sales/CountryManagerSales';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** It may stand in the first frame, which must neither load its schemas nor wait for its reads. */
export function TeamSalesSection({ view: { ctx, data, links, act } }: SectionProps) {
  const isPastFirstFrame = useDeferredValue(true, false);
  if (useTodayEnv()) return null;
  return (
    <SectionFrame>
      {isPastFirstFrame ? (
        <CountryManagerSales ctx={ctx} data={data} links={links} onOpen={act.open} onRefresh={act.refresh} />
      ) : (
        <PulseCard style={{ padding: 16 }}>
          <LoadingSales />
        </PulseCard>
      )}
    </SectionFrame>
  );
}
