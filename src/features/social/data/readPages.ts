import { appendNew } from '@/core/feature/appendNew';
import { UnreadableError } from '@/core/feature/failureOf';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import type { ReadOutcome } from '@/core/sync/pull/readState';

import { parsePostsPage, type SocialPost } from './socialPost';

export type Load = (path: string) => Promise<ReadOutcome>;
export interface Pages {
  readonly rows: readonly SocialPost[];
  readonly truncated: boolean;
}

/**
 * Follows the cursors of a list to its end, or for `budget` pages. A cursor that comes again is the end. Rejects when a
 * page does not come.
 */
export async function readPages(
  load: Load,
  pathAt: (cursor: string | null) => string,
  budget = Infinity,
): Promise<Pages> {
  const asked = new Set<string | null>();
  let rows: readonly SocialPost[] = [];
  let cursor: string | null = null;
  while (!asked.has(cursor)) {
    if (asked.size >= budget) return { rows, truncated: true };
    asked.add(cursor);
    const outcome = await load(pathAt(cursor));
    const page = outcome.kind === 'fresh' ? parsePostsPage(outcome.body) : null;
    if (!page) throw outcome.kind === 'fresh' ? new UnreadableError() : new NoAnswerError(outcome.kind);
    rows = appendNew(rows, page.items, ({ id }) => id);
    cursor = page.next_cursor;
  }
  return { rows, truncated: false };
}
