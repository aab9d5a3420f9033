export type OutboxStatus =
  | 'pending'
  | 'inflight'
  | 'done'
  | 'failed'
  | 'conflict'
  | 'parked'
  | 'expired'
  | 'superseded';

/** SQL for the rows of another account; its parameter is the current owner. */
export const FOREIGN_OWNER_PREDICATE = 'owner_id IS NOT NULL AND owner_id <> ?';
export const ORPHAN_OWNER_PREDICATE = 'owner_id IS NULL';

/** Between two pulls that are due to a return to the app. */
export const FOREGROUND_PULL_MIN_GAP_MS = 180_000;
export const BACKGROUND_SYNC_INTERVAL_MINUTES = 15;
/** A phone that holds another version registers the background task again. */
export const BACKGROUND_SYNC_CONFIG_VERSION = `interval-${BACKGROUND_SYNC_INTERVAL_MINUTES}m`;

type DependencyVerdict =
  | { state: 'ready' }
  | { state: 'waiting'; blockedBy: string[] }
  | { state: 'dead'; deadIds: string[]; reason: string };

const DEAD = new Set<OutboxStatus | null | undefined>(['failed', 'conflict', 'expired', 'superseded']);

/** Whether a queued row may be sent. A row that is no longer there was sent long ago. */
export function classifyDependencies(
  ids: readonly string[] | null | undefined,
  statusOf: (id: string) => OutboxStatus | null | undefined,
): DependencyVerdict {
  const open = (ids ?? [])
    .map((id) => ({ id, status: statusOf(id) }))
    .filter(({ status }) => status && status !== 'done');
  const deadIds = open.filter(({ status }) => DEAD.has(status)).map(({ id }) => id);
  if (deadIds.length > 0) {
    return { state: 'dead', deadIds, reason: `dependency_unresolvable:failed=${deadIds.join(',')}` };
  }
  return open.length > 0 ? { state: 'waiting', blockedBy: open.map(({ id }) => id) } : { state: 'ready' };
}

export function shouldPullOnForeground({
  wasBackgrounded,
  lastSuccessAt,
  now,
}: {
  wasBackgrounded: boolean;
  lastSuccessAt: number | null;
  now: number;
}): boolean {
  return wasBackgrounded && (lastSuccessAt === null || now - lastSuccessAt >= FOREGROUND_PULL_MIN_GAP_MS);
}

export function planBackgroundRegistration({
  registered,
  storedVersion,
}: {
  registered: boolean;
  storedVersion: string | null | undefined;
}): 'register' | 'reregister' | 'keep' {
  if (!registered) return 'register';
  return storedVersion === BACKGROUND_SYNC_CONFIG_VERSION ? 'keep' : 'reregister';
}

export const ownerScopedKey = (key: string, owner: string | null | undefined): string => `${key}::${owner || '__anon'}`;

/** Without an employee every ping is somebody else's. */
export function splitPingsByOwner<Ping extends { rep_id?: unknown }>(
  pings: readonly Ping[],
  repId: string | null | undefined,
): { mine: Ping[]; foreign: Ping[] } {
  const isMine = (ping: Ping) => Boolean(repId) && ping.rep_id === repId;
  return { mine: pings.filter(isMine), foreign: pings.filter((ping) => !isMine(ping)) };
}

/** The one place to ask whether a visit counts as sent: today, when it says so itself. */
export const shouldMarkVisitSynced = <Flag>(flag: Flag): Flag => flag;
