/*
 * Works out from a page's reads whether an offline banner, an age stamp or neither belongs above
 * the rows.
 */
import { useSaysAge } from '@/core/feature/pageReads';
import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';
import { freshnessVM } from '@/core/sync/statusLines';
import { OfflineLine } from '@/ui/read/OfflineLine';

export type ShownRead = Pick<ReadState, 'status' | 'receivedAt' | 'online' | 'stale'> & {
  readonly waiting?: boolean;
};

/** That the phone is offline, or that a refresh has failed, with the age of the oldest answer on show. */
export function FieldAge({ ctx, reads }: { ctx: ViewContext; reads: readonly ShownRead[] }) {
  const shown = reads.filter(({ status, receivedAt }) => status === 'ready' && receivedAt);
  // Sorted as text, so the first is the oldest as long as the stamps share one sortable format.
  const [oldest] = shown.flatMap(({ receivedAt }) => receivedAt ?? []).toSorted();
  // One offline read among those on show is enough to make this false; with none on show it is
  // true.
  const warn = shown.every(({ online }) => online);
  // Online with nothing stale, the age is dropped and the line stays silent.
  const at = oldest && (!warn || shown.some(({ stale }) => stale)) ? oldest : null;
  useSaysAge(at);
  // With nothing on show there is no age to give, and a waiting read alone brings the banner.
  const isOffline = at ? !warn : !oldest && reads.some(({ waiting }) => waiting);
  return (
    <OfflineLine
      banner={isOffline ? ctx.t('field.youre_offline_showing_visits_from_the') : null}
      stamp={at && freshnessVM(ctx, { at, kind: warn ? 'warn' : 'quiet' })?.text}
      warn={warn}
    />
  );
}
