/*
 * Prepares the company posts for the inbox in three memoised steps: visible posts, groups, then
 * cells. Each step is redone only when its own inputs change.
 */
import { useMemo } from 'react';

import { newsServed } from './data/newsBootstrap';
import { useNews } from './data/useNews';
import { companyCells, type FeedCell, feedGroups, visiblePosts } from './model/feedVM';

export interface CompanyFeed {
  /**
   * All visible posts, whatever the limit.
   */
  readonly count: number;
  readonly cells: readonly FeedCell[];
}

/** The posts for the inbox, of which the first `limit` are written out: 0 for the count alone. Null without news. */
export function useCompanyFeed(limit: number) {
  const { snapshot, ctx, fetch, refreshing, refresh } = useNews();
  // A gated snapshot leaves the other fields undefined, which ends in an empty list and a null
  // feed.
  const { data: boot, posts, local, outbox } = snapshot.gated ? { data: null } : snapshot;
  // With a limit of 0 nothing is grouped, but the posts are still counted.
  const isShown = limit > 0;
  const visible = useMemo(() => (posts && local ? visiblePosts(posts, local) : []), [posts, local]);
  const groups = useMemo(() => feedGroups(isShown ? visible : [], ctx.now), [isShown, visible, ctx.now]);
  const feed = useMemo(
    (): CompanyFeed | null =>
      newsServed(boot) && outbox
        ? { count: visible.length, cells: companyCells(ctx, { groups, outbox, boot, limit }) }
        : null,
    [ctx, boot, visible, groups, outbox, limit],
  );
  return { feed, fetch, refreshing, refresh };
}
