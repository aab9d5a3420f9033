import { Note } from '@/ui/status/Note';

import { repPiecesVM, unlinkedVM } from '../model/piecesVM';
import { PiecesCard } from '../parts/PiecesCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function MySalesSection({ view: { ctx, data, links, act } }: SectionProps) {
  const { performance } = data;
  if (performance.kind !== 'rep_sales') return null;
  if (!performance.data.linked) {
    const { header, note } = unlinkedVM(ctx, performance.data.period);
    return (
      <SectionFrame title={header}>
        <Note text={note} />
      </SectionFrame>
    );
  }
  const vm = repPiecesVM(ctx, performance.data);
  const { salesAll } = links;
  return (
    <SectionFrame title={vm.header}>
      <PiecesCard vm={vm} link={ctx.t('today.details')} onLink={salesAll ? () => act.open(salesAll) : undefined} />
    </SectionFrame>
  );
}
