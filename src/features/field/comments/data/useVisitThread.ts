import { useCallback, useEffect, useRef, useState } from 'react';

import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { useWrite } from '@/core/feature/useWrite';

import { useFieldSource } from '../../reading/fieldSource';
import { type ThreadKey, threadReadPath } from './threadKey';
import { addComment, canSend, type MarkChoice, type QueuedComment, setMark } from './threadWrites';
import { parseVisitThread, type VisitThread, withMark } from './visitThread';

const { request } = realReadPorts;

export type MarkState = 'idle' | 'busy' | 'saved';

/** The talk under one visit, read anew whenever the screen comes into view. None of it is stored on the phone. */
export function useVisitThread(key: ThreadKey | null) {
  const path = key && threadReadPath(key);
  const load = useCallback(async () => parseVisitThread(await request('GET', path ?? '')), [path]);
  const read = useScreenRead(load, { enabled: path !== null, onFocus: true });
  const { data, failure, put } = read;
  const reports = useFieldSource(); // they count the comments

  const comment = useWrite({ isComposer: true });
  const [draft, setDraft] = useState('');
  const [pending, setPending] = useState<QueuedComment | null>(null);

  async function post(thread: VisitThread): Promise<void> {
    setPending({ key: 'pending', body: draft.trim() });
    const end = await comment.send({ ...addComment(thread, draft), after: () => reports.touch() });
    setPending(null);
    const answer = end?.kind === 'done' || end?.kind === 'earlier' ? parseVisitThread(end.answer) : null;
    if (answer) put(answer);
    if (end?.kind === 'done') setDraft((now) => (now === draft ? '' : now)); // the input stays open meanwhile
  }

  const marking = useWrite();
  const [isMarked, setMarked] = useState(false);
  const latest = useRef(data);
  useEffect(() => void (latest.current = data), [data]);

  async function putMark(thread: VisitThread, choice: MarkChoice): Promise<void> {
    const end = await marking.send({ ...setMark(thread, choice), after: () => reports.touch() });
    if (end?.kind !== 'done') return;
    const marked = withMark(latest.current ?? thread, end.answer);
    if (marked) put(marked);
    setMarked(true);
  }
  const markState: MarkState = marking.busy ? 'busy' : isMarked ? 'saved' : 'idle';

  return {
    ...read,
    isGone: key === null || failure?.kind === 'not_found',
    draft,
    write(text: string): void {
      setDraft(text);
      comment.refuse(null);
    },
    pending,
    notice: comment.notice,
    isSending: comment.busy,
    send: () => void (data && canSend(draft) && post(data)),
    markState,
    markNotice: marking.notice,
    saveMark: (choice: MarkChoice) => void (data && putMark(data, choice)),
    markChanged(): void {
      setMarked(false);
      marking.refuse(null);
    },
  };
}
