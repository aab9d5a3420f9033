import { TeamProgress } from '../parts/TeamProgress';
import { SectionFrame } from './SectionFrame';
import type { LateSectionProps } from './sectionProps';

export const TeamProgressSection = ({ view: { act }, cards: { progress: vm } }: LateSectionProps) =>
  vm && (
    <SectionFrame title={vm.title}>
      <TeamProgress rows={vm.rows} onOpen={act.open} />
    </SectionFrame>
  );
