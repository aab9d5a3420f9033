import { normalizeSearch } from '@/core/format/search';

const MOST = 30;

/** Names with a word that begins so come before those that only hold the text. */
export function filterWarehouses(names: readonly string[], query: string): string[] {
  const wanted = normalizeSearch(query);
  const [begin, hold]: [string[], string[]] = [[], []];
  for (const name of names) {
    if (begin.length >= MOST) break;
    const folded = normalizeSearch(name);
    if (folded.startsWith(wanted) || folded.split(' ').some((word) => word.startsWith(wanted))) begin.push(name);
    else if (folded.includes(wanted)) hold.push(name);
  }
  return [...begin, ...hold].slice(0, MOST);
}
