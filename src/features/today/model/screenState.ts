import type { FetchState } from '@/core/feature/FeatureEnv';
import { FRESH_MS } from '@/core/feature/freshness';
import type { AppGate } from '@/core/feature/gate';
import { numberOf, recordOf, textOf } from '@/core/feature/parse';
import { toldOf } from '@/core/feature/settle';
import type { LibraryState } from '@/core/session/vaultStatus';
import { parseJson } from '@/core/storage/vault';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { isByTheWay } from '@/core/sync/outbox/sendOrder';
import type { JsonRecord } from '@/core/sync/record';
import type { TodayBanner, Freshness } from '@/core/sync/statusLines';
import { FILE_UPLOAD_ENTITY } from '@/core/sync/uploads/uploadQueue';
import { listedCopy } from '@/features/requests/listedCopy';

import type { RequestRow } from './requestRows';
import { isSalesVariant } from './sections';
import type { TodayData } from './todayData';

/** The rows that waited when the phone began to send. */
export interface DrainSnapshot {
  readonly ids: readonly string[];
}

/** What has become of the employee's decision on an item, by its reference. */
export type ItemState = 'queued' | 'syncing' | 'failed' | 'conflict' | 'completed';

/** A leave request that only the phone can tell of. */
export interface QueuedLeave {
  readonly id: string;
  readonly days: number;
  readonly body: JsonRecord;
  readonly created_at: string;
  /** The server has taken it, and has not listed it yet. */
  readonly isSent: boolean;
  /** It was sent and never answered. */
  readonly isUnsure: boolean;
}

export interface TodayScreenState {
  readonly screen: 'locked' | 'loading' | 'error' | 'ready' | 'empty' | 'first_today';
  readonly banner: TodayBanner | null;
  readonly freshness: Freshness | null;
  readonly items: ReadonlyMap<string, ItemState>;
  readonly queuedLeave: readonly QueuedLeave[];
  /** Changes that came back, newest first. */
  readonly problems: readonly OutboxRow[];
}

interface Inputs {
  readonly gate: AppGate;
  readonly data: TodayData | null;
  readonly receivedAt: string | null;
  readonly fetch: FetchState;
  readonly online: boolean;
  readonly outbox: readonly OutboxRow[];
  /** The employee's own, also those that have been decided. */
  readonly requests: readonly RequestRow[];
  readonly library: LibraryState;
  readonly firstToday: boolean;
  readonly drain: DrainSnapshot | null;
  readonly now: number;
}

const isLive = ({ status }: OutboxRow): boolean => status === 'pending' || status === 'inflight';
export const bodyOf = ({ payload }: Pick<OutboxRow, 'payload'>): JsonRecord => recordOf(recordOf(payload)['body']);
export const entityRefOf = (row: Pick<OutboxRow, 'payload'>): string | null => textOf(bodyOf(row)['entity_ref']);

/** Kept while anything of it waits, so that "2 of 3" never turns into "2 of 4". */
export function nextDrainSnapshot(before: DrainSnapshot | null, rows: readonly OutboxRow[]): DrainSnapshot | null {
  const live = rows.filter(isLive);
  if (live.length === 0) return null;
  if (before) return before;
  return live.some(({ status }) => status === 'inflight') ? { ids: live.map(({ id }) => id) } : null;
}

export function sendingProgress(
  rows: readonly OutboxRow[],
  drain: DrainSnapshot | null,
): { readonly i: number; readonly n: number } | null {
  if (!drain?.ids.length || !rows.some(({ status }) => status === 'inflight')) return null;
  const live = new Set(rows.filter(isLive).map(({ id }) => id));
  const n = drain.ids.length;
  const done = drain.ids.filter((id) => !live.has(id)).length;
  return { i: Math.min(n, done + 1), n };
}

const ITEM_STATES: Partial<Record<OutboxRow['status'], ItemState>> = {
  pending: 'queued',
  inflight: 'syncing',
  failed: 'failed',
  conflict: 'conflict',
  done: 'completed',
};

/** The server has answered, and the stored bootstrap does not know of it. */
export const isNews = ({ updated_at: at }: OutboxRow, receivedAt: string | null): boolean =>
  !(Date.parse(at) <= Date.parse(receivedAt ?? ''));

function itemsOf(rows: readonly OutboxRow[], receivedAt: string | null): TodayScreenState['items'] {
  const items = new Map<string, ItemState>();
  for (const row of rows) {
    const ref = row.entity === 'approval.decide' ? entityRefOf(row) : null;
    const state = ITEM_STATES[row.status];
    if (ref && state && (state !== 'completed' || isNews(row, receivedAt))) items.set(ref, state);
  }
  return items;
}

