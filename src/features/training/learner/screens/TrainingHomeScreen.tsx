/*
 * Shows the start page of training as one list of mixed cells. The page hook reads the home
 * answer, homeItems turns it into typed items, and Cell picks the component for each. The screen
 * itself takes out the card for continuing when that lesson is finished or the app is viewed as
 * somebody else.
 */
import { useCallback, useMemo } from 'react';

import { useViewAs } from '@/core/session/view-as/viewAs';
import { SectionTitle } from '@/ui/list/SectionTitle';

import { parseHome } from '../../data/home';
import { HOME_READ } from '../../data/homeRead';
import { useFinishedLessons } from '../../data/useFinishedLessons';
import { TrainingListPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { type HomeItem, homeItems } from '../model/homeVM';
import { ContinueCard } from '../parts/ContinueCard';
import { Areas, AssignedCell, Badges, BoardCell, Entries, Note, StatsRow } from '../parts/HomeCells';
import type { Open } from '../parts/pieces';
import { WeekCard } from '../parts/WeekCard';

export function TrainingHomeScreen() {
  const page = useTrainingPage({ path: HOME_READ, parse: parseHome, home: '/services' });
  const { ctx, nav, served, section: home } = page;
  // Selects just the flag, so the screen depends on nothing else in that store.
  const isViewing = useViewAs(({ active }) => active);
  const finished = useFinishedLessons(page.read.receivedAt);
  // The filter works on the finished list, so homeItems need not know of either reason. If the
  // answer names lesson "a7" to continue and finished holds "a7", the card goes although the
  // answer still names it.
  const items = useMemo(() => {
    const all = homeItems(ctx, { served, home });
    const next = home.state === 'ready' ? home.body.continue?.lesson_id : null;
    // its lesson does not open for who looks at the app as somebody else
    return isViewing || finished.has(next) ? all.filter(({ type }) => type !== 'continue') : all;
  }, [ctx, served, home, isViewing, finished]);
  // Depends on nav alone; what a cell shows comes in with its item.
  const draw = useCallback((item: HomeItem) => <Cell item={item} onOpen={nav.open} />, [nav]);
  return <TrainingListPage page={page} title={ctx.t('training.title')} items={items} draw={draw} />;
}

/**
 * The key is split off because some cases spread the rest of the item into a component, and a key
 * must not be among spread props.
 */
function Cell({ item: { key, ...item }, onOpen }: { item: HomeItem; onOpen: Open }) {
  switch (item.type) {
    case 'entries':
      return <Entries entries={item.entries} onOpen={onOpen} />;
    case 'stats':
      return <StatsRow vm={item.vm} />;
    case 'continue':
      return <ContinueCard vm={item.vm} onOpen={onOpen} />;
    case 'week':
      return <WeekCard vm={item.vm} />;
    case 'section': {
      const { title, link } = item;
      // Without a link both the label and the handler are undefined, so the title gets no handler
      // that would have nowhere to go.
      return <SectionTitle title={title} link={link?.label} onLink={link ? () => onOpen(link.target) : undefined} />;
    }
    case 'assigned':
      return <AssignedCell {...item} onOpen={onOpen} />;
    case 'areas':
      return <Areas areas={item.areas} onOpen={onOpen} />;
    case 'board':
      return <BoardCell {...item} />;
    case 'note':
      return <Note text={item.text} />;
    case 'badges':
      return <Badges badges={item.badges} />;
  }
}
