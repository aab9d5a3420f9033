export type Dice = ReturnType<typeof diceOf>;

/** Chance that falls the same way for the same words, in every run. */
export function diceOf(...words: readonly (string | number)[]) {
  // FNV-1a for the start, a Weyl sequence with a mixer from there
  let seed = 0x811c9dc5;
  for (const letter of words.join('/')) seed = Math.imul(seed ^ letter.charCodeAt(0), 0x01000193);
  function next(): number {
    seed = (seed + 0x9e3779b9) | 0;
    let mixed = Math.imul(seed ^ (seed >>> 16), 0x21f0aaad);
    mixed = Math.imul(mixed ^ (mixed >>> 15), 0x735a2d97);
    return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32;
  }
  const between = (min: number, max: number) => min + Math.floor(next() * (max - min + 1));
  return {
    next,
    between,
    chance: (share: number) => next() < share,
    pick: <T>(items: readonly T[]) => items[between(0, items.length - 1)] as T,
    /** Different ones, as many as there are. */
    some<T>(items: readonly T[], count: number): T[] {
      const left = [...items];
      return Array.from(
        { length: Math.min(count, left.length) },
        () => left.splice(between(0, left.length - 1), 1)[0] as T,
      );
    },
  };
}
