import { useEffect, useRef, useState } from 'react';

import { settle } from '@/core/feature/settle';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';
import { realWritePorts, type WritePorts } from '@/core/feature/writePorts';

import { type Issue, parseIssues } from '../data/parseIssues';
import type { TaskPorts, TaskSendResult } from '../data/sendTask';

const WAIT = { pollMs: 500, budgetMs: 12_000, patient: true };

/** Queues one change at a time, and waits a little for the server's verdict. */
export function useTaskChange(phone: TaskPorts & Pick<WritePorts, 'discard'> = realWritePorts, verdictOn = settle) {
  const send = useSend();
  /** Null while nothing was refused. */
  const [issues, setIssues] = useState<readonly Issue[] | null>(null);
  const [lastRow, setLastRow] = useState<string | null>(null);
  const isLookedAt = useIsLookedAt();
  const isSeen = useRef(isLookedAt);
  useEffect(() => void (isSeen.current = isLookedAt), [isLookedAt]);

  /** Null for a second tap, and when the screen has gone meanwhile. */
  async function run(queue: (ports: TaskPorts) => TaskSendResult): Promise<'done' | 'queued' | 'refused' | null> {
    const sent = await send.run(async () => {
      setIssues(null);
      const result = queue(phone);
      setLastRow(result.ok ? result.rowId : null);
      return result.ok ? { rowId: result.rowId, end: await verdictOn(result.rowId, WAIT) } : 'not_queued';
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
    if (isSeen.current) phone.discard(rowId);
    setIssues([...parseIssues(end.details['fields']), { field: '', code: end.code }]);
    return 'refused';
  }

  return { busy: send.busy, waitsFor: send.busy ? lastRow : null, issues, run };
}
