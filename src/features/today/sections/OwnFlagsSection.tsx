import { withFlagged } from '@/features/targets/visitFlagsVM';
import { Card } from '@/ui/list/Card';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import { useVisitsPath } from '../data/useVisitsPath';
import { RowShell, RowWords } from '../parts/RowShell';
import { SectionFrame } from './SectionFrame';
import type { LateSectionProps } from './sectionProps';

export function OwnFlagsSection({ view: { act }, cards: { ownFlags: vm } }: LateSectionProps) {
  const path = useVisitsPath();
  return (
    vm && (
      <SectionFrame>
        <Card>
          <RowShell target={path && withFlagged(path)} onOpen={act.open} label={joinA11y(vm.title, vm.meta)}>
            {(trailing) => (
              <>
                <Tile tone="amber" icon="alert" />
                <RowWords title={vm.title} meta={vm.meta} />
                {trailing}
              </>
            )}
          </RowShell>
        </Card>
      </SectionFrame>
    )
  );
}
