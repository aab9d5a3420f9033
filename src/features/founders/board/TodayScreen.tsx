import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { useEveryMinute } from '@/core/feature/useEveryMinute';
import { useNow } from '@/core/feature/useNow';
import { formatNumber } from '@/core/format/numbers';
import { markFoundersFirstFrame } from '@/core/launch/launch';

import { counted } from '../copy/amounts';
import { joinCopy } from '../copy/copy';
import { useBoardCopy } from '../copy/useBoardCopy';
import { AskBar } from '../kit/AskEntry';
import { block, cells, type FlatFrameItem } from '../kit/flatItems';
import { FoundersFlatFrame } from '../kit/FoundersFlatFrame';
import { FoundersSection } from '../kit/FoundersSection';
import { PullControl } from '../kit/PullControl';
import { Quiet } from '../kit/Quiet';
import { readItems } from '../kit/readItems';
import { RowNotice } from '../kit/RowNotice';
import { FOUNDERS_ASK_PATH, FOUNDERS_HIDDEN_PATH, FOUNDERS_TASKS_PATH } from '../links';
import { LongPressMenuProvider } from '../menu/LongPressMenu';
import type { FoundersTask } from '../task-sheets/task';
import { TaskRow } from '../tasks/TaskRow';
import { TaskSheet } from '../tasks/TaskSheet';
import { BoardHeader } from './BoardHeader';
import { sinceYesterday } from './boardList';
import { Pulse } from './Pulse';
import { type FoundersToday, useFoundersToday } from './today';
import { useAlertActs } from './useAlertActs';
import { useAlertItems } from './useAlertItems';

/** The founders' day: what was sold, and what needs them. */
export const TodayScreen = () => (
  <LongPressMenuProvider>
    <Board />
  </LongPressMenuProvider>
);

function Board() {
  useEveryMinute();
  const { t } = useBoardCopy();
  const router = useRouter();
  const read = useFoundersToday();
  const acts = useAlertActs();
  const alertItems = useAlertItems(acts);
  const [task, setTask] = useState<FoundersTask | null>(null);
  // on the skeleton already: the launch would wait for the data
  useEffect(markFoundersFirstFrame, []);

  const tasksItems = (tasks: readonly FoundersTask[]): FlatFrameItem[] => [
    block('title-tasks', () => (
      <FoundersSection
        title={t('founders.tasks_today')}
        link={{ label: t('founders.all_tasks'), onPress: () => router.push(FOUNDERS_TASKS_PATH) }}
      />
    )),
    ...cells(
      tasks,
      ({ id }) => `task-${id}`,
      (each) => <TaskRow task={each} onPress={() => setTask(each)} />,
    ),
  ];
  const items = readItems(read, t('founders.board_error'), (board) => [
    block('pulse', () => <Pulse pulse={board.pulse} />),
    block('attention', () => <Attention board={board} />),
    ...(acts.notice ? [block('act-error', () => <RowNotice of={acts} rows={board.alerts} />)] : []),
    ...alertItems(board.alerts),
    ...(board.tasks_today.length > 0 ? tasksItems(board.tasks_today) : []),
    block('ask', () => <AskBar onPress={() => router.push(FOUNDERS_ASK_PATH)} />),
  ]);
  return (
    <>
      <FoundersFlatFrame items={items} header={<BoardHeader />} refreshControl={<PullControl />} />
      <TaskSheet task={task} onClose={() => setTask(null)} />
      {acts.sheets}
    </>
  );
}

/** Over the alerts: how they changed, and the way to those that are hidden. */
function Attention({ board }: { board: FoundersToday }) {
  const { t, r, lang } = useBoardCopy();
  const router = useRouter();
  const { alerts, counts, since_yesterday: server } = board;
  const since = sinceYesterday(alerts, server, useNow());
  const changes = joinCopy([
    since.new > 0 ? counted(lang, 'new_since', since.new) : null,
    since.resolved ? counted(lang, 'resolved_since', since.resolved) : null,
  ]);
  return (
    <>
      <FoundersSection
        title={t('founders.attention')}
        link={{
          label: t('founders.hidden_link', { n: formatNumber(counts.hidden + counts.reminders, lang) }),
          onPress: () => router.push(FOUNDERS_HIDDEN_PATH),
        }}
      />
      <View style={{ marginTop: -6, marginBottom: 8 }}>
        {alerts.length === 0 && <Quiet text={t('founders.nothing_to_do')} />}
        {changes && <Quiet text={r(changes)} />}
      </View>
    </>
  );
}
