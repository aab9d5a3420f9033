import { bannerVM, freshnessVM } from '@/core/sync/statusLines';

import { StatusRow } from '../parts/StatusRow';
import type { SectionProps } from './sectionProps';

export function StatusSection({ view: { ctx, state, links, act } }: SectionProps) {
  const { banner, freshness, problems } = state;
  const { offlineLibrary } = links;
  // a single problem speaks for itself, right below
  const isSaid = banner?.kind === 'attention' && problems.length === 1;
  return (
    <StatusRow
      banner={isSaid ? null : bannerVM(ctx, banner)}
      freshness={freshnessVM(ctx, freshness)}
      onRetry={act.refresh}
      onBannerLink={offlineLibrary ? () => act.open(offlineLibrary) : undefined}
    />
  );
}
