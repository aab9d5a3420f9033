import { isStillOf } from '@/core/feature/isStillOf';

import { glanceVM } from '../model/glanceVM';
import { GlanceCard } from '../parts/GlanceCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

/** Sold today, in the field now: yesterday's figures would speak of this day. */
export function GlanceSection({ view: { ctx, data, receivedAt, links, act } }: SectionProps) {
  const { glance } = data.home;
  const sales = glance?.scope === 'company' ? links.ownerDetails : links.salesAll;
  return (
    glance &&
    isStillOf('day', receivedAt, ctx.now) && (
      <SectionFrame>
        <GlanceCard cells={glanceVM(ctx, glance, sales)} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
