import { ctxOf } from '@/core/format/viewContext';

import { ownerSalesVM } from '../model/ownerSalesVM';
import { OwnerSales } from '../parts/OwnerSales';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function OwnerSalesSection({ view: { ctx, data, receivedAt, links, act } }: SectionProps) {
  const { variant, performance, home } = data;
  if (variant !== 'owner' || performance.kind !== 'owner_sales') return null;
  const { ownerDetails } = links;
  // "up to 27 December" is as old as the figure beside it
  const vm = ownerSalesVM(ctxOf(ctx, receivedAt), performance.data, {
    details: ownerDetails !== null,
    prev3AvgMtd: home.glance?.prev3AvgMtd ?? null,
  });
  return (
    <SectionFrame title={vm.header}>
      <OwnerSales vm={vm} onDetails={ownerDetails ? () => act.open(ownerDetails) : undefined} />
    </SectionFrame>
  );
}
