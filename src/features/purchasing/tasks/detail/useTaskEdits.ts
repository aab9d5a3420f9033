import { useRef, useState } from 'react';

import { useT } from '@/core/lang/useT';

import { errorText } from '../../data/failure';
import type { PoTask } from '../../data/task';
import type { TaskPatch } from '../../model/taskPatch';
import { editTask } from '../../reads/editTask';

/** The edits of one card: one at a time for each key, and the words for the last one that failed. */
export function useTaskEdits(task: PoTask) {
  const t = useT();
  // two taps can come before the next render
  const running = useRef(new Set<string>());
  const [keys, setKeys] = useState<readonly string[]>([]);
  const [error, setError] = useState<string | null>(null);

  /** Null, and at once, when an edit with this key is on its way; else whether it was saved. */
  function change(key: string, patch: TaskPatch, send: () => Promise<unknown>): Promise<boolean> | null {
    if (running.current.has(key)) return null;
    setKeys([...running.current.add(key)]);
    setError(null);
    return editTask(task, patch, send).then((outcome) => {
      running.current.delete(key);
      setKeys([...running.current]);
      if (!outcome.ok) setError(errorText(t, outcome.error));
      return outcome.ok;
    });
  }
  return { change, error, isBusy: (key: string) => keys.includes(key) };
}
