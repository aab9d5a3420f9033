/*
 * Lists the user's tasks under a filter, with three counts above. The list and the counts come
 * from two reads: the first follows the chosen tab, the second doesn't, so the counts hold still
 * while the tabs change. Both the cards and the counts judge dates against the same local day.
 */
import { useCallback, useMemo, useState } from 'react';

import { useNow } from '@/core/feature/useNow';
import { useT } from '@/core/lang/useT';
import { LongList } from '@/ui/list/LongList';

import { localDateStr } from '../../base/localDays';
import { CountStrip } from '../../kit/CountStrip';
import { CrmPage } from '../../kit/CrmPage';
import { TONES } from '../../kit/ink';
import { ListPad } from '../../kit/ListPad';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { TabBar } from '../../kit/TabBar';
import { isOpenTask, isOverdue, type RepTask, type TaskFilter, useMyTasks } from '../data/repTasks';
import { TaskCard } from '../parts/TaskCard';

export function TasksScreen() {
  const t = useT();
  const now = useNow();
  // A plain date string compares equal all day long, so the row renderer below, which depends on
  // it, is not rebuilt each time the clock moves.
  const today = useMemo(() => localDateStr(new Date(now)), [now]);
  const [filter, setFilter] = useState<TaskFilter>('open');
  const query = useMyTasks(filter);
  const openTasks = useMyTasks().data;
  // Wraps each task with the key for the list. The array stays the same until the data changes,
  // which spares the list needless work.
  const items = useMemo(() => (query.data ?? []).map((task) => ({ key: task.id, task })), [query.data]);
  const renderItem = useCallback(
    ({ item }: { item: { task: RepTask } }) => (
      <ListPad>
        <TaskCard key={item.task.id} task={item.task} today={today} />
      </ListPad>
    ),
    [today],
  );
  // A dash means that the tasks are not there yet, whereas 0 means that none match.
  const count = (keep: (task: RepTask) => boolean) => openTasks?.filter(keep).length ?? '—';
  const counts = [
    { label: t('repTasks.filter_open'), value: count(isOpenTask) },
    { label: t('repTasks.dueToday'), value: count(({ due_date }) => due_date === today) },
    { label: t('repTasks.overdue'), value: count((task) => isOverdue(task, today)), color: TONES.red.fg },
  ];
  // Given to the list as its header, so the counts, tabs and notices scroll along with the tasks
  // and remain when the list is empty.
  const head = (
    <ListPad>
      <CountStrip counts={counts} />
      <TabBar
        tabs={(['open', 'done', 'all'] as const).map((key) => [key, t(`repTasks.filter_${key}`)])}
        value={filter}
        onChange={setFilter}
      />
      <QueryNotice query={query} />
      {query.data?.length === 0 && <Notice text={t('repTasks.none')} />}
    </ListPad>
  );
  return (
    <CrmPage title={t('repTasks.title')}>
      <LongList data={items} renderItem={renderItem} ListHeaderComponent={head} />
    </CrmPage>
  );
}
