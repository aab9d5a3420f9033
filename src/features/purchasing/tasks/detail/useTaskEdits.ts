import { useRef, useState } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';

import type { PoTask } from '../../data/task';
import { usePoWriteInTurn } from '../../kit/usePoWrite';
import { isApplied, type TaskPatch } from '../../model/taskPatch';
import { editTask } from '../../reads/editTask';

/** The edits of one card: one at a time for each key, and the words for the last one that failed. */
export function useTaskEdits(task: PoTask) {
  const { notice, send } = usePoWriteInTurn();
  // two taps can come before the next render
  const running = useRef(new Set<string>());
  const [keys, setKeys] = useState<readonly string[]>([]);
  /** What a send without an answer wanted: the task, once read again, may show that it arrived. */
  const [doubt, setDoubt] = useState<TaskPatch | null>(null);

  /** Null, and at once, when an edit with this key is on its way; else whether it was saved. */
  function change(key: string, patch: TaskPatch, write: OnlineWrite): Promise<boolean> | null {
    if (running.current.has(key)) return null;
    setKeys([...running.current.add(key)]);
    const sendIt: typeof send = async (sent) => {
      const end = await send(sent);
      setDoubt(end?.kind === 'unsure' ? patch : null);
      return end;
    };
    return editTask(task, patch, write, sendIt).then((isSaved) => {
      running.current.delete(key);
      setKeys([...running.current]);
      return isSaved;
    });
  }
  return {
    change,
    notice: doubt && isApplied(task, doubt) ? null : notice,
    isBusy: (key: string) => keys.includes(key),
  };
}
