import { useEffect, useMemo } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import type { Collection } from '@/core/storage/collections';
import { isWaitingStatus } from '@/features/requests/approvalRows';

import type { InboxSnapshot, InboxSource } from './inboxSource';

/** How many the server counts that the phone does not have. */
function missingIn(snapshot: InboxSnapshot) {
  if (snapshot.gated || !snapshot.data) return { inbox: 0, approvals: 0 };
  const { data, inbox, approvals } = snapshot;
  const unread = inbox.filter(({ read_at }) => read_at === null);
  const waiting = approvals.filter(
    ({ status, actions }) => isWaitingStatus(status) && (actions?.approve || actions?.reject),
  );
  return { inbox: data.unread - unread.length, approvals: data.waiting - waiting.length };
}

/** A bootstrap brings the counts of the tab without the things that it counts: those are fetched for who comes to look. */
export function usePullMissing(source: InboxSource, snapshot: InboxSnapshot, mayPull: boolean): void {
  const isWanted = useIsLookedAt() && mayPull;
  const missing = useMemo(() => missingIn(snapshot), [snapshot]);
  usePull(source, 'inbox', isWanted ? missing.inbox : 0);
  usePull(source, 'approvals', isWanted ? missing.approvals : 0);
}

/** Once for each count: what the server keeps to itself is not asked for again and again. */
function usePull(source: InboxSource, collection: Collection, missing: number): void {
  useEffect(() => {
    if (missing > 0) void source.pull(collection);
  }, [source, collection, missing]);
}
