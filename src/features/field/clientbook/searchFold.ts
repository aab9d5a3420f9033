import { normalizeSearch } from '@/core/format/search';

const QUOTES = /["'`‘’“”]/g;
/** Without "%" and "_": as blanks they would let anything stand between two letters, just like wildcards. */
const PUNCTUATION = /[!#$&()*+,\-./:;<=>?@[\\\]^{|}~،؛؟«»–—]/g;
const SOUNDS_LIKE: Readonly<Record<string, string>> = { ظ: 'ض', گ: 'ك', چ: 'ج' };
const TITLES = new Set(['د', 'دكتور', 'دكتوره', 'صيدليه', 'dr', 'pharmacy']);

/** «عبد الله» and «عبدالله» are one word, and «الراوي» is found as «راوي». */
function wordsIn(text: string): string[] {
  return normalizeSearch(text.replace(QUOTES, '').replace(PUNCTUATION, ' '))
    .replace(/[ظگچ]/g, (letter) => SOUNDS_LIKE[letter] ?? letter)
    .replace(/(^| )عبد /g, '$1عبد')
    .split(' ')
    .map((word) => (word.startsWith('ال') ? word.slice(2) : word))
    .filter(Boolean);
}

/** The words of both names between single blanks. The directory stores it: other rules need a pull from the start. */
export const foldForSearch = (name: string | null, arabicName?: string | null): string =>
  [...wordsIn(name ?? ''), ...wordsIn(arabicName ?? '')].join(' ');

/** Equal for two names that mean the same client, whatever their titles and the order of their words. */
export const nameKey = (name: string): string =>
  wordsIn(name)
    .filter((word) => !TITLES.has(word))
    .toSorted()
    .join(' ');
