import { useCallback, useMemo, useState } from 'react';

import type { PoTask } from '../data/task';
import { TabStrip } from '../kit/Chip';
import { PoFrame } from '../kit/PoFrame';
import { QuietLine } from '../kit/Section';
import { drawSlice, type Slice, slicesOf } from '../kit/slices';
import { TaskRow } from '../kit/TaskRow';
import { usePoCtx } from '../kit/usePoCtx';
import { groupTasks, isOpenStatus } from '../model/tasks';
import { useTasksRead } from '../reads/lists';
import { NewTaskButton } from './NewTaskButton';
import { useMarkDone } from './useMarkDone';

const SCOPES = ['mine', 'queue', 'following', 'all'] as const;
const countOpen = (tasks: readonly PoTask[] = []) => tasks.filter(({ status }) => isOpenStatus(status)).length;

export function TasksScreen() {
  const ctx = usePoCtx();
  const { t } = ctx;
  const read = useTasksRead();
  const [scope, setScope] = useState<(typeof SCOPES)[number]>('mine');
  const tasks = read.data?.[scope];
  const { onDone, toast } = useMarkDone(tasks);
  const items = useMemo(
    () =>
      groupTasks(tasks ?? [], ctx.now).flatMap(({ key, tasks: own }) =>
        slicesOf(key, ctx.t(`po.grp_${key}`), String(countOpen(own)), own),
      ),
    [ctx, tasks],
  );
  const draw = useCallback(
    ({ item }: { item: Slice<PoTask> }) => drawSlice(item, (task) => <TaskRow task={task} onDone={onDone} />),
    [onDone],
  );
  const scopes = SCOPES.map((key) => ({ key, label: t(`po.scope_${key}`), count: countOpen(read.data?.[key]) }));
  return (
    <PoFrame
      title={t('po.tab_tasks')}
      read={read}
      tab="tasks"
      trailing={<NewTaskButton />}
      top={<TabStrip items={scopes} value={scope} onChange={setScope} />}
      list={{ items, draw }}
      over={toast}
    >
      {items.length === 0 && <QuietLine text={t('po.no_tasks_here')} />}
    </PoFrame>
  );
}
