/*
 * Shows the searchable directory. The snapshot's people are grouped by team, the groups go through
 * directoryVM with the query and filter, and the result feeds the head and the list. Grouping is
 * memoised apart from the view model, so typing doesn't sort again.
 */
import { Redirect } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';

import { useSaysAge } from '@/core/feature/pageReads';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { clock } from '@/platform/clock/clock';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Frame } from '@/ui/read/Frame';

import type { DirectoryPerson } from '../../colleagues';
import { useDirectory } from '../data/directorySource';
import { type DirectoryItem, directoryVM, type Filter, prepareSearch } from '../model/directoryVM';
import { groupByTeam } from '../model/teams';
import { DirectoryCell } from '../parts/DirectoryCell';
import { DirectoryHead } from '../parts/DirectoryHead';

const DEBOUNCE_MS = 150;
/**
 * One shared array: a new [] at each render would look like a changed list, and so redo the
 * grouping and the effect below.
 */
const NOBODY: readonly DirectoryPerson[] = [];

export function DirectoryScreen() {
  const { snapshot, now, online, fetch } = useDirectory();
  const ctx = useCtx(now);
  const nav = useNav();
  const [typed, setTyped] = useState('');
  const [filter, setFilter] = useState<Filter>('all');
  const query = useDebouncedValue(typed, DEBOUNCE_MS);

  // A gated snapshot falls back to the defaults instead of returning here, since the hooks below
  // must run in every render.
  const { people = NOBODY, lastPulledAt = null, data } = snapshot.gated ? {} : snapshot;
  useSaysAge(lastPulledAt);
  const [myTeam, lang] = [data?.team ?? null, ctx.lang];
  const groups = useMemo(() => groupByTeam(people, myTeam, lang), [people, myTeam, lang]);
  // The effect returns what clock.after gives, which React calls as the cleanup when people
  // changes or the screen closes.
  useEffect(() => clock.after(0, () => prepareSearch(people)), [people]); // once the rows are drawn
  const vm = useMemo(
    () => directoryVM(ctx, { groups, lastPulledAt, online, refreshFailed: fetch === 'error', query, filter }),
    [ctx, groups, lastPulledAt, online, fetch, query, filter],
  );
  // Kept the same between renders, so that a keystroke alone doesn't hand the list a new
  // renderItem.
  const draw = useCallback(
    ({ item }: { item: DirectoryItem }) => (
      <DirectoryCell ctx={ctx} item={item} onOpen={(target) => nav.open(target)} onClear={() => setTyped('')} />
    ),
    [ctx, nav],
  );

  // Stays after the last hook and before served is read: while gated, the screen shows nothing and
  // doesn't redirect yet.
  if (snapshot.gated) return null;
  if (!snapshot.served) return <Redirect href="/" />;
  return (
    <Frame>
      <DirectoryHead vm={vm} typed={typed} onType={setTyped} onFilter={setFilter} onBack={() => nav.back()} />
      <LongList
        // another search begins at the top
        key={`${filter}|${query}`}
        data={vm.items}
        renderItem={draw}
        refreshControl={<PullToRefresh />}
      />
    </Frame>
  );
}
