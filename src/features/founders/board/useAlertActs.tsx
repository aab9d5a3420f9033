/*
 * Gives a screen one handler for whatever can be done with an alert, together with the sheets that
 * some of the actions need. Finishing and hiding are sent at once; reminding and the two kinds of
 * task only fill a state, which is handed to a sheet and emptied when it closes. The screen has to
 * draw the returned `sheets`, or those actions would show nothing.
 */
import { type ReactNode, useState } from 'react';

import type { Write } from '@/core/feature/useWrite';

import { useFoundersWrite } from '../data/foundersWrite';
import type { TaskPrefill } from '../task-sheets/newTask';
import { NewTaskSheet } from '../task-sheets/NewTaskSheet';
import type { RemindTarget } from '../task-sheets/reminder';
import { RemindSheet } from '../task-sheets/RemindSheet';
import type { FoundersAlert } from './alert';
import { KIND_ICON } from './alertCopy';
import { assignPrefill } from './boardList';
import { actOnBoard } from './today';

/**
 * 'task' and 'assign' open the same sheet; they differ in how much of it is filled in.
 */
export type AlertAct = 'done' | 'hide' | 'remind' | 'task' | 'assign';

interface AlertActs extends Pick<Write, 'busy' | 'notice'> {
  /** The alert that the notice is about. */
  readonly about: string | null;
  /** `title` as the alert shows it. */
  onAct(alert: FoundersAlert, title: string, action: AlertAct): void;
  /** To be drawn beside the screen. */
  readonly sheets: ReactNode;
}

/** What can be done with an alert. `onGone`: it has left the board. */
export function useAlertActs(onGone?: () => void): AlertActs {
  const { busy, notice, send } = useFoundersWrite();
  // One notice serves the whole list, so the id tells which alert to show it at.
  const [about, setAbout] = useState<string | null>(null);
  const [prefill, setPrefill] = useState<TaskPrefill | null>(null);
  const [target, setTarget] = useState<RemindTarget | null>(null);

  // Only a finished write reports the alert as gone. Another end ties the notice to this alert,
  // and no end at all changes nothing.
  async function leave(id: string, action: 'done' | 'hide'): Promise<void> {
    const end = await send(actOnBoard(id, action));
    if (end?.kind === 'done') onGone?.();
    else if (end) setAbout(id);
  }
  function onAct(alert: FoundersAlert, title: string, action: AlertAct): void {
    const { id, kind } = alert;
    // Passes only the title and the source, while 'assign' adds a due day and, where known, a
    // person or kind of person.
    if (action === 'task') setPrefill({ title, sourceAlertId: id });
    else if (action === 'assign') setPrefill(assignPrefill(alert, title));
    else if (action === 'remind') setTarget({ alertId: id, title, icon: KIND_ICON[kind] });
    else void leave(id, action);
  }
  const sheets = (
    <>
      <RemindSheet target={target} onClose={() => setTarget(null)} onDone={(hidden) => hidden && onGone?.()} />
      <NewTaskSheet prefill={prefill} onClose={() => setPrefill(null)} />
    </>
  );
  return { busy, notice, about, onAct, sheets };
}
