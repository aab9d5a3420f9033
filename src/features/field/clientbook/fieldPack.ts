import { failureOf, isWithdrawn } from '@/core/feature/failureOf';
import { isRecord, type JsonRecord, recordOf, recordsOf } from '@/core/feature/parse';
import { perOwner } from '@/core/feature/perOwner';
import type { Point } from '@/core/format/metresBetween';
import { normalizeSearch } from '@/core/format/search';
import { withQuery } from '@/core/net/paths';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { dropCachedKey, readCached, writeCached } from '@/core/storage/readCache';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import { crmBff } from '../base/crmBff';
import { PENDING_KEY } from '../base/pendingCreateOp';
import { createThrottle } from './book/throttle';
import { nearestFirst } from './nearestFirst';
import { metresTo, type PackClient, parsePackClient } from './packClient';

const PACK_KEY = 'local:field-offline-pack';
const PACK_MIN_AGE_MS = 1_800_000;

/** The employee's own clients, and the lists that their forms need. */
export interface FieldPack {
  readonly clients: readonly PackClient[];
  readonly specialities: readonly JsonRecord[] | null;
  readonly products: readonly JsonRecord[] | null;
  /** When the server gave it. */
  readonly at: string;
}

export type PackHit = PackClient & { readonly distance_m: number | null };

function parsePack(body: unknown, at = ''): FieldPack | null {
  const { clients, specialities, products } = recordOf(body);
  if (!Array.isArray(clients)) return null;
  const listed = (list: unknown) => (Array.isArray(list) ? recordsOf(list, recordOf) : null);
  return {
    clients: recordsOf(clients, parsePackClient),
    specialities: listed(specialities),
    products: listed(products),
    at,
  };
}

const memory = perOwner(() => ({
  pack: null as FieldPack | null,
  /** How many new clients the server has confirmed in this process. */
  settled: 0,
  throttle: createThrottle(PACK_MIN_AGE_MS, () => clock.now()),
}));

function storedPack(): FieldPack | null {
  const stored = readCached(getOfflineOwner(), PACK_KEY);
  return stored && parsePack(stored.body, stored.received_at);
}

export const getFieldPack = (): FieldPack | null => (memory().pack ??= storedPack());

/** For the read that the pack has answered: how old that is. */
export const packAge = (): string | true => getFieldPack()?.at || true;

/** A pack that is too large to be stored still serves this process. */
function savePack(pack: FieldPack): void {
  memory().pack = pack;
  writeCached(getOfflineOwner(), PACK_KEY, pack, pack.at);
}

/** The clients are no longer the employee's to see. */
function dropPack(): void {
  memory().pack = null;
  dropCachedKey(getOfflineOwner(), PACK_KEY);
}

async function fetchPack(lang: string): Promise<boolean> {
  const asker = memory();
  const { settled } = asker;
  let pack: FieldPack | null;
  try {
    pack = parsePack(await crmBff(withQuery('/field/offline-pack', { lang })), isoTime(clock.now()));
  } catch (error) {
    if (memory() === asker && isWithdrawn(failureOf(error))) dropPack();
    return false;
  }
  if (!pack || memory() !== asker) return false;
  // this answer may be from before that client, and would take it off the phone
  if (asker.settled !== settled) return fetchPack(lang);
  savePack(pack);
  return true;
}

/** Answers whether a new pack was saved. It never fails. */
export async function refreshFieldPack({ force = false, lang = 'ar' } = {}): Promise<boolean> {
  if (!getOfflineOwner()) return false;
  return memory().throttle(() => fetchPack(lang === 'en' ? 'en' : 'ar'), { force });
}

/** Made on the phone and not yet confirmed, newest first. */
export const getPendingClients = (): PackClient[] =>
  recordsOf(readCached(getOfflineOwner(), PENDING_KEY)?.body, parsePackClient);

function savePending(clients: readonly PackClient[]): void {
  // reading an entry stamps it, and every search and every write reads this one
  if (clients.length === 0) dropCachedKey(getOfflineOwner(), PENDING_KEY);
  else writeCached(getOfflineOwner(), PENDING_KEY, clients);
}

export const addPendingClient = (client: PackClient): void =>
  savePending([client, ...getPendingClients().filter(({ id }) => id !== client.id)]);

/** The server has the client now: it moves into the pack, as it is, until the next refresh. */
export function settlePendingClient(id: string): void {
  const pending = getPendingClients();
  const settled = pending.find((client) => client.id === id);
  if (!settled) return;
  memory().settled++;
  savePending(pending.filter((client) => client !== settled));
  const pack = getFieldPack();
  const { pending_op_id: _, ...client } = settled;
  if (pack && !pack.clients.some((known) => known.id === id)) savePack({ ...pack, clients: [client, ...pack.clients] });
}

/** By id, the pending ones first; each of them hides the pack's record. */
export function ownClients(): ReadonlyMap<string, PackClient> {
  const clients = new Map<string, PackClient>();
  for (const client of [...getPendingClients(), ...(getFieldPack()?.clients ?? [])])
    if (!clients.has(client.id)) clients.set(client.id, client);
  return clients;
}

export const packClient = (id: string | null | undefined): PackClient | null =>
  (id && ownClients().get(id.toLowerCase())) || null;

/** Changes a client in the pack, which holds until the next refresh. */
export function patchPackClient(id: string, patch: Partial<PackClient>): void {
  const isIn = (clients: readonly PackClient[]) => clients.some((client) => client.id === id);
  const patched = (clients: readonly PackClient[]) =>
    clients.map((client) => (client.id === id ? Object.assign({}, client, patch) : client));
  const pack = getFieldPack();
  if (pack && isIn(pack.clients)) return savePack({ ...pack, clients: patched(pack.clients) });
  const pending = getPendingClients();
  if (isIn(pending)) savePending(patched(pending));
}

/** The answer to a profile edit: without a signal it is what shows next. */
export function keepAppliedAttrs(id: string, answer: unknown): void {
  const { applied, attrs } = recordOf(answer);
  if (applied === true && isRecord(attrs)) patchPackClient(id, { attrs });
}

/** Own clients whose names hold the text in one piece, nearest first. */
export function searchPack(text: string, near?: Point | null, limit = 80): PackHit[] {
  const wanted = normalizeSearch(text);
  return [...ownClients().values()]
    .filter(({ name, arabic_name }) => !wanted || normalizeSearch(`${name} ${arabic_name ?? ''}`).includes(wanted))
    .map((client) => Object.assign({ distance_m: metresTo(client, near) }, client))
    .toSorted(nearestFirst)
    .slice(0, limit);
}
