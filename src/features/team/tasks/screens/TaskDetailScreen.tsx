/*
 * Finds one task by its id in the lists that the tasks screens share, and hands it to the body
 * with the actions it needs. There is no request for a single task, so an id that stands in
 * neither list gets a quiet card instead.
 */
import { Redirect } from 'expo-router';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';

import { QuietCard } from '../../kit/QuietCard';
import { TeamFrame } from '../../kit/TeamFrame';
import { TASKS_PATH } from '../../links';
import { TaskBody } from './TaskBody';
import { useTaskChange } from './useTaskChange';
import { useTasksScreen } from './useTasksScreen';

export function TaskDetailScreen({ id }: { id: string }) {
  const { ctx, nav, meId, read, frame, isForbidden } = useTasksScreen();
  // held here: a removed task takes its body away before the wait has ended
  const change = useTaskChange();
  const leave = useLeaveAfter(0, TASKS_PATH);
  // Stands after the hooks, which React needs in the same order on each render.
  if (isForbidden) return <Redirect href="/" />;
  const actions = { change, refresh: () => void read.reload(), onRemoved: leave, onOpen: nav.open };
  return (
    <TeamFrame {...frame} title="tasks.detail_title">
      {({ created, assigned }) => {
        // The created list comes first, so a task that is in both is taken from there.
        const item = [...created, ...assigned].find((task) => task.id === id);
        return item ? (
          <TaskBody ctx={ctx} item={item} listAt={read.receivedAt} meId={meId} {...actions} />
        ) : (
          <QuietCard text={ctx.t('tasks.err_gone')} />
        );
      }}
    </TeamFrame>
  );
}
