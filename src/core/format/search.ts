import { toLatinDigits } from './bidi';

/** Letters that people write in place of each other. */
const SAME: Readonly<Record<string, string>> = {
  آ: 'ا',
  أ: 'ا',
  إ: 'ا',
  ٱ: 'ا',
  ى: 'ي',
  ی: 'ي',
  ئ: 'ي',
  ک: 'ك',
  ة: 'ه',
  ؤ: 'و',
};
/** The letters above, and what nobody types: vowel signs, tatweel, Quranic marks, joiners and direction marks. */
const FOLDED =
  /[\u06D6-\u06ED\u064B-\u0671\u0622-\u0626\u0629\u0640\u0649\u06A9\u06CC\u200C-\u200F\u202A-\u202E\u2066-\u2069]/g;
const SPACES = /\s+/g;

/** The search key of a text: an index and a query match only when both went through here. */
export function normalizeSearch(text: string): string {
  // digits first: the range of the vowel signs contains them
  return toLatinDigits(text)
    .toLowerCase()
    .replace(FOLDED, (character) => SAME[character] ?? '')
    .replace(SPACES, ' ')
    .trim();
}

let lastQuery = '';
let lastKey = '';

export function searchIncludes(text: string | null | undefined, query: string): boolean {
  // a list asks for each of its rows with the same query
  if (query !== lastQuery) {
    lastKey = normalizeSearch(query);
    lastQuery = query;
  }
  if (!lastKey) return true;
  return Boolean(text) && normalizeSearch(text as string).includes(lastKey);
}
