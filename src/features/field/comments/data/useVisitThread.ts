import { useCallback, useEffect, useRef, useState } from 'react';

import { realReadPorts } from '@/core/feature/readPorts';
import { createSendKey } from '@/core/feature/sendKey';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';

import { useFieldSource } from '../../reading/fieldSource';
import { COMMENTS_PATH, MARKS_PATH, type ThreadKey, threadReadPath } from './threadKey';
import { canSend, commentBody, markBody, type MarkChoice, type QueuedComment } from './threadWrites';
import { parseVisitThread, type VisitThread, withMark } from './visitThread';

const { request } = realReadPorts;

export type MarkState = 'idle' | 'busy' | 'saved' | 'failed';

/** The talk under one visit, read anew whenever the screen comes into view. None of it is stored on the phone. */
export function useVisitThread(key: ThreadKey | null) {
  const path = key && threadReadPath(key);
  const load = useCallback(async () => parseVisitThread(await request('GET', path ?? '')), [path]);
  const read = useScreenRead(load, { enabled: path !== null, onFocus: true });
  const { data, failure, put } = read;
  const reports = useFieldSource();

  const comment = useSend();
  const [keys] = useState(() => createSendKey());
  const [draft, setDraft] = useState('');
  const [pending, setPending] = useState<QueuedComment | null>(null);
  const [sendFailed, setSendFailed] = useState(false);

  async function post(thread: VisitThread): Promise<void> {
    const wanted = commentBody(thread, draft);
    const client_uuid = keys.keyFor(wanted);
    setPending({ key: `pending:${client_uuid}`, body: wanted.body });
    setSendFailed(false);
    try {
      const answer = parseVisitThread(await request('POST', COMMENTS_PATH, { client_uuid, ...wanted }));
      keys.done();
      if (answer) put(answer);
      setDraft((now) => (now === draft ? '' : now)); // the input stays open meanwhile
    } catch {
      setSendFailed(true);
    } finally {
      setPending(null);
      reports.touch(); // they count the comments
    }
  }

  const marking = useSend();
  const [markState, setMarkState] = useState<MarkState>('idle');
  const latest = useRef(data);
  useEffect(() => void (latest.current = data), [data]);

  async function putMark(thread: VisitThread, choice: MarkChoice): Promise<void> {
    setMarkState('busy');
    try {
      const answer = await request('PUT', MARKS_PATH, markBody(thread, choice));
      const marked = withMark(latest.current ?? thread, answer);
      if (marked) put(marked);
      setMarkState('saved');
    } catch {
      setMarkState('failed');
    } finally {
      reports.touch();
    }
  }

  return {
    ...read,
    isGone: key === null || failure?.kind === 'not_found',
    draft,
    write(text: string): void {
      setDraft(text);
      setSendFailed(false);
    },
    pending,
    sendFailed,
    isSending: comment.busy,
    send: () => void (data && canSend(draft) && comment.run(() => post(data))),
    markState,
    saveMark: (choice: MarkChoice) => void (data && marking.run(() => putMark(data, choice))),
    markChanged: () => setMarkState('idle'),
  };
}
