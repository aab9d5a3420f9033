import { type ReactNode, useState } from 'react';

import { useAct } from '../data/useAct';
import type { TaskPrefill } from '../task-sheets/newTask';
import { NewTaskSheet } from '../task-sheets/NewTaskSheet';
import type { RemindTarget } from '../task-sheets/reminder';
import { RemindSheet } from '../task-sheets/RemindSheet';
import type { FoundersAlert } from './alert';
import { KIND_ICON } from './alertCopy';
import { assignPrefill } from './boardList';
import { actOnBoard } from './today';

export type AlertAct = 'done' | 'hide' | 'remind' | 'task' | 'assign';

interface AlertActs {
  readonly busy: boolean;
  /** Why the last one failed. */
  readonly error: unknown;
  /** `title` as the alert shows it. */
  onAct(alert: FoundersAlert, title: string, action: AlertAct): void;
  /** To be drawn beside the screen. */
  readonly sheets: ReactNode;
}

/** What can be done with an alert. `onGone`: it has left the board. */
export function useAlertActs(onGone?: () => void): AlertActs {
  const { busy, error, run } = useAct();
  const [prefill, setPrefill] = useState<TaskPrefill | null>(null);
  const [target, setTarget] = useState<RemindTarget | null>(null);

  async function leave(id: string, action: 'done' | 'hide'): Promise<void> {
    if (await run(() => actOnBoard(id, action))) onGone?.();
  }
  function onAct(alert: FoundersAlert, title: string, action: AlertAct): void {
    const { id, kind } = alert;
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
  return { busy, error, onAct, sheets };
}
