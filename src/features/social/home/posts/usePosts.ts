/*
 * Gathers the rows of one query from two sources: pages that go on by cursor, and a look back that
 * runs when the period is "all". Both start from the same memoised query. The first page comes
 * from `useSocialRead`, later ones from `useLaterPages`, and the past is merged in last.
 */
import { useCallback, useMemo } from 'react';

import { appendNew } from '@/core/feature/appendNew';

import type { Load } from '../../data/readPages';
import { parsePostsPage, type PostsPage, type SocialPost } from '../../data/socialPost';
import type { SocialSource } from '../../data/socialSource';
import { useSocialRead } from '../../data/useSocialRead';
import { useSocialWalk } from '../../data/useSocialWalk';
import { postsRead } from '../../links';
import { type PostFilters, postsQuery, readPast } from './postFilters';
import { useLaterPages } from './useLaterPages';

const idOf = ({ id }: SocialPost) => id;
/**
 * Stands in when there is no look back. It is not null, so the tab does not wait for a past, and
 * `Infinity` days never count as shortened.
 */
const NO_PAST = { rows: [], truncated: false, days: Infinity } as const;

/** The posts of one query: its first page, the pages after it, and for "all" the days before today. */
export function usePosts(source: SocialSource, filters: PostFilters, q: string, today: string) {
  // `walk` depends on this object, so a new one on each render would make a new walk each time.
  const query = useMemo(() => postsQuery(filters, q, today), [filters, q, today]);
  const path = postsRead(query);
  const read = useSocialRead(path, parsePostsPage);
  const looksBack = filters.period === 'all';
  const walk = useCallback(
    async (load: Load) => (looksBack ? readPast(load, query, today) : NO_PAST),
    [looksBack, query, today],
  );
  const { result: past, hasFailed: noPast, refresh: refreshPast } = useSocialWalk(walk, read.online);

  // An answer that is not fresh gives null, which `useLaterPages` turns into the failed state.
  async function loadPage(cursor: string): Promise<PostsPage | null> {
    const outcome = await source.load(postsRead({ ...query, cursor }), { cache: false });
    return outcome.kind === 'fresh' ? parsePostsPage(outcome.body) : null;
  }
  const { state: paging, hasMore, more, ...pages } = useLaterPages(path, read.data, loadPage);

  // The past goes at the end whatever its dates, because `postsItems` sorts the rows anyway.
  const rows = useMemo(() => appendNew(pages.rows, past?.rows ?? [], idOf), [pages.rows, past]);
  return {
    read,
    past,
    noPast,
    rows,
    more,
    paging,
    hasMore,
    // The later pages need no call here: they are read again once a new first page arrives.
    refresh(): void {
      read.refresh();
      void refreshPast();
    },
  };
}
