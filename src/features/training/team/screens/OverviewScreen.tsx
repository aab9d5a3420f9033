/*
 * Shows training across the company in tabs, with rows that unfold and further pages that load on
 * request. The tab picks both the address and its parser; the first answer is merged with the
 * pages loaded after it before the items are made.
 */
import { useLocalSearchParams } from 'expo-router';
import { useCallback, useMemo, useState } from 'react';

import { overviewReadPath } from '../../data/overview';
import { TrainingListPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { overviewItems, overviewTab } from '../model/overviewVM';
import type { MoreAction, TeamItem } from '../model/teamItem';
import { TeamCell } from '../parts/TeamCell';
import { OVERVIEW_PARSERS, useOverviewPages, withPages } from './useOverviewPages';

/** Training across the whole company. */
export function OverviewScreen() {
  const params = useLocalSearchParams();
  // The address parameter only sets the starting tab. Later changes come from `onChoose`.
  const [tab, setTab] = useState(() => overviewTab(params['tab']));
  const [expanded, setExpanded] = useState(false);
  const { pages, load, clear } = useOverviewPages();
  const page = useTrainingPage({
    path: overviewReadPath(tab),
    parse: OVERVIEW_PARSERS[tab],
    needs: 'overview',
    home: '/services',
  });
  const { ctx, nav, served, section: first } = page;
  const canOpenJourney = served.team;
  const items = useMemo(() => {
    const overview = first.state === 'ready' ? { ...first, body: withPages(first.body, pages) } : first;
    return overviewItems(ctx, { tab, overview, expanded, canOpenJourney });
  }, [ctx, tab, first, pages, expanded, canOpenJourney]);

  // The cursor of the first answer marks which answer the later pages belong to. Brands have no
  // pages, so there it is null, as it is before an answer is ready.
  const from = first.state === 'ready' && first.body.tab !== 'brands' ? first.body.answer.next_cursor : null;
  const draw = useCallback(
    (item: TeamItem) => {
      // Unfolding and loaded pages belong to the old tab, so both are reset together with the
      // switch.
      function onChoose(key: string): void {
        setTab(overviewTab(key));
        setExpanded(false);
        clear();
      }
      // "expand" shows rows already here, and the other action fetches. With a first cursor 'a'
      // and a button holding 'b', the call is `load(tab, 'a', 'b')`.
      function onMore(action: MoreAction, cursor: string | null): void {
        if (action === 'expand') setExpanded(true);
        else if (cursor !== null) void load(tab, from ?? cursor, cursor);
      }
      return <TeamCell item={item} h={{ onOpen: nav.open, onChoose, onMore }} />;
    },
    [nav, tab, from, load, clear],
  );
  return <TrainingListPage page={page} title={ctx.t('training.across_tarvo')} items={items} draw={draw} />;
}
