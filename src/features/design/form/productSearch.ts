import { isolate } from '@/core/format/bidi';
import { counted } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import type { Named } from '../desk/members';

const MARKS = /[\u064B-\u065F\u0640]/g;

/** Folds less than the app's other searches, and letter by letter, so that a hit can be found again in the name. */
const foldSearch = (value: string): string =>
  value.replace(MARKS, '').toLowerCase().replace(/[آأإ]/g, 'ا').replace(/ة/g, 'ه').replace(/ى/g, 'ي');

export function searchProducts(products: readonly Named[], query: string): Named[] {
  const wanted = foldSearch(query.trim());
  return products.filter(
    ({ name }) => foldSearch(name?.ar ?? '').includes(wanted) || foldSearch(name?.en ?? '').includes(wanted),
  );
}

/** The name before, in and after its first hit. Marks on the last letter belong to the hit. */
export function highlight(name: string, query: string): { text: string; hit: boolean }[] {
  const letters = Array.from(name);
  const folded = letters.map(foldSearch);
  const wanted = foldSearch(query.trim());
  const at = wanted ? folded.join('').indexOf(wanted) : -1;
  if (at < 0) return [{ text: name, hit: false }];
  const letterOf = folded.flatMap((units, letter) => Array.from({ length: units.length }, () => letter));
  const [from, to] = [letterOf[at] ?? 0, letterOf[at + wanted.length] ?? letters.length];
  return [letters.slice(0, from), letters.slice(from, to), letters.slice(to)]
    .map((part, place) => ({ text: part.join(''), hit: place === 1 }))
    .filter((part) => part.text);
}

/** A sheet mounts all its rows; the others are reached by the search. */
const ROWS_MAX = 60;

export function pickerSheetVM(
  ctx: ViewContext,
  products: readonly Named[],
  selected: readonly string[],
  query: string,
) {
  const found = searchProducts(products, query);
  const wanted = query.trim();
  const results =
    found.length > 0
      ? counted(ctx, 'design.results_count', found.length)
      : ctx.t('design.no_product_matches', { query: isolate(wanted) });
  return {
    rows: found.slice(0, ROWS_MAX).map((product) => {
      const name = pick(product.name, ctx.lang);
      return { id: product.id, name, segments: highlight(name, query), checked: selected.includes(product.id) };
    }),
    results: wanted ? results : null,
    more: found.length > ROWS_MAX ? ctx.t('design.search_for_more') : null,
  };
}
