import { glanceVM } from '../model/glanceVM';
import { GlanceCard } from '../parts/GlanceCard';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function GlanceSection({ view: { ctx, data } }: SectionProps) {
  const { glance } = data.home;
  return (
    glance && (
      <SectionFrame>
        <GlanceCard cells={glanceVM(ctx, glance)} />
      </SectionFrame>
    )
  );
}
