import { KpiCard } from '@/features/targets/KpiCard';
import { kpiCardVM, kpiHidden } from '@/features/targets/kpiCardVM';
import { KPI_DETAIL_PATH } from '@/features/targets/links';

import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export const KpiSection = ({ view: { ctx, data, act } }: SectionProps) =>
  data.kpi && (
    <SectionFrame>
      <KpiCard vm={kpiCardVM(ctx, data.kpi, kpiHidden(data))} onOpen={() => act.open(KPI_DETAIL_PATH)} />
    </SectionFrame>
  );
