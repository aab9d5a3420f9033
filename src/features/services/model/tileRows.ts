/** Lays cards into rows of three, or of two where the last row would not be full. One card alone takes a whole row. */
export function tileRows<Card>(cards: readonly Card[]): readonly (readonly Card[])[] {
  const rows: Card[][] = [];
  for (let at = 0; at < cards.length; at += rows.at(-1)?.length ?? 1) {
    const left = cards.length - at;
    // once three fit evenly they do to the end, and an even number without them goes in pairs
    const columns = left % 3 === 0 && (cards.length % 3 === 0 || cards.length % 2 === 1) ? 3 : 2;
    rows.push(cards.slice(at, at + columns));
  }
  return rows;
}
