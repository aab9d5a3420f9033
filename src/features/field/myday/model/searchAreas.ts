import { normalizeSearch } from '@/core/format/search';

/** How many letters have to be added, dropped or changed; 9 for texts too unlike in length to matter. */
function lev(a: string, b: string): number {
  if (Math.abs(a.length - b.length) > 3) return 9;
  let above = Array.from({ length: b.length + 1 }, (_, at) => at);
  for (let i = 0; i < a.length; i++) {
    const row = [i + 1];
    for (let j = 0; j < b.length; j++)
      row.push(Math.min((above[j + 1] ?? 0) + 1, (row[j] ?? 0) + 1, (above[j] ?? 0) + Number(a[i] !== b[j])));
    above = row;
  }
  return above[b.length] ?? 0;
}

/** Spellings of an Iraqi name in Latin letters differ in their vowels and doubled letters: Karada, Karrada. */
const skel = (text: string): string => text.replace(/[^b-df-hj-np-tv-xz]/g, '').replace(/(.)\1+/g, '$1');

function rate(query: string, name: string): number {
  if (name.startsWith(query)) return 0;
  if (name.includes(query)) return 1;
  const bones = query.length >= 3 ? skel(query) : '';
  if (bones && skel(name).includes(bones)) return 2;
  const edits = query.length >= 4 ? lev(query, name.slice(0, query.length)) : Infinity;
  return edits <= Math.floor(query.length / 4) ? 2 + edits : Infinity;
}

/** Lower is better, and infinity is no match. */
export const score = (query: string, names: readonly string[]): number =>
  query ? Math.min(...names.filter(Boolean).map((name) => rate(query, name))) : 0;

/** Best first; equal ones keep their order. */
export function searchAreas<Area extends { readonly ar: string; readonly en: string }>(
  areas: readonly Area[],
  text: string,
): Area[] {
  const query = normalizeSearch(text);
  const namesOf = ({ ar, en }: Area) => [ar, ar.replace(/^ال/, ''), en].map(normalizeSearch);
  return areas
    .map((area) => ({ area, rating: score(query, namesOf(area)) }))
    .filter(({ rating }) => rating < Infinity)
    .toSorted((a, b) => a.rating - b.rating)
    .map(({ area }) => area);
}
