import { createFifo } from '@/core/async/fifo';
import { quietly } from '@/core/async/quietly';
import { listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { employeeTurn } from '@/core/feature/perOwner';
import { storedJson } from '@/core/feature/storedJson';
import { isolate } from '@/core/format/bidi';
import { addDays, baghdadDay, wallToMs, weekdayOf } from '@/core/format/days';
import { ownerScopedKey } from '@/core/sync/policy';
import { clock } from '@/platform/clock/clock';
import { notifications } from '@/platform/notifications/notifications';

import { GPS_MAX_ACCURACY_M, type GpsPoint } from '../base/gpsRules';
import { type EasyOrderRow, rankEasy } from './reorderRhythm';

// The pharmacies that are due, kept for two notices that need neither a network nor a screen.

export const PACK_MAX_AGE_MS = 6 * 3_600_000;
const NEARBY_M = 300;
const NEARBY_GAP_MS = 30 * 60_000;
const MORNING = '08:30';
const FRIDAY = 5;

/** Worded when the pack was fetched, with {name} and {n} left open: a task has no translations. */
export interface AlertTexts {
  readonly nearbyTitle: string;
  readonly nearbyBody: string;
  readonly morningTitle: string;
  readonly morningBody: string;
  readonly arabic: boolean;
}

export interface ReorderPack {
  readonly rows: readonly EasyOrderRow[];
  readonly texts: AlertTexts;
  readonly fetched_at: number;
}

interface ReorderHit {
  readonly clientId: string;
  readonly title: string;
  readonly body: string;
}

function packOf(stored: unknown): ReorderPack | null {
  const { rows, texts, fetched_at: at } = recordOf(stored);
  return Array.isArray(rows) && texts && numberOf(at) !== null ? (stored as ReorderPack) : null;
}

function announcedOf(stored: unknown) {
  const { at, clients } = recordOf(stored);
  return { at: numberOf(at) ?? 0, clients: listOf(clients, textOf) };
}

const storedPack = (userId: string) => storedJson(ownerScopedKey('field.reorder.pack', userId), packOf);
/** When the last notice was shown, and the clients of that day's. */
const announced = (userId: string) => storedJson(ownerScopedKey('field.reorder.announced', userId), announcedOf);
const morningId = (userId: string) => storedJson(ownerScopedKey('field.reorder.morning', userId), textOf);

export const readPack = (userId: string): ReorderPack | null => storedPack(userId).get();
export const savePack = (userId: string, pack: ReorderPack): void => void storedPack(userId).set(pack);
export const clearPack = (userId: string): void => storedPack(userId).remove();

/** Nobody is sent to a pharmacy for what is out of stock. */
export const compactPack = (rows: readonly EasyOrderRow[], texts: AlertTexts, nowMs: number): ReorderPack => ({
  rows: rows.filter(({ due }) => due > 0),
  texts,
  fetched_at: nowMs,
});

const filled = (text: string, n: number, name = ''): string =>
  text.replace(/\{(name|n)\}/g, (_, open: string) => (open === 'n' ? String(n) : isolate(name)));

function nextMorning(now: number): number {
  for (let day = baghdadDay(now); ; day = addDays(day, 1)) {
    const at = wallToMs(day, MORNING) ?? Infinity;
    if (at > now && weekdayOf(day) !== FRIDAY) return at;
  }
}

/** Two plans side by side would each leave a reminder. */
const inTurn = createFifo();

/** One reminder, for the next working morning; none without a pharmacy that is due. */
export const planMorning = (userId: string): Promise<void> =>
  inTurn(async () => {
    const [turn, planned] = [employeeTurn(), morningId(userId)];
    const earlier = planned.get();
    if (earlier) await notifications.cancel(earlier);
    planned.remove();
    const pack = readPack(userId);
    if (!pack?.rows.length) return;
    const [title, body] = [pack.texts.morningTitle, filled(pack.texts.morningBody, pack.rows.length)];
    const id = await notifications.schedule(
      { title, body, data: { kind: 'reorder.morning' } },
      nextMorning(clock.now()),
    );
    if (turn !== employeeTurn() || !planned.set(id)) await notifications.cancel(id);
  });

/** The nearest pharmacy to announce now: each once a day, and one in half an hour. */
export function onReorderFix(repId: string, fix: GpsPoint): ReorderHit | null {
  const pack = readPack(repId);
  if (!pack || (fix.accuracy ?? 0) > GPS_MAX_ACCURACY_M) return null;
  const last = announced(repId).get();
  if (last && Math.abs(fix.at - last.at) < NEARBY_GAP_MS) return null;
  const today = last && baghdadDay(last.at) === baghdadDay(fix.at) ? last.clients : [];
  const row = rankEasy(pack.rows, fix).near.find(
    ({ client_id: id, distance_m: metres }) => (metres ?? Infinity) <= NEARBY_M && !today.includes(id),
  );
  // no notice unless it can be stored as given: it would come again with every position
  if (!row || !announced(repId).set({ at: fix.at, clients: [...today, row.client_id] })) return null;
  const { nearbyTitle, nearbyBody, arabic } = pack.texts;
  const name = (arabic ? row.arabic_name : row.name) || row.name || (row.arabic_name ?? '');
  return {
    clientId: row.client_id,
    title: filled(nearbyTitle, row.due, name),
    body: filled(nearbyBody, row.due, name),
  };
}

export const showNearby = ({ clientId, title, body }: ReorderHit): Promise<void> =>
  quietly(() =>
    notifications.show({ title, body, data: { kind: 'reorder.nearby', entity_ref: `client:${clientId}` } }),
  );
