import { rqDecisionItems } from '@/features/requests/rqRows';
import { useRqMe } from '@/features/requests/useRqMe';

import { ownerSignVM } from '../model/ownerSignVM';
import { OwnerSignCard } from '../parts/OwnerSignCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function OwnerSignSection({ view: { ctx, data, links, act } }: SectionProps) {
  const decisions = rqDecisionItems(ctx, useRqMe());
  const vm = ownerSignVM(ctx, data.ownerWaiting, links.approval, decisions);
  return (
    vm && (
      <SectionFrame>
        <OwnerSignCard vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
