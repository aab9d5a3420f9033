import { flagPath } from '@/features/field/links';
import { withFlagged } from '@/features/targets/visitFlagsVM';

import { useVisitsPath } from '../data/useVisitsPath';
import { TeamFlagsCard } from '../parts/TeamFlagsCard';
import { SectionFrame } from './SectionFrame';
import type { LateSectionProps } from './sectionProps';

export function TeamFlagsSection({ view: { act }, cards: { teamFlags: vm } }: LateSectionProps) {
  const path = useVisitsPath();
  return (
    vm && (
      <SectionFrame>
        <TeamFlagsCard
          vm={vm}
          rowTarget={({ flagId }) => (path ? flagPath(flagId) : null)}
          allTarget={path && withFlagged(path)}
          onOpen={act.open}
        />
      </SectionFrame>
    )
  );
}
