import { useCallback, useMemo, useRef, useState } from 'react';

import { appendNew } from '@/core/feature/appendNew';

import type { Load } from '../../data/readPages';
import { parsePostsPage, type PostsPage, type SocialPost } from '../../data/socialPost';
import type { SocialSource } from '../../data/socialSource';
import { useSocialRead } from '../../data/useSocialRead';
import { useSocialWalk } from '../../data/useSocialWalk';
import { postsRead } from '../../links';
import { type PostFilters, postsQuery, readPast } from './postFilters';

/** The pages after a first one. They count only while that is the first page. */
interface Later {
  readonly after: PostsPage | null;
  readonly rows: readonly SocialPost[];
  /** Those that were followed: one that comes again is the end. */
  readonly cursors: readonly string[];
  readonly next: string | null;
  readonly state: 'idle' | 'loading' | 'failed';
}

const startAt = (first: PostsPage | null): Later => ({
  after: first,
  rows: first?.items ?? [],
  cursors: [],
  next: first?.next_cursor ?? null,
  state: 'idle',
});
const idOf = ({ id }: SocialPost) => id;
const NO_PAST = { rows: [], truncated: false, days: Infinity } as const;

/** The posts of one query: its first page, the pages after it, and for "all" the days before today. */
export function usePosts(source: SocialSource, filters: PostFilters, q: string, today: string) {
  const query = useMemo(() => postsQuery(filters, q, today), [filters, q, today]);
  const read = useSocialRead(postsRead(query), parsePostsPage);
  const looksBack = filters.period === 'all';
  const walk = useCallback(
    async (load: Load) => (looksBack ? readPast(load, query, today) : NO_PAST),
    [looksBack, query, today],
  );
  const { result: past, hasFailed: noPast, refresh: refreshPast } = useSocialWalk(walk, read.online);

  const first = read.data;
  const [held, hold] = useState<Later | null>(null);
  const later = useMemo(() => (held?.after === first ? held : startAt(first)), [held, first]);
  const asked = useRef<Later | null>(null);

  async function more(): Promise<void> {
    const { next: cursor } = later;
    if (!cursor || later.cursors.includes(cursor) || later.state === 'loading' || asked.current === later) return;
    asked.current = later;
    hold({ ...later, state: 'loading' });
    const outcome = await source.load(postsRead({ ...query, cursor }), { cache: false });
    if (asked.current !== later) return;
    const page = outcome.kind === 'fresh' ? parsePostsPage(outcome.body) : null;
    if (!page) return hold({ ...later, state: 'failed' });
    hold({
      ...later,
      rows: appendNew(later.rows, page.items, idOf),
      cursors: [...later.cursors, cursor],
      next: page.next_cursor,
      state: 'idle',
    });
  }

  const rows = useMemo(() => appendNew(later.rows, past?.rows ?? [], idOf), [later.rows, past]);
  return {
    read,
    past,
    noPast,
    rows,
    more,
    paging: later.state,
    hasMore: later.next !== null && !later.cursors.includes(later.next),
    refresh(): void {
      read.refresh();
      void refreshPast();
    },
  };
}
