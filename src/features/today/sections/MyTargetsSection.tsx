import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { lostWords } from '@/ui/status/lostWords';

import { MyTargets } from '../parts/MyTargets';
import { SectionFrame } from './SectionFrame';
import type { LateSectionProps } from './sectionProps';

export function MyTargetsSection({ view: { ctx, links, act }, cards }: LateSectionProps) {
  const { state, vm, retry } = cards.myTargets;
  const { targetsOverview: path } = links;
  const { t } = ctx;
  if (state.kind === 'loading') {
    return (
      <SectionFrame title={t('sales.my_targets')}>
        <SkeletonCard />
      </SectionFrame>
    );
  }
  if (state.kind === 'offline' || state.kind === 'error') {
    return (
      <SectionFrame title={t('sales.my_targets')}>
        <SectionError
          title={t('today.not_loaded')}
          body={t(lostWords(state.kind !== 'offline').body)}
          retry={t('today.try_again')}
          onRetry={retry}
        />
      </SectionFrame>
    );
  }
  return (
    vm && (
      <SectionFrame title={vm.title}>
        <MyTargets vm={vm} onOpen={path ? () => act.open(path) : undefined} />
      </SectionFrame>
    )
  );
}
