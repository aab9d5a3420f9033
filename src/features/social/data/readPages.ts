import { appendNew } from '@/core/feature/appendNew';
import type { ReadOutcome } from '@/core/sync/pull/readState';

import { parsePostsPage, type SocialPost } from './socialPost';

export type Load = (path: string) => Promise<ReadOutcome>;
export type PagesResult =
  | { readonly kind: 'ready'; readonly rows: readonly SocialPost[]; readonly truncated: boolean }
  | { readonly kind: 'offline' | 'failed' };

/** Follows the cursors of a list to its end, or for `budget` pages. A cursor that comes again is the end. */
export async function readPages(
  load: Load,
  pathAt: (cursor: string | null) => string,
  budget = Infinity,
): Promise<PagesResult> {
  const asked = new Set<string | null>();
  let rows: readonly SocialPost[] = [];
  let cursor: string | null = null;
  while (!asked.has(cursor)) {
    if (asked.size >= budget) return { kind: 'ready', rows, truncated: true };
    asked.add(cursor);
    const outcome = await load(pathAt(cursor));
    const page = outcome.kind === 'fresh' ? parsePostsPage(outcome.body) : null;
    if (!page) return { kind: outcome.kind === 'offline' ? 'offline' : 'failed' };
    rows = appendNew(rows, page.items, ({ id }) => id);
    cursor = page.next_cursor;
  }
  return { kind: 'ready', rows, truncated: false };
}
