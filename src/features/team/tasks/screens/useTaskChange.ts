import { useEffect, useRef, useState } from 'react';

import { settle } from '@/core/feature/settle';
import { useInView } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';
import { realWritePorts } from '@/core/feature/writePorts';

import { type Issue, parseIssues } from '../data/parseIssues';
import type { TaskPorts, TaskSendResult } from '../data/sendTask';

const WAIT = { pollMs: 500, budgetMs: 12_000, patient: true };

/** Queues one change at a time, and waits a little for the server's verdict. */
export function useTaskChange() {
  const send = useSend();
  /** Null while nothing was refused. */
  const [issues, setIssues] = useState<readonly Issue[] | null>(null);
  const isInView = useInView();
  const isSeen = useRef(isInView);
  useEffect(() => void (isSeen.current = isInView), [isInView]);

  /** Null for a second tap, and when the screen has gone meanwhile. */
  async function run(queue: (ports: TaskPorts) => TaskSendResult): Promise<'done' | 'queued' | 'refused' | null> {
    const sent = await send.run(async () => {
      setIssues(null);
      const result = queue(realWritePorts);
      return result.ok ? { rowId: result.rowId, end: await settle(result.rowId, WAIT) } : 'not_queued';
    });
    if (sent === null) return null;
    if (sent === 'not_queued') {
      setIssues([]);
      return 'refused';
    }
    const { rowId, end } = sent;
    if (end.kind !== 'refused') return end.kind;
    if (end.code === 'gone') return 'done'; // the row has left the queue, not the task the server
    // a refusal that nobody sees stays in the queue with its proof, and Today tells of it
    if (isSeen.current) realWritePorts.discard(rowId);
    setIssues([...parseIssues(end.details['fields']), { field: '', code: end.code }]);
    return 'refused';
  }

  return { busy: send.busy, issues, run };
}
