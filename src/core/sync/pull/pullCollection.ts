import { lastValue } from '@/core/feature/lastValue';
import type { Collection } from '@/core/storage/collections';
import { storableNumber } from '@/core/storage/storableNumber';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { type Vault, vault } from '@/core/storage/vault';
import {
  applySyncPage,
  collectionMutatedAt,
  getCollectionState,
  type ItemToStore,
  pruneCollection,
  resetCollection,
  type SyncPage,
} from '@/core/storage/vaultItems';
import { type Clock, clock } from '@/platform/clock/clock';

import { answerBytes } from '../library/answerBytes';
import { type OwnerTurn, ownerTurn } from '../ownerTurn';
import { isRecord, recordOf, textOf } from '../record';

/** Of a pull's first page, which a screen may be waiting for. */
export const SYNC_PAGE_LIMIT = 100;
/** Of the pages after it: each costs a request and a commit. More would hold up a cheap phone, being written in one go. */
export const LATER_PAGE_LIMIT = 500;
/** For so long the server's lists may lack a change whose answer the phone already shows. */
export const MUTATION_QUIET_MS = 5000;
/** What waits for somebody may pass to somebody else, and no page tells of that. */
export const RELIST_COLLECTIONS: readonly Collection[] = ['approvals', 'visit_flags'];
export const RELIST_PERIOD_MS = 6 * 3_600_000;
export const RELIST_MAX_PAGES = 20;
export const PRUNE_PERIOD_MS = 24 * 3_600_000;

export interface PullOptions {
  /** Items in a page. */
  readonly limit?: number;
  readonly maxPages?: number;
}

export interface PullResult {
  /** How many were written. */
  readonly pages: number;
  readonly bytes: number;
  readonly skipped?: 'unavailable' | 'unserved';
  /** The collection was changed on the phone a moment ago, and an older list could undo it: it is pulled at this time. */
  readonly deferredUntil?: number;
}

interface Pull extends OwnerTurn {
  readonly collection: Collection;
  readonly limit: number | undefined;
}

interface Ports extends Pick<Vault, 'getDb' | 'vaultWritable' | 'now'> {
  after: Clock['after'];
  ownerTurn: typeof ownerTurn;
  readStoredBootstrap: typeof readStoredBootstrap;
  items: {
    applySyncPage: typeof applySyncPage;
    collectionMutatedAt: typeof collectionMutatedAt;
    getCollectionState: typeof getCollectionState;
    pruneCollection: typeof pruneCollection;
    resetCollection: typeof resetCollection;
  };
}

/** A server that names no collections is asked for all of them. */
export function collectionServed(bootstrapBody: unknown, collection: string): boolean {
  const served = recordOf(bootstrapBody)['served_collections'];
  return !Array.isArray(served) || served.includes(collection);
}

const withIds = (rows: unknown): readonly ItemToStore[] =>
  Array.isArray(rows) ? rows.filter((row): row is ItemToStore => textOf(recordOf(row)['id']) !== null) : [];

function toPage(body: unknown): SyncPage | null {
  if (!isRecord(body)) return null;
  const { epoch, next_cursor: cursor } = body;
  return {
    items: withIds(body['items']),
    tombstones: withIds(body['tombstones']),
    next_cursor: typeof cursor === 'number' ? String(cursor) : textOf(cursor),
    has_more: body['has_more'] === true,
    epoch: storableNumber(epoch),
  };
}

async function ask({ collection, limit, get }: Pull, cursor: string | null, usual = SYNC_PAGE_LIMIT) {
  const answer = await get(`/sync/${collection}?since=${encodeURIComponent(cursor ?? '')}&limit=${limit ?? usual}`);
  return { page: toPage(answer.body), bytes: answerBytes(answer) };
}

/** A page that promises more without saying where would be asked for again and again. */
const leadsOn = (page: SyncPage, cursor: string | null): boolean =>
  page.has_more === true && Boolean(page.next_cursor) && page.next_cursor !== cursor;

/** When something was last done, so that it is done only now and then. Every process starts anew. */
function createDueTimes(periodMs: number, now: () => number) {
  const timesOf = lastValue((_ownerId: string) => new Map<Collection, number>());
  return {
    isDue: ({ ownerId, collection }: Pull) => Math.abs(now() - (timesOf(ownerId).get(collection) ?? 0)) >= periodMs,
    note: ({ ownerId, collection }: Pull) => void timesOf(ownerId).set(collection, now()),
  };
}

