/*
 * Holds the records behind a client's profile for each state, with their seed data: notes, flags,
 * brand stages, doctor and pharmacy links, and who holds an ordering account. Links and accounts
 * store ids and are resolved to clients when read. Attributes come in two steps: checkedAttrs
 * validates and completes what was sent, and saveAttrs merges it without checks of its own, so it
 * must be given checked input.
 */
import { DAY_MS } from '../../../../src/core/format/days';
import { type Json, type State, perState } from '../../area';
import { nowOf, startOf } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { clientOf } from '../../company/clients';
import type { Client } from '../../company/records';
import { CARDEVA, type Person, idOf, personOf } from '../../people';
import { attrsOf, invalid, shownName } from './listing';

/**
 * The part that notes and flags have in common; each adds its own text fields.
 */
interface Remark {
  readonly id: string;
  readonly client_id: string;
  readonly author: string;
  readonly at: string;
}

const SARA = idOf(1003);
const MAHA = clientIdOf(23);
/**
 * Counted back from the start of the state, not from the real clock, so seeded ages stay the same
 * relative to it.
 */
const daysAgo = (state: State, days: number) => new Date(startOf(state) - days * DAY_MS).toISOString();

/** Oldest first. */
export const notesOf = perState((state): (Remark & { readonly body: string })[] => [
  {
    id: 'n-23-1',
    client_id: MAHA,
    author: idOf(1002),
    at: daysAgo(state, 30),
    body: 'تحب الدراسات الحديثة، خذولها ملخص مطبوع.',
  },
  { id: 'n-23-2', client_id: MAHA, author: SARA, at: daysAgo(state, 6), body: 'الثلاثاء تداوم بعيادة المنصور.' },
]);

/**
 * Oldest first like the notes, since new flags are pushed at the end.
 */
export const clientFlagsOf = perState(
  (state): (Remark & { readonly reason: string; readonly note: string | null })[] => [
    {
      id: 'cf-29-1',
      client_id: clientIdOf(29),
      author: idOf(1062),
      at: daysAgo(state, 4),
      reason: 'closed',
      note: 'العيادة مسدودة من أسبوعين',
    },
  ],
);

/** By "<client>/<brand>". */
export const stagesOf = perState(() => new Map([[`${MAHA}/${CARDEVA.id}`, 3]]));

/** "<doctor>/<pharmacy>" for each pharmacy that fills a doctor's prescriptions. */
export const linksOf = perState(() => new Set([22, 25, 30].map((no) => `${MAHA}/${clientIdOf(no)}`)));

/** A doctor's pharmacies, or a pharmacy's doctors. */
export function linkedTo(state: State, { id }: Client): Client[] {
  const pairs = [...linksOf(state)].map((link) => link.split('/').map((each) => clientOf(state, each)));
  // Each pair is read from both ends: a link 23/22 yields 22 for client 23, and 23 for client 22.
  // Pairs that do not concern the client, or whose other end is not found, yield nothing.
  const others = pairs.flatMap(([a, b]) => (a?.id === id ? b : b?.id === id ? a : null) ?? []);
  // Two links may resolve to the same client, which should be listed once.
  return [...new Set(others)];
}

/** An account in the ordering channel is keyed by the id of its pharmacy, whose it is until somebody says otherwise. */
const movedAccountsOf = perState(() => new Map<string, string | null>());

/**
 * The map has three cases: no entry means the pharmacy whose id is the key, an id means a new
 * holder, and null means that the account was unlinked.
 */
export function accountHolder(state: State, key: string): Client | undefined {
  const moved = movedAccountsOf(state).get(key);
  return moved === null ? undefined : clientOf(state, moved ?? key);
}

export function linkAccount(state: State, client: Client, key: string, on: boolean): void {
  // Linking takes the account over from whoever holds it. Unlinking works only for the current
  // holder, so another client cannot clear it.
  if (on || accountHolder(state, key)?.id === client.id) movedAccountsOf(state).set(key, on ? client.id : null);
}

/**
 * The keys a sender may set. The stamps updated_at and updated_by are absent, so sending them is
 * refused.
 */
const ATTRS = new Set(['doctor_type', 'cooperative', 'sees_reps', 'best_time', 'buys_from', 'nearest_pharmacy']);

/** As they are stored: the nearest pharmacy with its name. */
export function checkedAttrs(state: State, attrs: unknown): Json {
  if (typeof attrs !== 'object' || !attrs || Object.keys(attrs).some((key) => !ATTRS.has(key))) return invalid('attrs');
  const { nearest_pharmacy: nearest } = attrs as Json;
  // No pharmacy named: the attributes pass unchanged.
  if (typeof nearest !== 'string' || !nearest) return attrs as Json;
  const pharmacy = clientOf(state, nearest) ?? invalid('nearest_pharmacy');
  // The name is copied as it is now; a later rename does not reach it.
  return { ...attrs, nearest_pharmacy: { client_id: pharmacy.id, name: shownName(pharmacy) } };
}

export function saveAttrs(state: State, client: string, attrs: Json, by: Person): Json {
  // Old answers come first, then the new ones, so keys that were not sent survive. The stamps come
  // last.
  const saved = { ...attrsOf(state).get(client), ...attrs, updated_at: nowOf(state), updated_by: by.name.ar };
  attrsOf(state).set(client, saved);
  return saved;
}

export function seedAttrs(state: State): void {
  const answers = { doctor_type: 'specialist', cooperative: 'yes', sees_reps: 'yes', best_time: '17:00' };
  attrsOf(state).set(MAHA, { ...answers, updated_at: daysAgo(state, 12), updated_by: personOf(state, SARA).name.ar });
}
