import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { useT } from '@/core/lang/useT';
import { useDoubleTap } from '@/ui/page/useDoubleTap';
import { Toast } from '@/ui/status/Toast';

import type { PoTask } from '../data/task';
import { usePoWriteInTurn } from '../kit/usePoWrite';
import { markDone } from './markDone';

type Undo = ReturnType<typeof markDone>['undo'];

/** "Done" from a row of `tasks`, and the toast that takes the last one back. */
export function useMarkDone(tasks: readonly Pick<PoTask, 'id'>[] | undefined) {
  const t = useT();
  const { notice, refuse, send } = usePoWriteInTurn();
  const [undo, setUndo] = useState<Undo | null>(null);
  const tap = useDoubleTap();
  // a marked row stays until the list is read again: only then another one comes under the finger
  const rows = tasks?.map(({ id }) => id).join();
  const onRows = useEffectEvent((_rows: string | undefined) => tap.moved());
  useEffect(() => onRows(rows), [rows]);
  // by then another row may lie under the finger: "press again" would mark that one
  const [isUnsure, setIsUnsure] = useState(false);
  const onDone = useCallback(
    (task: PoTask) => {
      if (tap.isSecond()) return;
      const sendIt: typeof send = async (write) => {
        const end = await send(write);
        setIsUnsure(end?.kind === 'unsure');
        return end;
      };
      const edit = markDone(task, sendIt);
      setUndo(() => edit.undo);
      void edit.done.then((isDone) => isDone || setUndo((now) => (now === edit.undo ? null : now)));
    },
    [send, tap],
  );
  // a new function starts the toast's time anew
  const hide = useCallback(() => setUndo((now) => (now === undo ? null : now)), [undo]);
  const hideNotice = useCallback(() => refuse(null), [refuse]);
  if (notice) {
    const text = isUnsure ? t('po.done_unsure') : notice;
    return { onDone, toast: <Toast text={text} onDone={hideNotice} bottom={32} shownMs={6000} /> };
  }
  if (!undo) return { onDone, toast: null };
  const onPress = () => {
    setUndo(null);
    void undo();
  };
  return {
    onDone,
    toast: <Toast text={t('po.marked_done')} onDone={hide} bottom={32} action={{ label: t('po.undo'), onPress }} />,
  };
}
