import type { Translate } from '@/core/lang/i18n';

import { groupTasks } from '../data/due';
import { block, cells, type FlatFrameItem } from '../kit/flatItems';
import { FoundersSection } from '../kit/FoundersSection';
import { Quiet } from '../kit/Quiet';
import { remindersToday } from '../task-sheets/reminder';
import type { FoundersTask } from '../task-sheets/task';
import { ReminderRow } from './ReminderRow';
import { TaskRow } from './TaskRow';
import type { FoundersTasksPage, Segment } from './tasksPage';

interface Tools {
  readonly t: Translate;
  readonly now: number;
  readonly today: string;
  readonly press: (task: FoundersTask) => void;
  readonly hold: (task: FoundersTask) => void;
  readonly cancel: (reminder: string) => void;
  readonly cancelling: boolean;
}

/** What a segment of the tasks shows, in order. */
export function tasksItems(page: FoundersTasksPage, segment: Segment, tools: Tools): FlatFrameItem[] {
  const { t, now, today, press, hold, cancel, cancelling } = tools;
  const quiet = (text: string) => [block('none', () => <Quiet text={text} />)];
  const section = (key: string, title: string) => block(`title-${key}`, () => <FoundersSection title={title} />);
  const rowsOf = (tasks: readonly FoundersTask[]) =>
    cells(
      tasks,
      ({ id }) => `task-${id}`,
      (task) => <TaskRow task={task} onPress={() => press(task)} onLongPress={() => hold(task)} />,
    );

  if (segment === 'reminders') {
    if (page.reminders.length === 0) return quiet(t('founders.no_reminders'));
    return cells(
      page.reminders,
      ({ id }) => `rem-${id}`,
      (rm) => <ReminderRow rm={rm} among={page.reminders.length} busy={cancelling} onCancel={() => cancel(rm.id)} />,
    );
  }
  const tasks = page.tasks.filter(({ status }) => status === segment);
  if (segment === 'done') return tasks.length > 0 ? rowsOf(tasks) : quiet(t('founders.no_done_tasks'));

  const soon = remindersToday(page.reminders, now);
  return [
    ...(tasks.length > 0 ? [] : quiet(t('founders.no_open_tasks'))),
    ...groupTasks(tasks, today).flatMap(({ group, tasks: own }) =>
      [section(group, t(`founders.group_${group}`))].concat(rowsOf(own)),
    ),
    ...(soon.length > 0 ? [section('reminders', t('founders.reminders_today'))] : []),
    ...cells(
      soon,
      ({ id }) => `rt-${id}`,
      (rm) => <ReminderRow rm={rm} />,
    ),
  ];
}
