import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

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
          body={t(state.kind === 'offline' ? 'today.check_your_connection_and_try_again' : 'today.try_again_shortly')}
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
