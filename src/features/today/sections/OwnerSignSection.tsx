import { ownerSignVM } from '../model/ownerSignVM';
import { OwnerSignCard } from '../parts/OwnerSignCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function OwnerSignSection({ view: { ctx, data, links, act } }: SectionProps) {
  const vm = ownerSignVM(ctx, data.ownerWaiting, links.approval);
  return (
    vm && (
      <SectionFrame>
        <OwnerSignCard vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
