import { useSaysAge } from '@/core/feature/pageReads';
import { useSignInNeeded } from '@/core/session/signInNeeded';
import { bannerVM, freshnessVM } from '@/core/sync/statusLines';

import { StatusRow } from '../parts/StatusRow';
import type { SectionProps } from './sectionProps';

export function StatusSection({ view: { ctx, state, links, act } }: SectionProps) {
  const { banner, freshness } = state;
  const { offlineLibrary } = links;
  const signInNeeded = useSignInNeeded();
  useSaysAge(freshness?.at ?? null);
  return (
    <StatusRow
      banner={bannerVM(ctx, banner, signInNeeded)}
      freshness={freshnessVM(ctx, freshness)}
      onRetry={act.refresh}
      onBannerLink={offlineLibrary ? () => act.open(offlineLibrary) : undefined}
    />
  );
}