export function createPullCollection({ getDb, vaultWritable, now, after, items, ...ports }: Ports) {
  const relists = createDueTimes(RELIST_PERIOD_MS, now);
  const prunes = createDueTimes(PRUNE_PERIOD_MS, now);
  const later = new Map<Collection, () => void>();

  /** Of an answer that was asked for at `askedAt`. */
  function quietUntil(collection: Collection, askedAt: number): number | null {
    const changedAt = items.collectionMutatedAt(collection);
    if (changedAt === null || changedAt > now()) return null; // the clock was set back
    const until = changedAt + MUTATION_QUIET_MS;
    return until > askedAt ? until : null;
  }

  /** Null, and nothing written, unless the whole list came. */
  async function relist(pull: Pull): Promise<PullResult | null> {
    const { collection, ownerId } = pull;
    const began = now();
    const pages: SyncPage[] = [];
    let bytes = 0;
    let cursor: string | null = null;
    do {
      const answer = await ask(pull, cursor);
      const { page } = answer;
      if (!page || page.epoch !== (pages[0] ?? page).epoch) return null;
      if (page.has_more && (!leadsOn(page, cursor) || pages.length + 1 === RELIST_MAX_PAGES)) return null;
      pages.push(page);
      bytes += answer.bytes;
      cursor = page.has_more ? (page.next_cursor ?? null) : null;
    } while (cursor);
    if (quietUntil(collection, began)) return null;
    getDb().transaction(() => {
      items.resetCollection(collection, ownerId, pages.at(-1)?.epoch);
      for (const page of pages) items.applySyncPage(collection, ownerId, page);
    });
    relists.note(pull);
    return { pages: pages.length, bytes };
  }

  /** Goes on from where the last pull ended. */
  async function follow(pull: Pull, maxPages: number): Promise<PullResult> {
    const { collection, ownerId } = pull;
    let pages = 0;
    let bytes = 0;
    let wasReset = false;
    for (;;) {
      const askedAt = now();
      const { cursor, epoch } = items.getCollectionState(collection, ownerId);
      const answer = await ask(pull, cursor, pages === 0 ? SYNC_PAGE_LIMIT : LATER_PAGE_LIMIT);
      const { page } = answer;
      bytes += answer.bytes;
      const deferredUntil = quietUntil(collection, askedAt);
      if (deferredUntil) return { pages, bytes, deferredUntil };
      if (!page) return { pages, bytes };
      if (epoch !== null && typeof page.epoch === 'number' && page.epoch !== epoch) {
        items.resetCollection(collection, ownerId, page.epoch);
        if (wasReset) return { pages, bytes };
        wasReset = true;
        continue;
      }
      items.applySyncPage(collection, ownerId, page);
      pages++;
      if (!leadsOn(page, cursor) || pages >= maxPages) return { pages, bytes };
    }
  }

  async function pullOnce(pull: Pull, maxPages: number): Promise<PullResult> {
    const { collection } = pull;
    const none = { pages: 0, bytes: 0 };
    if (!vaultWritable()) return { ...none, skipped: 'unavailable' };
    const bootstrap = ports.readStoredBootstrap(pull.ownerId);
    if (bootstrap && !collectionServed(bootstrap.body, collection)) return { ...none, skipped: 'unserved' };
    const deferredUntil = quietUntil(collection, now());
    if (deferredUntil) return { ...none, deferredUntil };

    // a first pull lists everything anyway, and shows its first page at once
    const isKnown = items.getCollectionState(collection, pull.ownerId).lastPulledAt !== null;
    if (isKnown && RELIST_COLLECTIONS.includes(collection) && relists.isDue(pull)) {
      const listed = await relist(pull).catch(() => null);
      if (listed) return listed;
    }
    const result = await follow(pull, maxPages);
    if (prunes.isDue(pull)) {
      items.pruneCollection(collection, pull.ownerId);
      prunes.note(pull);
    }
    return result;
  }

  /** Brings one collection up to date, a page at a time. Throws when the phone is nobody's, or a request fails. */
  async function pullCollection(
    collection: Collection,
    { limit, maxPages = Number.POSITIVE_INFINITY }: PullOptions = {},
  ): Promise<PullResult> {
    const pull: Pull = { ...ports.ownerTurn(), collection, limit };
    const result = await pullOnce(pull, maxPages);
    // the next sync may be far off, and what others have sent would be missing until then
    if (result.deferredUntil) pullLater(pull, result.deferredUntil);
    return result;
  }

  function pullLater({ collection, keep }: Pull, at: number): void {
    const pullAgain = () =>
      void keep(Promise.resolve())
        .then(() => pullCollection(collection))
        .catch(() => undefined);
    later.get(collection)?.();
    later.set(collection, after(at - now(), pullAgain));
  }
  return pullCollection;
}

export const pullCollection = createPullCollection({
  ...vault,
  after: clock.after,
  ownerTurn,
  readStoredBootstrap,
  items: { applySyncPage, collectionMutatedAt, getCollectionState, pruneCollection, resetCollection },
});
