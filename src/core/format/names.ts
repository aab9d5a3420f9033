import { isolate } from './bidi';

/** A name in both languages. Either may be empty, and then the other one stands in. */
export interface BilingualName {
  readonly ar: string;
  readonly en: string;
}
type Name = BilingualName | null | undefined;

/** First words that are half a name: عبد الله, Abu Bakr. */
const PREFIXES = new Set(['عبد', 'أبو', 'ابو', 'Abd', 'Abdul', 'Abu']);
const SPACES = /\s+/;

export function pick(name: Name, lang: string): string {
  if (!name) return '';
  const ar = name.ar.trim();
  const en = name.en.trim();
  return lang === 'ar' ? ar || en : en || ar;
}

/** A name to set into a sentence. */
export function run(name: Name, lang: string): string {
  const text = pick(name, lang);
  return text && isolate(text);
}

export function firstName(name: Name, lang: string): string {
  const [first = '', second] = wordsOf(name, lang);
  return second && PREFIXES.has(first) ? `${first} ${second}` : first;
}

export function initials(name: Name, lang: string): string {
  const words = wordsOf(name, lang);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map(firstCharacter).join('').toUpperCase();
}

const wordsOf = (name: Name, lang: string): string[] => pick(name, lang).split(SPACES).filter(Boolean);

/** By code point, so that an emoji or a rare letter is not cut in half. */
const firstCharacter = (word = ''): string => String.fromCodePoint(word.codePointAt(0) ?? 0);
