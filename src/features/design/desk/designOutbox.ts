import { useLayoutEffect, useState } from 'react';

import { type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { parseFieldErrors } from '@/core/feature/refusal';
import { settle, type Settled, toldOf } from '@/core/feature/settle';
import { useGate } from '@/core/feature/useGate';
import { isLive, isUnseen, onWritten, realWritePorts } from '@/core/feature/writePorts';
import { parseJson } from '@/core/storage/vault';
import { errorOf, RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { InvalidField } from '@/core/sync/pull/readState';
import { useSyncStore } from '@/core/sync/syncStore';

import type { COMMENT_MUTATION, REQUEST_MUTATION } from '../links';

type DesignMutation = typeof REQUEST_MUTATION | typeof COMMENT_MUTATION;

/** A request or a comment that no list of the server has yet. */
export interface LocalDesignRow {
  readonly id: string;
  /** The server has it, under its own id if that can be read. */
  readonly sent: boolean;
  readonly sentId: string | null;
  /** The server refused it, and it is not sent again by itself. */
  readonly refused: boolean;
  /** Only the answer was lost, so the server may have it already. */
  readonly unsure: boolean;
  readonly payload: JsonRecord;
  readonly fields: readonly InvalidField[];
  /** The rows of the files that wait with it. */
  readonly uploads: readonly string[];
}

/** `listAt`: when the list came beside which they stand. Without one, only what the server does not have. */
export function localRows(type: DesignMutation, listAt?: string | null): LocalDesignRow[] {
  const isListed = (row: OutboxRow) => (listAt === undefined ? isLive(row.status) : isUnseen(row, listAt));
  try {
    return realWritePorts.outbox().flatMap((row) => {
      const refused = RESUBMITTABLE.includes(row.status);
      if (row.entity !== type || !(refused || isListed(row))) return [];
      const payload = recordOf(recordOf(row.payload)['body']);
      const sent = row.status === 'done';
      return {
        id: row.id,
        sent,
        sentId: sent ? textOf(recordOf(parseJson(row.result_json))['id']) : null,
        refused,
        unsure: isLive(row.status) && toldOf(row) === 'unsure',
        payload,
        fields: parseFieldErrors(parseJson(row.conflict_json)),
        uploads: row.depends_on ?? [],
      };
    });
  } catch {
    return []; // the vault is closed
  }
}

export function useLocalRows(type: DesignMutation, listAt: string | null): readonly LocalDesignRow[] {
  const [rows, setRows] = useState(() => localRows(type, listAt));
  const gate = useGate();
  // before the frame in which a new list has the row too
  useLayoutEffect(() => {
    if (gate !== 'open') return undefined;
    function look(): void {
      const now = localRows(type, listAt);
      setRows((before) => (JSON.stringify(before) === JSON.stringify(now) ? before : now));
    }
    look();
    const stops = [onWritten(look), useSyncStore.subscribe(look)];
    return () => stops.forEach((stop) => stop());
  }, [type, listAt, gate]);
  return rows;
}

/** `rowId` is null when nothing could be queued. */
export type DesignWriteResult = Settled & { readonly rowId: string | null };

/** Queues a change and waits a little for the verdict. Never fails. */
export async function queueAndSettle(queue: () => { readonly id: string }): Promise<DesignWriteResult> {
  let rowId: string;
  try {
    rowId = queue().id;
  } catch (error) {
    const code = errorOf(error) === 'vault_unavailable' ? 'vault_unavailable' : 'enqueue_failed';
    return { kind: 'refused', code, fields: [], details: {}, rowId: null };
  }
  realWritePorts.drainSoon();
  return { ...(await settle(rowId, { pollMs: 150 })), rowId };
}
