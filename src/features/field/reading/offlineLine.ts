/*
 * Gives as plain data what a report says of its answers' age: a banner when offline, a stamp of
 * the oldest answer, or null for nothing to say.
 */
import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';
import { freshnessVM } from '@/core/sync/statusLines';

export type ShownRead = Pick<ReadState, 'status' | 'receivedAt' | 'online' | 'stale' | 'refreshing' | 'refresh'> & {
  readonly waiting?: boolean;
};

/** That the phone is offline, or that a refresh has failed, with the age of the oldest answer on show. */
export function offlineLine(ctx: ViewContext, reads: readonly ShownRead[]) {
  const banner = ctx.t('field.youre_offline_showing_visits_from_the');
  const shown = reads.filter(({ status, receivedAt }) => status === 'ready' && receivedAt);
  const [at] = shown.flatMap(({ receivedAt }) => receivedAt ?? []).toSorted();
  // Nothing on show means no age; the banner then appears just for a waiting read.
  if (!at) return reads.some(({ waiting }) => waiting) ? { banner, stamp: null, warn: false } : null;
  const warn = shown.every(({ online }) => online);
  // All online and none stale needs no word. Past this point `warn` means a stale answer while
  // online, and its absence means offline.
  if (warn && !shown.some(({ stale }) => stale)) return null;
  const stamp = freshnessVM(ctx, { at, kind: warn ? 'warn' : 'quiet' })?.text ?? null;
  return { banner: warn ? null : banner, stamp, warn };
}
