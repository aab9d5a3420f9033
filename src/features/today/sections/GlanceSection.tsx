import { glanceVM } from '../model/glanceVM';
import { GlanceCard } from '../parts/GlanceCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function GlanceSection({ view: { ctx, data, links, act } }: SectionProps) {
  const { glance } = data.home;
  const sales = glance?.scope === 'company' ? links.ownerDetails : links.salesAll;
  return (
    glance && (
      <SectionFrame>
        <GlanceCard cells={glanceVM(ctx, glance, sales)} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
