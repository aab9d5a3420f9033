/*
 * Shows one task and turns each press on it into a queued change. The item comes from the list,
 * and changes that the list does not show yet are laid over it, so the page reads as if they had
 * already landed. The change whose verdict is still awaited is kept apart from the others and only
 * marks its own control as sending. Presses end in `change.run`, and the ending it gives decides
 * whether the lists are read again or the page is left.
 */
import { ask } from '@/core/feature/ask';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { Block } from '../../kit/Block';
import type { ManagerTask } from '../data/parseTasks';
import { sendDecide, sendDone, sendEditDates, sendRemove } from '../data/sendTask';
import { TASK_DECIDE, TASK_DONE, TASK_EDIT_DATES, TASK_REMOVE } from '../data/taskTypes';
import { useUnseenChanges } from '../data/useUnseenChanges';
import { detailVM } from '../model/detailVM';
import { errorLine } from '../model/errorLine';
import { DaysEditor } from '../parts/DaysEditor';
import { PersonBlock } from '../parts/PersonBlock';
import { ReportForm } from '../parts/ReportForm';
import { TaskHead } from '../parts/TaskHead';
import type { useTaskChange } from './useTaskChange';

interface Props {
  ctx: ViewContext;
  item: ManagerTask;
  /** When it came. */
  listAt: string | null;
  meId: string | null;
  change: ReturnType<typeof useTaskChange>;
  refresh: () => void;
  onRemoved: () => void;
  onOpen: (path: string) => void;
}

export function TaskBody({ ctx, item, listAt, meId, change, refresh, onRemoved, onOpen }: Props) {
  const { t } = ctx;
  const { id } = item;
  // `waitsFor` is a row id only while a send is running. Once it is null nothing matches below,
  // and a change that is still unseen moves over to `unseen`.
  const { busy, waitsFor, issues } = change;
  const changes = useUnseenChanges(id, listAt);
  const sending = changes.find(({ rowId }) => rowId === waitsFor);
  // while the page waits for the verdict, the change is not yet "for later"
  const unseen = changes.filter((each) => each !== sending);
  const unseenOf = (wanted: string) => unseen.find(({ type }) => type === wanted);
  // Both are looked up without the change being sent, so a removal does not turn the task into a
  // cancelled one before its verdict or the end of the wait.
  const [report, removal] = [unseenOf(TASK_DONE), unseenOf(TASK_REMOVE)];
  // whoever has removed it has nothing left to do here
  const vm = detailVM(ctx, removal ? { ...item, status: 'cancelled' } : item, meId);
  // Either may be missing, and each opens its own part of the page: `mine` the report form,
  // `manage` the people, the dates and the delete button.
  const { mine, manage } = vm;

  // Gives true when the change was accepted or is safely queued. A refusal gives false, and so
  // does the null of a second tap, which leaves the lists alone.
  async function run(queue: Parameters<typeof change.run>[0]): Promise<boolean> {
    const end = await change.run(queue);
    // a change that arrives renews the lists by itself; a refusal may mean that the page is out of date
    if (end === 'refused') refresh();
    return end === 'done' || end === 'queued';
  }
  // Does not go through `run` above, because a finished removal must leave the page. One that is
  // only queued stays here, and its unseen row then makes the task read as cancelled.
  async function remove(): Promise<void> {
    const buttons = [
      { key: 'remove', label: t('tasks.delete'), style: 'destructive' },
      { key: 'keep', label: t('common.cancel'), style: 'cancel' },
    ] as const;
    if ((await ask({ title: t('tasks.delete_title'), body: manage?.deleteNote, buttons })) !== 'remove') return;
    const end = await change.run((ports) => sendRemove(ports, id));
    // This ending also covers a task that the server no longer has, since `useTaskChange` turns
    // the code `gone` into `done`.
    if (end === 'done') onRemoved();
    if (end === 'refused') refresh();
  }

  // A removal still waiting in the queue hides the cancelled line, as the server has not confirmed
  // it; the queued note speaks instead. That note passes over decisions, because each person's
  // block is given its own. An unseen report takes the form away, so the same work is not reported
  // twice.
  return (
    <>
      <TaskHead vm={removal?.isWaiting ? { ...vm, cancelledLine: null } : vm} />
      {unseen.some(({ type, isWaiting }) => isWaiting && type !== TASK_DECIDE) && <Note text={t('tasks.queued')} />}
      {report && !report.isWaiting && <Note text={t('tasks.waiting_review_body')} />}
      {issues && <ErrorBanner text={errorLine(ctx, issues)} />}
      {mine?.canMarkDone && !report && (
        <ReportForm ctx={ctx} busy={busy} onSend={(note, files) => run((ports) => sendDone(ports, id, note, files))} />
      )}
      {manage && (
        <Block title={t('tasks.people_title')}>
          {manage.people.map((person) => (
            <PersonBlock
              key={person.id}
              person={person}
              busy={busy}
              isSending={sending?.type === TASK_DECIDE && sending.employee === person.id}
              decision={unseen.find(({ type, employee }) => type === TASK_DECIDE && employee === person.id)}
              onOpen={onOpen}
              onDecide={(approve, note) => run((ports) => sendDecide(ports, id, person.id, approve, note))}
            />
          ))}
        </Block>
      )}
      {manage?.canEditDates && (
        <DaysEditor
          days={item}
          busy={busy}
          isSending={sending?.type === TASK_EDIT_DATES}
          onSave={(from, to) => run((ports) => sendEditDates(ports, id, from, to))}
        />
      )}
      {manage?.canCancel && (
        <GhostButton danger icon="trash" label={t('tasks.delete')} disabled={busy} onPress={() => void remove()} />
      )}
    </>
  );
}