/** The line can break between the answer and the next bootstrap, and the request must not be missing meanwhile. */
function isUnlisted(row: OutboxRow, { data, receivedAt }: Inputs): boolean {
  if (row.status !== 'done' || !isNews(row, receivedAt)) return false;
  const { id } = recordOf(parseJson(row.result_json));
  return !data?.openRequests.some((request) => request.id === id);
}

/** A leave that was sent and never answered: the server may have it, and even an answer to it. */
export const isLostLeave = (row: OutboxRow): boolean =>
  row.entity === 'leave.create' && isLive(row) && toldOf(row) === 'unsure';

function queuedLeaveOf(row: OutboxRow, inputs: Inputs): readonly QueuedLeave[] {
  if (row.entity !== 'leave.create') return [];
  const isSent = isUnlisted(row, inputs);
  if (!isSent && !isLive(row)) return [];
  const body = bodyOf(row);
  const isUnsure = isLostLeave(row);
  const listed = [...(inputs.data?.openRequests ?? []), ...inputs.requests];
  if (isUnsure && listedCopy({ type: row.entity, body, createdAt: row.created_at }, listed)) return [];
  const days = Math.max(0, Math.round(numberOf(body['days']) ?? 0));
  return [{ id: row.id, days, body, created_at: row.created_at, isSent, isUnsure }];
}

function bannerOf(rows: readonly OutboxRow[], problems: number, inputs: Inputs): TodayBanner | null {
  const { online, drain, library } = inputs;
  if (!online) return { kind: 'offline', queued: rows.filter((row) => isLive(row) && !isFile(row)).length };
  if (problems > 0) return { kind: 'attention', count: problems };
  const sending = sendingProgress(rows, drain);
  if (sending) return { kind: 'sending', ...sending };
  if (library === 'storage_low' || library === 'waiting_wifi') return { kind: library };
  return library === 'downloading' ? { kind: 'library_downloading' } : null;
}

/** Uploads do not show: the change with which a file goes speaks for both. */
const isFile = ({ entity }: OutboxRow): boolean => entity === FILE_UPLOAD_ENTITY;

/** After a month without a line nobody misses that a message was marked as read. */
const isForgotten = ({ entity, status }: OutboxRow): boolean => status === 'expired' && isByTheWay(entity);

function freshnessOf({ receivedAt: at, fetch, online, now }: Inputs): Freshness | null {
  if (!at) return null;
  if (fetch === 'error') return { at, kind: 'warn' };
  return !online || now - Date.parse(at) > FRESH_MS ? { at, kind: 'quiet' } : null;
}

/** Nothing asks for the employee, and there is nothing to tell. */
const isEmptyToday = (data: TodayData): boolean =>
  data.needsYou.length === 0 &&
  data.openRequests.length === 0 &&
  data.payslip === null &&
  data.performance.kind === 'none' &&
  data.kpi === null;

const LOCKED: TodayScreenState = {
  screen: 'locked',
  banner: null,
  freshness: null,
  items: new Map(),
  queuedLeave: [],
  problems: [],
};

/** Which face the screen has, and what it says of the phone's own work. */
export function todayScreenState(inputs: Inputs): TodayScreenState {
  const { gate, data, receivedAt, fetch, outbox, firstToday } = inputs;
  if (gate !== 'open') return LOCKED;
  const rows = outbox.filter(({ kind }) => (kind ?? 'bff') === 'bff');
  const problems = rows
    .filter((row) => RESUBMITTABLE.includes(row.status) && !isFile(row) && !isForgotten(row))
    .toSorted((a, b) => Date.parse(b.updated_at) - Date.parse(a.updated_at));
  const local = {
    items: itemsOf(rows, receivedAt),
    queuedLeave: rows.flatMap((row) => queuedLeaveOf(row, inputs)),
    problems,
  };
  if (!data) return { ...local, screen: fetch === 'error' ? 'error' : 'loading', banner: null, freshness: null };

  const isEmpty = !isSalesVariant(data.variant) && isEmptyToday(data) && local.queuedLeave.length === 0;
  return {
    ...local,
    screen: isEmpty ? (firstToday ? 'first_today' : 'empty') : 'ready',
    banner: bannerOf(rows, problems.length, inputs),
    freshness: freshnessOf(inputs),
  };
}
