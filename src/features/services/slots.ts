import type { HubRow } from '@/core/feature/area';
import { trimmedOf } from '@/core/feature/parse';

/** As many as fit side by side on the narrowest phone. */
const SLOTS = 4;

export type ShortcutCard = Pick<HubRow, 'key' | 'title' | 'icon' | 'tone' | 'target'>;
export type ShortcutSlot = { readonly kind: 'card'; readonly card: ShortcutCard } | { readonly kind: 'empty' };
type Slots = readonly ShortcutSlot[];

const EMPTY: ShortcutSlot = { kind: 'empty' };

/** A choice is kept as one key a slot, with "" for an empty one, so that every shortcut stays in its place. */
export const keysOf = (slots: Slots): readonly string[] =>
  slots.map((slot) => (slot.kind === 'card' ? slot.card.key : ''));

/** Such a list from the server: no key twice, and none without a slot. */
export function cleanKeys(value: unknown): readonly string[] | null {
  if (!Array.isArray(value) || value.length === 0) return null;
  const keys = value.slice(0, SLOTS).map((key) => trimmedOf(key) ?? '');
  return keys.map((key, at) => (keys.indexOf(key) === at ? key : ''));
}

/** A card that the employee no longer has leaves its slot empty. */
export const slotsOf = (keys: readonly string[], cards: ReadonlyMap<string, ShortcutCard>): Slots =>
  Array.from({ length: SLOTS }, (_, at) => {
    const card = cards.get(keys[at] ?? '');
    return card ? { kind: 'card', card } : EMPTY;
  });

export const pinnedCards = (slots: Slots): readonly ShortcutCard[] =>
  slots.flatMap((slot) => (slot.kind === 'card' ? [slot.card] : []));

/** Tells a slot apart in a list on screen. */
export const slotKey = (slot: ShortcutSlot, index: number): string =>
  slot.kind === 'card' ? `c:${slot.card.key}` : `e:${index}`;

/** Into that slot, or into the first free one. A card that stands already changes places with what is there. */
export function placeAt(slots: Slots, card: ShortcutCard, index: number | null): Slots {
  const keys = keysOf(slots);
  const [from, to] = [keys.indexOf(card.key), index ?? keys.indexOf('')];
  return slots.map((slot, at) => {
    if (at === to) return { kind: 'card', card };
    return at === from ? (slots[to] ?? slot) : slot;
  });
}

export const removeAt = (slots: Slots, index: number): Slots => slots.map((slot, at) => (at === index ? EMPTY : slot));

/** The phone's own choice. */
export interface LocalPins {
  readonly keys: readonly string[];
  /** Of the server's list that it replaced: the clocks of phones differ. */
  readonly at: string;
}

interface ServerPins {
  readonly savedKeys?: readonly string[] | null;
  readonly savedAt: string | null;
}

/** Whichever copy is newer; the phone's when they are of one age. */
export function pickPins(local: LocalPins | null, server: ServerPins | null): readonly string[] | null {
  const saved = server?.savedKeys ?? null;
  if (!local) return saved;
  if (!saved) return local.keys;
  return Date.parse(local.at) >= (server?.savedAt ? Date.parse(server.savedAt) : 0) ? local.keys : saved;
}
