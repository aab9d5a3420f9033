import { bannerVM, freshnessVM } from '@/core/sync/statusLines';

import { StatusRow } from '../parts/StatusRow';
import type { SectionProps } from './sectionProps';

export function StatusSection({ view: { ctx, state, links, act } }: SectionProps) {
  const { banner, freshness } = state;
  const { offlineLibrary } = links;
  return (
    <StatusRow
      banner={bannerVM(ctx, banner)}
      freshness={freshnessVM(ctx, freshness)}
      onRetry={act.refresh}
      onBannerLink={offlineLibrary ? () => act.open(offlineLibrary) : undefined}
    />
  );
}
