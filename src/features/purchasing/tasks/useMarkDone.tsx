import { useCallback, useState } from 'react';

import { useT } from '@/core/lang/useT';
import { Toast } from '@/ui/status/Toast';

import { errorText } from '../data/failure';
import type { PoTask } from '../data/task';
import { markDone } from './markDone';

type Shown = { readonly undo: ReturnType<typeof markDone>['undo'] } | { readonly error: unknown };

/** "Done" from a row, and the toast that takes the last one back. */
export function useMarkDone() {
  const t = useT();
  const [shown, show] = useState<Shown | null>(null);
  const onDone = useCallback((task: PoTask) => {
    const { outcome, undo } = markDone(task);
    show({ undo });
    void outcome.then((end) => end.ok || show(end));
  }, []);
  // a new function starts the toast's time anew
  const hide = useCallback(() => show((now) => (now === shown ? null : now)), [shown]);
  if (!shown) return { onDone, toast: null };
  if ('error' in shown)
    return { onDone, toast: <Toast text={errorText(t, shown.error)} onDone={hide} bottom={32} shownMs={6000} /> };
  const onPress = () => {
    show(null);
    void shown.undo().then((end) => end.ok || show(end));
  };
  return {
    onDone,
    toast: <Toast text={t('po.marked_done')} onDone={hide} bottom={32} action={{ label: t('po.undo'), onPress }} />,
  };
}
