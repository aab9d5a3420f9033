import type { StoreApi } from 'zustand';

import type { KvStore } from '@/core/storage/memoryKv';
import { getVaultKv } from '@/core/storage/storage';
import { clock, type Clock } from '@/platform/clock/clock';

import type { SessionKind } from './tokens/accessToken';
import { useVaultStatus, type VaultStatus } from './vaultStatus';

/** For how long the server lets this account be used without it. All in epoch milliseconds. */
export interface GraceRecord {
  readonly until: number;
  readonly lenMs: number;
  /** The newest server time seen: a phone whose clock is far behind it was set back. */
  readonly maxServerTime: number;
}

interface GraceVerdict {
  readonly locked: boolean;
  readonly reason: 'no_grace' | 'expired' | 'clock_rollback' | null;
  /** The length of the grant in days. */
  readonly lenDays: number | null;
}

export const GRACE_KEY = 'grace.v1';
export const CLOCK_ROLLBACK_TOLERANCE_MS = 300_000;
const DAY_MS = 86_400_000;

function reasonToLock(now: number, record: GraceRecord | null, kind: SessionKind): GraceVerdict['reason'] {
  if (!record) return kind === 'card' ? 'no_grace' : null;
  if (now > record.until) return 'expired';
  return now < record.maxServerTime - CLOCK_ROLLBACK_TOLERANCE_MS ? 'clock_rollback' : null;
}

function parseRecord(text: string | undefined): GraceRecord | null {
  const { until, lenMs, maxServerTime } = JSON.parse(text ?? '{}') as GraceRecord;
  return [until, lenMs, maxServerTime].every(Number.isFinite) ? { until, lenMs, maxServerTime } : null;
}

function parseTime(text: unknown): number | null {
  const time = typeof text === 'string' ? Date.parse(text) : Number.NaN;
  return Number.isNaN(time) ? null : time;
}

/** The part of a sign-in answer that grants offline use. */
export interface GraceAnswer {
  readonly server_time?: unknown;
  readonly session?: { readonly offline_grace_until?: unknown } | null;
  readonly offline_grace_until?: unknown;
}

interface GracePorts {
  /** The account's store. */
  kv(): KvStore | null;
  time: Pick<Clock, 'now'>;
  status: Pick<StoreApi<VaultStatus>, 'getState' | 'setState'>;
}

export function createGrace({ kv, time, status }: GracePorts) {
  let sessionKind: SessionKind = 'legacy';

  function readGrace(): GraceRecord | null {
    try {
      return parseRecord(kv()?.getString(GRACE_KEY));
    } catch {
      return null;
    }
  }

  function evaluateGrace(now = time.now(), record = readGrace(), kind = sessionKind): GraceVerdict {
    const reason = reasonToLock(now, record, kind);
    return { locked: reason !== null, reason, lenDays: record && Math.round(record.lenMs / DAY_MS) };
  }

  /** Answers whether the phone is locked, and tells the screens. */
  function refreshGraceLock(now = time.now()): boolean {
    const { locked, lenDays } = evaluateGrace(now);
    const { graceLocked, graceLenDays } = status.getState();
    if (locked !== graceLocked || lenDays !== graceLenDays) {
      status.setState({ graceLocked: locked, graceLenDays: lenDays });
    }
    return locked;
  }

  function writeGrace(record: GraceRecord): void {
    try {
      kv()?.set(GRACE_KEY, JSON.stringify(record));
    } catch {
      // the earlier grant stays in force
    }
    refreshGraceLock();
  }

  function renew(server: number, lenMs: number): GraceRecord {
    const maxServerTime = Math.max(readGrace()?.maxServerTime ?? 0, server);
    const record = { until: server + lenMs, lenMs, maxServerTime };
    writeGrace(record);
    return record;
  }

  /** From the server's clock and the end that it grants. */
  function renewGraceFrom(serverTime: unknown, until: unknown): GraceRecord | null {
    const server = parseTime(serverTime);
    const end = parseTime(until);
    return server === null || end === null || end < server ? null : renew(server, end - server);
  }

  return {
    readGrace,
    writeGrace,
    evaluateGrace,
    refreshGraceLock,
    renewGraceFrom,
    clearGrace(): void {
      try {
        kv()?.remove(GRACE_KEY);
      } catch {
        // the grant runs out by itself
      }
      refreshGraceLock();
    },
    /** An unchanged bootstrap says only what time it is: the grant runs again for its whole length. */
    renewGraceByLength(serverTime: unknown, lenMs = readGrace()?.lenMs): GraceRecord | null {
      const server = parseTime(serverTime);
      return server === null || lenMs === undefined || !Number.isFinite(lenMs) ? null : renew(server, lenMs);
    },
    renewGraceFromAuth: (answer: GraceAnswer | null | undefined): GraceRecord | null =>
      renewGraceFrom(answer?.server_time, answer?.session?.offline_grace_until ?? answer?.offline_grace_until),
    /** Whatever must stop while the phone is locked asks this first. */
    isGraceLocked: (now = time.now()): boolean => refreshGraceLock(now),
    graceSessionKind: () => sessionKind,
    setGraceSessionKind(kind: SessionKind): void {
      sessionKind = kind;
      refreshGraceLock();
    },
  };
}

export const {
  readGrace,
  writeGrace,
  clearGrace,
  renewGraceFrom,
  renewGraceByLength,
  renewGraceFromAuth,
  evaluateGrace,
  refreshGraceLock,
  isGraceLocked,
  graceSessionKind,
  setGraceSessionKind,
} = createGrace({ kv: getVaultKv, time: clock, status: useVaultStatus });

export const useGraceLock = (): boolean => useVaultStatus(({ graceLocked }) => graceLocked);
