import { Redirect } from 'expo-router';
import { useState } from 'react';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { baghdadDay } from '@/core/format/days';
import { StickyBar } from '@/ui/page/StickyBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { QuietCard } from '../../kit/QuietCard';
import { TeamFrame } from '../../kit/TeamFrame';
import { canPost, type NewTaskForm } from '../data/newTaskForm';
import { sendCreate } from '../data/sendTask';
import { errorLine } from '../model/errorLine';
import { NewTaskFields } from '../parts/NewTaskFields';
import { useTaskChange } from './useTaskChange';
import { useTasksScreen } from './useTasksScreen';

const QUEUED_NOTE_MS = 1600;
const EMPTY: Omit<NewTaskForm, 'today'> = { body: '', people: [], mode: 'day', from: null, to: null };

export function NewTaskScreen() {
  const { ctx, read, frame, isForbidden } = useTasksScreen();
  const { t } = ctx;
  const { busy, issues, run } = useTaskChange();
  const [typed, setTyped] = useState(EMPTY);
  /** The task is given: the form takes no second press while the page is still there. */
  const [end, setEnd] = useState<'done' | 'queued' | null>(null);
  const leave = useLeaveAfter(end === 'queued' ? QUEUED_NOTE_MS : 0);
  if (isForbidden) return <Redirect href="/" />;

  const today = baghdadDay(ctx.now);
  // whoever has left the team since has no row to be unticked in
  const team = new Set(read.data?.people.map(({ id }) => id));
  const form = { ...typed, today, people: typed.people.filter((id) => team.has(id)) };
  const isReady = canPost(form);
  async function give(): Promise<void> {
    const outcome = await run((ports) => sendCreate(ports, form));
    if (outcome !== 'done' && outcome !== 'queued') return;
    setEnd(outcome);
    leave();
  }

  const bar = (
    <StickyBar
      bottom={0}
      label={t('tasks.post')}
      note={isReady || !read.data?.can_assign ? null : t('tasks.post_missing')}
      disabled={!isReady || end !== null}
      busy={busy}
      onPress={() => void give()}
    />
  );
  return (
    <TeamFrame {...frame} title="tasks.new_task" bottom={bar}>
      {({ can_assign: canAssign, people }) => {
        if (!canAssign) return <QuietCard text={t('tasks.cannot_assign')} />;
        if (end === 'queued') return <Note text={t('tasks.queued')} />;
        return (
          <>
            {issues && <ErrorBanner text={errorLine(ctx, issues)} />}
            <NewTaskFields
              ctx={ctx}
              form={form}
              people={people}
              edit={(change) => setTyped((held) => ({ ...held, ...change({ ...held, today }) }))}
            />
          </>
        );
      }}
    </TeamFrame>
  );
}
