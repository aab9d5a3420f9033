/*
 * Shows the task lists as tabs, with one list open at a time. The screen settles access and the
 * frame, and the inner component gets the data once the frame has it, builds the view model and
 * remembers the chosen tab.
 */
import { Redirect } from 'expo-router';
import { useMemo, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';
import { Segmented } from '@/ui/form/Segmented';
import { Card } from '@/ui/list/Card';

import { QuietCard } from '../../kit/QuietCard';
import { TeamFrame } from '../../kit/TeamFrame';
import { NEW_TASK_PATH } from '../../links';
import type { TasksData } from '../data/parseTasks';
import { listVM } from '../model/listVM';
import { TaskRow } from '../parts/TaskRow';
import { useTasksScreen } from './useTasksScreen';

interface Props {
  ctx: ViewContext;
  data: TasksData;
  meId: string | null;
  onOpen: (path: string) => void;
}

/**
 * A component of its own, so that its hooks do not run inside the render function given to
 * `TeamFrame`.
 */
function Lists({ ctx, data, meId, onOpen }: Props) {
  const vm = useMemo(() => listVM(ctx, data, meId), [ctx, data, meId]);
  // `firstTab` counts only on the first render. Data that arrives later does not move somebody to
  // another tab.
  const [chosen, choose] = useState(vm.firstTab);
  // The chosen tab can vanish when the data changes. The first one then stands in, and the choice
  // is kept in case its tab comes back.
  const tab = vm.tabs.find(({ key }) => key === chosen) ?? vm.tabs[0];
  if (!tab) return null;
  // A tab's key is also the name of its rows in the view model, so the two must stay the same.
  const rows = vm[tab.key];
  const segments = vm.tabs.map(({ key, label }) => ({ value: key, label, selected: key === tab.key }));
  return (
    <>
      {vm.newTask && <PulseCta icon="plus" label={vm.newTask} onPress={() => onOpen(NEW_TASK_PATH)} />}
      <Segmented segments={segments} onSelect={choose} />
      {rows.length === 0 ? (
        <QuietCard text={tab.empty} />
      ) : (
        <Card>
          {rows.map((row, at) => (
            <TaskRow key={row.key} row={row} first={at === 0} onOpen={onOpen} />
          ))}
        </Card>
      )}
    </>
  );
}

export function TasksListScreen() {
  const { ctx, nav, meId, frame, isForbidden } = useTasksScreen();
  if (isForbidden) return <Redirect href="/" />;
  return (
    <TeamFrame {...frame} title="tasks.title">
      {(data) => <Lists ctx={ctx} data={data} meId={meId} onOpen={nav.open} />}
    </TeamFrame>
  );
}
