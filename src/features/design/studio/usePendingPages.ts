import { useEffect, useEffectEvent, useState } from 'react';

import { appendNew } from '@/core/feature/appendNew';

import { type StudioBase, useDesignRead } from '../desk/useBase';
import type { PendingFilters } from './pendingVM';
import { parsePending, type PendingAnswer, pendingRead, type PendingRow } from './studioAnswers';

interface Later {
  /** The first page that they follow. Another answer drops them. */
  readonly after: PendingAnswer;
  readonly rows: readonly PendingRow[];
  readonly cursor: string | null;
  readonly state: 'idle' | 'loading' | 'failed';
}

/** The queue, page by page. The server knows no filter by day, so with one every page is loaded. */
export function usePendingPages(base: StudioBase, { brand, stage, day }: PendingFilters) {
  const query = { brandId: brand?.id, stage };
  const read = useDesignRead(base, pendingRead(query), parsePending);
  const first = read.data;
  const [held, setHeld] = useState<Later | null>(null);
  const later =
    first &&
    (held?.after === first
      ? held
      : ({ after: first, rows: first.items, cursor: first.next_cursor, state: 'idle' } as const));

  async function more(): Promise<void> {
    if (!later?.cursor || later.state === 'loading') return;
    const asked: Later = { ...later, state: 'loading' };
    setHeld(asked);
    const outcome = await base.source.load(pendingRead({ ...query, cursor: later.cursor }), { cache: false });
    const page = outcome.kind === 'fresh' ? parsePending(outcome.body) : null;
    const next: Later = page
      ? { ...asked, rows: appendNew(asked.rows, page.items, (row) => row.id), cursor: page.next_cursor, state: 'idle' }
      : { ...asked, state: 'failed' };
    setHeld((now) => (now === asked ? next : now));
  }

  const owed = day && later?.state === 'idle' && later.cursor ? later.rows : null;
  const loadNext = useEffectEvent(more);
  useEffect(() => {
    if (owed) void Promise.resolve().then(() => loadNext());
  }, [owed]);

  return { read, rows: later?.rows, isWhole: !later?.cursor, state: later?.state ?? 'idle', more: () => void more() };
}
