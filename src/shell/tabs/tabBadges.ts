import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { onWritten } from '@/core/feature/writePorts';
import { isolate, toLatinDigits } from '@/core/format/bidi';
import { onBootstrapStored, readCachedBootstrap } from '@/core/storage/storedBootstrap';
import { useSyncStore } from '@/core/sync/syncStore';
import { decidedHere } from '@/features/inbox/decidedHere';
import { adjustedUnread, localReadCount, onLocalReadsChanged, settleLocalReads } from '@/features/inbox/localReads';

/** `text` is null while there is nothing to draw, `count` while nothing is known. */
export interface TabBadge {
  readonly text: string | null;
  readonly count: number | null;
}

export const NO_BADGE: TabBadge = { text: null, count: null };
export const BADGE_CAP = 99;

export function formatBadge(n: number | null): string | null {
  if (n === null || !Number.isFinite(n) || n <= 0) return null;
  return isolate(toLatinDigits(n > BADGE_CAP ? `${BADGE_CAP}+` : String(Math.floor(n))));
}

const usable = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : null;

function countsIn(body: unknown): { unread: number | null; waiting: number | null } {
  const { counts } = (body ?? {}) as { counts?: Readonly<Record<string, unknown>> | null };
  return { unread: usable(counts?.['inbox_unread']), waiting: usable(counts?.['approvals_waiting']) };
}

/** The server's count less what was decided here since. */
export function approvalsBadgeCount(body: unknown, decided = 0): number | null {
  const { waiting } = countsIn(body);
  return waiting === null ? null : Math.max(0, waiting - decided);
}

/** What was read here since counts against the notifications only, and what was decided against the approvals. */
export function inboxBadgeCountWithLocal(body: unknown, localReads: number, decided = 0): number | null {
  const { unread } = countsIn(body);
  const waiting = approvalsBadgeCount(body, decided);
  if (unread === null && waiting === null) return null;
  return adjustedUnread(unread ?? 0, Math.max(0, localReads)) + (waiting ?? 0);
}

export const inboxBadgeCount = (body: unknown): number | null => inboxBadgeCountWithLocal(body, 0);

interface BadgeSource {
  /** The stored bootstrap. May throw. */
  read(): { readonly locked: boolean; readonly body: unknown };
  subscribe(listener: () => void): () => void;
}
type CountOf = (body: unknown) => number | null;

export function readInboxBadge({ read }: Pick<BadgeSource, 'read'>, countOf: CountOf = inboxBadgeCount): TabBadge {
  try {
    const { locked, body } = read();
    const count = locked ? null : countOf(body);
    return count === null ? NO_BADGE : { text: formatBadge(count), count };
  } catch {
    return NO_BADGE;
  }
}

/** Follows its source only while somebody follows it. */
export function createInboxBadgeStore(source: BadgeSource, countOf: CountOf = inboxBadgeCount) {
  const changes = createEmitter();
  let followers = 0;
  let stop: (() => void) | null = null;
  let snapshot = readInboxBadge(source, countOf);

  function refresh(): void {
    const next = readInboxBadge(source, countOf);
    if (next.text === snapshot.text && next.count === snapshot.count) return;
    snapshot = next;
    changes.emit();
  }
  return {
    getSnapshot: (): TabBadge => snapshot,
    subscribe(listener: () => void): () => void {
      const unsubscribe = changes.on(listener);
      if (followers++ === 0) {
        stop = source.subscribe(refresh);
        refresh();
      }
      let isOver = false;
      return () => {
        if (isOver) return;
        isOver = true;
        unsubscribe();
        if (--followers > 0) return;
        stop?.();
        stop = null;
      };
    },
  };
}

type BadgeStore = ReturnType<typeof createInboxBadgeStore>;

/** A decision is queued or taken back, comes back refused, or is in the new counts. */
function subscribeApprovals(listener: () => void): () => void {
  const stops = [onWritten(listener), useSyncStore.subscribe(listener), onBootstrapStored(listener)];
  return () => stops.forEach((stop) => stop());
}

function subscribeInbox(listener: () => void): () => void {
  settleLocalReads(); // those of another employee, whom somebody has just looked at the app as
  const stopReads = onLocalReadsChanged(listener);
  const stopBootstrap = onBootstrapStored(settleLocalReads); // the new counts may know them already
  const stopApprovals = subscribeApprovals(listener);
  return () => {
    stopReads();
    stopBootstrap();
    stopApprovals();
  };
}

/** Made when the dock first asks: the vault is not open before. */
function lazily(make: () => BadgeStore): () => BadgeStore {
  let made: BadgeStore | undefined;
  return () => (made ??= make());
}

const inboxStore = lazily(() =>
  createInboxBadgeStore({ read: readCachedBootstrap, subscribe: subscribeInbox }, (body) =>
    inboxBadgeCountWithLocal(body, localReadCount(), decidedHere()),
  ),
);
const approvalsStore = lazily(() =>
  createInboxBadgeStore({ read: readCachedBootstrap, subscribe: subscribeApprovals }, (body) =>
    approvalsBadgeCount(body, decidedHere()),
  ),
);

const useBadge = ({ subscribe, getSnapshot }: BadgeStore): TabBadge =>
  useSyncExternalStore(subscribe, getSnapshot, getSnapshot);

export const useInboxBadge = (): TabBadge => useBadge(inboxStore());
export const useApprovalsBadge = (): TabBadge => useBadge(approvalsStore());
