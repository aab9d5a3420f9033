import type { HubRow } from '../hubRow';

/** As many as fit side by side on the narrowest phone. */
export const SLOTS = 4;

export type ShortcutCard = Pick<HubRow, 'key' | 'title' | 'icon' | 'tone' | 'target'>;
export type ShortcutSlot = { readonly key: string } & (
  | { readonly kind: 'card'; readonly card: ShortcutCard }
  | { readonly kind: 'empty' }
);

const cardSlot = (card: ShortcutCard): ShortcutSlot => ({ key: `c:${card.key}`, kind: 'card', card });
const cardsOf = (slots: readonly ShortcutSlot[]) => slots.flatMap((slot) => (slot.kind === 'card' ? [slot.card] : []));
/** Without gaps: the server keeps none either. */
const packed = (cards: readonly ShortcutCard[]): readonly ShortcutSlot[] =>
  Array.from({ length: SLOTS }, (_, at) => {
    const card = cards[at];
    return card ? cardSlot(card) : { key: `e:${at}`, kind: 'empty' };
  });

export const keysOf = (slots: readonly ShortcutSlot[]): readonly string[] => cardsOf(slots).map(({ key }) => key);

/** The chosen cards that the employee still has. */
export const slotsOf = (keys: readonly string[], cards: ReadonlyMap<string, ShortcutCard>): readonly ShortcutSlot[] =>
  packed(keys.flatMap((key) => cards.get(key) ?? []));

/** In place of what the slot holds; in the first free one when it is empty. */
export function placeAt(slots: readonly ShortcutSlot[], card: ShortcutCard, index: number): readonly ShortcutSlot[] {
  const placed = slots.map((slot, at) => (at === index ? cardSlot(card) : slot));
  // a card that moves leaves its old place
  return packed(
    cardsOf(placed.filter((slot, at) => at === index || slot.kind === 'empty' || slot.card.key !== card.key)),
  );
}

export const removeAt = (slots: readonly ShortcutSlot[], index: number): readonly ShortcutSlot[] =>
  packed(cardsOf(slots.filter((_, at) => at !== index)));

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
