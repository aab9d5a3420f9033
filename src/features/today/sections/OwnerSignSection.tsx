import { rqDecisionItems } from '@/features/requests/rqRows';
import { useRqMe } from '@/features/requests/useRqMe';

import { useTodayEnv } from '../data/todayEnv';
import { ownerSignVM } from '../model/ownerSignVM';
import { isDecidedHere } from '../model/pulseVM';
import { OwnerSignCard } from '../parts/OwnerSignCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function OwnerSignSection({ view: { ctx, data, state, links, act } }: SectionProps) {
  // the summary is the phone's own, whoever a preview shows
  const isPreview = useTodayEnv() !== null;
  const summary = useRqMe(!isPreview);
  const unsigned = data.ownerWaiting.filter(({ entityRef }) => !isDecidedHere(state.items.get(entityRef)));
  const vm = ownerSignVM(ctx, unsigned, links.approval, isPreview ? [] : rqDecisionItems(ctx, summary));
  return (
    vm && (
      <SectionFrame>
        <OwnerSignCard vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
