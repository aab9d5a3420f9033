import type { HubCard } from './card';

export type TileRow =
  | { readonly kind: 'wide'; readonly card: HubCard }
  | { readonly kind: 'tiles'; readonly columns: 2 | 3; readonly cards: readonly HubCard[] };

/**
 * Lays cards into rows of three, or of two where the last row would not be full or three have no room. One card alone
 * takes a whole row.
 */
export function tileRows(cards: readonly HubCard[], fitsThree = true): readonly TileRow[] {
  const inPairs = !fitsThree || (cards.length % 3 !== 0 && cards.length % 2 === 0);
  const rows: TileRow[] = [];
  for (let at = 0; at < cards.length;) {
    const columns = !inPairs && (cards.length - at) % 3 === 0 ? 3 : 2;
    const [card, ...others] = cards.slice(at, at + columns);
    if (card)
      rows.push(others.length > 0 ? { kind: 'tiles', columns, cards: [card, ...others] } : { kind: 'wide', card });
    at += columns;
  }
  return rows;
}

export const tilePairs = <Tile>(tiles: readonly Tile[]): readonly (readonly [Tile, Tile | null])[] =>
  tiles.flatMap((tile, at) => (at % 2 === 0 ? [[tile, tiles[at + 1] ?? null] as const] : []));
