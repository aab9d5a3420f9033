/** Opens a left-to-right isolate, for figures inside Arabic. */
export const LRI = '\u2066';
const RLI = '\u2067';
/** Opens an isolate that takes the direction of its first letter, for names and free text. */
export const FSI = '\u2068';
/** Closes the nearest open isolate. */
export const PDI = '\u2069';

const ISOLATES = /[\u2066-\u2069]/g;
const OVERRIDES = /[\u202A-\u202E]/g;
const NATIVE_DIGITS = /[\u0660-\u0669\u06F0-\u06F9]/g;

const ARABIC = '\\u0600-\\u06FF\\u0750-\\u077F\\u08A0-\\u08FF\\uFB50-\\uFDFF\\uFE70-\\uFEFF';
const LATIN = 'A-Za-z0-9\\u00C0-\\u024F';
const SIGNS = '+-\u2212';
const SIGN = '+\\-\\u2212';
const FIRST_STRONG = new RegExp(`[A-Za-z${ARABIC}]`);
const SIGNED_NUMBER = new RegExp(`^[${SIGN}][0-9][0-9 ,.:/%]*$`);

// an isolate that is already there is matched first and kept, so that marks never double
const ISOLATED = '[\\u2066-\\u2068][^\\u2066-\\u2069]*\\u2069';
const LATIN_RUNS = new RegExp(
  `${ISOLATED}|(?:[${SIGN}](?=[0-9]))?[${LATIN}](?:[${LATIN} ,.:/${SIGN}'\\u2019&_@#%]*[${LATIN}%])?`,
  'g',
);
const ARABIC_RUNS = new RegExp(`${ISOLATED}|[${ARABIC}](?:[${ARABIC} .\\-]*[${ARABIC}])?`, 'g');

export const isolate = (text: string): string => FSI + text + PDI;
export const isolateNumber = (text: string): string => LRI + text + PDI;
export const stripIsolates = (text: string): string => text.replace(ISOLATES, '');

/** Overrides and embeddings are invisible, and after U+202E "120" reads 021. The app itself only ever writes isolates. */
export const withoutOverrides = (text: string): string => text.replace(OVERRIDES, '');
/** What was typed or pasted. An isolate in it would end the one that it is later shown in. */
export const withoutDirectionMarks = (text: string): string => stripIsolates(withoutOverrides(text));

/** Arabic-Indic and Persian digits become 0 to 9: whoever types or pastes them means the same number. */
export function toLatinDigits(text: string): string {
  // both blocks keep the value of a digit in the low four bits of its code
  return text.replace(NATIVE_DIGITS, (digit) => String(digit.charCodeAt(0) & 15));
}

/** The direction of the first letter that has one. */
export function textDirection(text: string): 'rtl' | 'ltr' | null {
  const strong = FIRST_STRONG.exec(text);
  if (!strong) return null;
  return strong[0] <= 'z' ? 'ltr' : 'rtl';
}

const INNERMOST = new RegExp(ISOLATED, 'g');

/** The direction in which a phone writes a whole text: that of the first letter outside every isolate. */
export function baseDirection(text: string): 'rtl' | 'ltr' | null {
  const outside = text.replace(INNERMOST, '');
  return outside === text ? textDirection(text) : baseDirection(outside);
}

function isolateRun(run: string): string {
  if (run.endsWith(PDI)) return run;
  return SIGNED_NUMBER.test(run) ? isolateNumber(run) : isolate(run);
}

/** Isolates the parts of a text that run against the direction of `lang`, so that they don't reorder their neighbours. */
export const isolateRuns = (text: string, lang: string): string =>
  text && text.replace(lang === 'ar' ? LATIN_RUNS : ARABIC_RUNS, isolateRun);

/** `isolateRuns` for a text that is one figure, without the search: lists write thousands of them. */
export function isolateFigure(figure: string, lang: string): string {
  if (lang !== 'ar') return figure;
  return SIGNS.includes(figure.charAt(0)) ? isolateNumber(figure) : isolate(figure);
}

/** Isolates a whole text of unknown language, and inside it the parts that run the other way. */
export function isolateText(text: string): string {
  const direction = text && textDirection(text);
  if (!direction) return text;
  return direction === 'rtl' ? RLI + isolateRuns(text, 'ar') + PDI : LRI + isolateRuns(text, 'en') + PDI;
}

const BDI = /<bdi(?:\s[^>]*)?>([\s\S]*?)<\/bdi>/g;

/** Translated texts mark embedded values with `bdi` elements, which native text views don't know. */
export const bdiMarkupToIsolates = (html: string): string =>
  html.includes('<bdi') ? html.replace(BDI, (_, contents: string) => isolate(contents)) : html;
