import { useState } from 'react';

import { useNow } from '@/core/feature/useNow';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';

import { Err, Hint } from '../kit/captions';
import { shortDate } from '../kit/clientWords';
import { failedLine } from '../kit/failureText';
import { FileCard } from '../kit/FileCard';
import { IconRow } from '../kit/IconRow';
import { RoundBtn } from '../kit/RoundBtn';
import { type ClientTask, listedTasks, tickTask, untickedTasks, useClientTasks } from './clientTasks';
import { AddTaskSheet } from './sheets/AddTaskSheet';

interface Props {
  clientId: string;
  /** A visit could not end because some of these tasks are not ticked. */
  missing?: boolean;
}

export function ClientTasksCard({ clientId, missing = false }: Props) {
  const t = useT();
  const { tasks, isKnown, isError } = useClientTasks(clientId);
  const listed = listedTasks(tasks, useNow());
  const [isAdding, setAdding] = useState(false);
  const [error, setError] = useState<unknown>(null);

  function tick({ id }: ClientTask): void {
    try {
      tickTask(clientId, id);
      setError(null);
      haptics.play('success');
    } catch (failure) {
      setError(failure);
    }
  }
  return (
    <FileCard
      icon="checkbox-outline"
      title={t('tasks.client.title')}
      end={<RoundBtn icon="add" label={t('tasks.client.add')} onPress={() => setAdding(true)} />}
    >
      {listed.map((task) => (
        <TaskRow key={task.id} task={task} onTick={() => tick(task)} />
      ))}
      <Hint text={isKnown ? listed.length === 0 && t('tasks.client.none') : isError && t('tasks.client.unknown')} />
      <Err text={missing && untickedTasks(tasks).length > 0 && t('tasks.client.required')} />
      <Err text={failedLine(t, 'tasks.client.failed', error)} />
      <AddTaskSheet clientId={clientId} visible={isAdding} onClose={() => setAdding(false)} />
    </FileCard>
  );
}

function TaskRow({ task, onTick }: { task: ClientTask; onTick: () => void }) {
  const t = useT();
  const isDone = task.status === 'done';
  return (
    <IconRow
      role="checkbox"
      selected={isDone}
      disabled={isDone}
      icon={isDone ? 'checkbox' : 'square-outline'}
      tone={isDone ? 'green' : task.kind === 'action' ? 'amber' : 'blue'}
      title={isolateText(task.title)}
      sub={isDone ? t('tasks.client.done') : joined(t(`tasks.client.kind_${task.kind}`), shortDate(t, task.due_date))}
      onPress={onTick}
    />
  );
}
