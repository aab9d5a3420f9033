/** Each once, the commonest first; equals stay in the order in which they first came. */
export function commonestFirst(words: readonly (string | null | undefined)[]): string[] {
  const counts = new Map<string, number>();
  for (const word of words) if (word) counts.set(word, (counts.get(word) ?? 0) + 1);
  return [...counts].toSorted((a, b) => b[1] - a[1]).map(([word]) => word);
}
