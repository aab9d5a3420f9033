import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isStillOf } from '@/core/feature/isStillOf';
import { useNow } from '@/core/feature/useNow';
import { baghdadDay } from '@/core/format/days';

import { useBoardCopy } from '../copy/useBoardCopy';
import { useFoundersSelf } from '../data/me';
import { Chips } from '../kit/Chips';
import { FoundersFlatFrame } from '../kit/FoundersFlatFrame';
import { FoundersHeader } from '../kit/FoundersHeader';
import { PullControl } from '../kit/PullControl';
import { readItems } from '../kit/readItems';
import { RowNotice } from '../kit/RowNotice';
import { Segmented } from '../kit/Segmented';
import { LongPressMenuProvider, useLongPressOpener } from '../menu/LongPressMenu';
import type { TaskPrefill } from '../task-sheets/newTask';
import { NewTaskSheet } from '../task-sheets/NewTaskSheet';
import type { RemindTarget } from '../task-sheets/reminder';
import { RemindSheet } from '../task-sheets/RemindSheet';
import type { FoundersTask } from '../task-sheets/task';
import { NewButton } from './NewButton';
import { taskSub, tasksSub, whoChips } from './taskCopy';
import { TaskSheet } from './TaskSheet';
import { tasksItems } from './tasksItems';
import { cancelReminder, type Segment, SEGMENTS, useFoundersTasks } from './tasksPage';
import { useRowAct } from './useRowAct';

const BLANK: TaskPrefill = { title: '' };
const NOBODY = { employee_id: '', founders: [] };

/** What the founders have given others to do. */
export const TasksScreen = () => (
  <LongPressMenuProvider>
    <Tasks />
  </LongPressMenuProvider>
);

function Tasks() {
  const { t, r, lang } = useBoardCopy();
  const self = useFoundersSelf().data ?? NOBODY;
  const [segment, setSegment] = useState<Segment>('open');
  const [who, setWho] = useState('everyone');
  const [task, setTask] = useState<FoundersTask | null>(null);
  const [prefill, setPrefill] = useState<TaskPrefill | null>(null);
  const [remind, setRemind] = useState<RemindTarget | null>(null);
  const page = useFoundersTasks(segment, who);
  const openMenu = useLongPressOpener();
  const now = useNow();

  const today = baghdadDay(now);
  const { data } = page;
  // who is late was counted on the day of the answer
  const counts = data && (isStillOf('day', page.dataUpdatedAt, now) ? data.counts : { ...data.counts, late: 0 });
  const cancels = useRowAct(cancelReminder);
  const { press: cancel, busy: cancelling } = cancels;
  // the same list until something in it changes: laying out a thousand rows again costs a third of a second
  const tasks = useMemo(() => {
    const hold = (held: FoundersTask): void =>
      openMenu?.({
        title: held.title,
        sub: r(taskSub(held, lang)),
        open: () => setTask(held),
        tail: [
          {
            key: 'remind',
            icon: 'bell',
            label: t('founders.act_remind'),
            onPress: () => setRemind({ taskId: held.id, title: held.title, icon: 'tasks' }),
          },
        ],
      });
    return data ? tasksItems(data, segment, { t, now, today, press: setTask, hold, cancel, cancelling }) : [];
  }, [data, segment, t, r, lang, now, today, openMenu, cancel, cancelling]);
  const items = page.error || page.isPending ? readItems(page, t('founders.tasks_error'), () => tasks) : tasks;

  const header = (
    <View style={styles.header}>
      <FoundersHeader
        title={t('founders.tasks_title')}
        sub={counts && r(tasksSub(lang, counts))}
        end={<NewButton onPress={() => setPrefill(BLANK)} />}
      />
      <Segmented
        options={SEGMENTS.map((key) => ({ key, label: t(`founders.seg_${key}`) }))}
        value={segment}
        onChange={setSegment}
      />
      <Chips
        scroll
        options={whoChips(self, lang).map(({ value, label }) => ({ key: value, label: r(label) }))}
        value={who}
        onChange={setWho}
      />
      <RowNotice of={cancels} rows={data?.reminders ?? []} />
    </View>
  );
  return (
    <>
      <FoundersFlatFrame items={items} header={header} refreshControl={<PullControl />} />
      <TaskSheet task={task} onClose={() => setTask(null)} />
      <RemindSheet target={remind} onClose={() => setRemind(null)} />
      <NewTaskSheet prefill={prefill} onClose={() => setPrefill(null)} />
    </>
  );
}

const styles = StyleSheet.create({ header: { gap: 10, marginBottom: 12 } });
