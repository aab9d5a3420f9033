/*
 * Shows one task with its state, client, due date and priority, and lets the user start a visit or
 * mark the task done. Marking goes through a confirmation first and then through the shared write
 * hook, whose busy flag and notice drive what the card shows. The card keeps no copy of the task,
 * so a new state appears when its parent passes in a changed one.
 */
import { View } from 'react-native';

import { ask } from '@/core/feature/ask';
import { lookUp } from '@/core/feature/lookUp';
import { useNav } from '@/core/feature/useNav';
import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';

import { Err, Hint } from '../../kit/captions';
import { clientDisplayName } from '../../kit/clientWords';
import { FileCard } from '../../kit/FileCard';
import { FilterChip } from '../../kit/FilterChip';
import { look } from '../../kit/look';
import { Waiting } from '../../kit/Notice';
import { Tag } from '../../kit/Tag';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { clientPath } from '../../links';
import { finishTask, isOpenTask, isOverdue, type RepTask } from '../data/repTasks';
import { dueLabel } from '../model/dayWords';

/**
 * The table is indexed directly by the task's status, so a status added to the type needs an entry
 * here for the tone and the translation key.
 */
const STATUS_TAGS = {
  pending: ['gray', 'repTasks.statusPending'],
  in_progress: ['blue', 'repTasks.statusInProgress'],
  done: ['green', 'repTasks.statusDone'],
  cancelled: ['gray', 'repTasks.statusCancelled'],
} as const;
/**
 * Priorities without an entry here get no tag, which is why this table is read through a lookup
 * that may find nothing.
 */
const PRIORITY_TAGS = { urgent: ['red', 'repTasks.urgent'], high: ['amber', 'repTasks.high'] } as const;

export function TaskCard({ task, today }: { task: RepTask; today: string }) {
  const t = useT();
  const nav = useNav();
  const lang = useLanguage();
  const write = useFieldWrite('tasks.client.failed');
  const [[tone, status], priority, { client_id: clientId }] = [
    STATUS_TAGS[task.status],
    lookUp(PRIORITY_TAGS, task.priority),
    task,
  ];
  // A task without a title still gets a string here, as the title serves both the card's heading
  // and the body of the confirmation.
  const [title, isLate] = [isolateText(task.title ?? ''), isOverdue(task, today)];

  // Waits for the answer and writes on the key 'done' alone; a cancel, or any other result, leaves
  // the task untouched.
  async function markDone(): Promise<void> {
    const buttons = [
      { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
      { key: 'done', label: t('repTasks.statusDone') },
    ] as const;
    if ((await ask({ title: t('repTasks.doneConfirmTitle'), body: title, buttons })) === 'done')
      await write.send(finishTask(task.id));
  }
  // A late task shows the overdue word in place of its due date, and a task without a date shows
  // neither. The buttons need an open task and no write under way: while one runs, the waiting
  // mark replaces them, so the card offers no second press. Without a client id there is no page
  // to open, so the visit button drops out while marking done stays.
  return (
    <FileCard title={title} end={<Tag tone={tone} label={t(status)} />}>
      <Hint text={joined(isolate(clientDisplayName(task.client, lang)), task.client.city)} />
      <Hint text={task.details && isolateText(task.details)} />
      <View style={look.wrap}>
        {task.due_date && (
          <Tag
            tone={isLate ? 'red' : 'gray'}
            label={isLate ? t('repTasks.overdue') : dueLabel(t, task.due_date, today)}
          />
        )}
        {priority && <Tag tone={priority[0]} label={t(priority[1])} />}
      </View>
      <Err text={write.notice} />
      {isOpenTask(task) && !write.busy && (
        <View style={look.wrap}>
          {clientId && (
            <FilterChip
              role="button"
              icon="walk-outline"
              label={t('repTasks.startVisit')}
              onPress={() => nav.open(clientPath(clientId))}
            />
          )}
          <FilterChip role="button" icon="checkmark" label={t('repTasks.markDone')} onPress={() => void markDone()} />
        </View>
      )}
      {write.busy && <Waiting />}
    </FileCard>
  );
}
