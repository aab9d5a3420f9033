import { usePulseHandoff } from '@/core/launch/launch';

import { PulseNeedsCard } from '../parts/PulseNeedsCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function PulseSection({ view: { ctx, pulse, act } }: SectionProps) {
  const { ecgMode } = usePulseHandoff();
  if (!pulse) return null;
  const isOne = pulse.inline?.details?.count === 1;
  return (
    <SectionFrame>
      <PulseNeedsCard
        vm={pulse}
        mode={ecgMode}
        labels={{ viewDetails: ctx.t(isOne ? 'today.view_details' : 'today.view_all_waiting') }}
        onEcgMeasured={act.onCardMeasured}
        onOpen={act.open}
      />
    </SectionFrame>
  );
}
