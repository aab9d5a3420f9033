/*
 * Offers the ways into news to the rest of the app: links for Today and rows for the hub. Both
 * read the same served paths, and a gated reader gets the set of no links.
 */
import { useMemo } from 'react';

import { type EntryLinks, type HubOffer, item } from '@/core/feature/area';
import { usePathContext } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';

import { type NewsLinks, NO_NEWS_LINKS } from './data/newsBootstrap';
import { realNewsPaths } from './data/newsPaths';

/** From the bootstrap alone: Today's first frame waits for no post. */
function useNewsLinks(): NewsLinks {
  const context = usePathContext(realNewsPaths());
  return context.gated ? NO_NEWS_LINKS : context.served;
}

export function useNewsTodayLinks(): EntryLinks {
  const news = useNewsLinks();
  // The wrapper keeps its identity until the links change, so readers that compare it are not set
  // off by each render.
  return useMemo(() => ({ news }), [news]);
}

export function useNewsHub(ctx: ViewContext): HubOffer {
  const { feed, myPosts } = useNewsLinks();
  return useMemo(() => {
    // `item` gives a list, so each entry is spread and may add no row at all.
    const company = [
      ...item(ctx, { key: 'news', title: 'common.company_news', icon: 'mega', tone: 'stone', target: feed }),
      ...item(ctx, { key: 'post_news', title: 'news.my_posts', icon: 'pencil', tone: 'trust', target: myPosts }),
    ];
    return { rows: { company } };
  }, [ctx, feed, myPosts]);
}
