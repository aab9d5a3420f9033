import { isolateFigure, isolateNumber } from './bidi';

/** The true minus sign, as wide as the plus sign. */
export const MINUS = '\u2212';
export const NBSP = '\u00A0';
const BLANKS = / /g;

/** Keeps a figure and its unit on one line. */
export const unbroken = (text: string): string => text.replace(BLANKS, NBSP);

type Sign = 'auto' | 'always';

interface NumberOptions {
  fractionDigits?: number;
  /** "always" puts a plus sign before a figure above zero. */
  sign?: Sign;
}

/** Commas between thousands, by hand: a pattern with look-ahead takes three times as long. */
export function groupThousands(digits: string): string {
  let at = digits.length % 3 || 3;
  let text = digits.slice(0, at);
  for (; at < digits.length; at += 3) text += `,${digits.slice(at, at + 3)}`;
  return text;
}

/** A finite number as every figure of the app is written, without isolates. */
export function plain(n: number, digits = 0, sign: Sign = 'auto'): string {
  const written = Math.abs(n).toFixed(digits);
  const point = digits > 0 ? written.length - digits - 1 : written.length;
  const text = groupThousands(written.slice(0, point)) + written.slice(point);
  // what reads as zero has no sign, however small the rest
  if (Number(written) === 0) return text;
  if (n < 0) return MINUS + text;
  return sign === 'always' ? `+${text}` : text;
}

const finite = (n: number): number => (Number.isFinite(n) ? n : 0);
const rounded = (n: number): number => Math.round(finite(n));

/** A figure for any place. Test for a missing value first: it would read as 0. */
export const formatNumber = (n: number, lang: string, { fractionDigits = 0, sign }: NumberOptions = {}): string =>
  isolateFigure(plain(finite(n), fractionDigits, sign), lang);

export const formatPercent = (n: number, lang: string, { fractionDigits = 0, sign }: NumberOptions = {}): string =>
  isolateFigure(`${plain(finite(n), fractionDigits, sign)}%`, lang);

export const formatIQD = (n: number, lang: string, { sign }: { sign?: Sign } = {}): string =>
  isolateFigure(plain(rounded(n), 0, sign), lang) + (lang === 'ar' ? ' د.ع' : ' IQD');

/** "12 pcs", or "12 / 40 pcs" towards a target. */
export function formatPieces(n: number, lang: string, { target }: { target?: number | null } = {}): string {
  const count = rounded(n);
  const hasTarget = target !== null && target !== undefined;
  const figure = hasTarget ? `${plain(count)} / ${plain(rounded(target))}` : plain(count);
  return `${isolateFigure(figure, lang)} ${piecesUnit(lang, count === 1 && !hasTarget)}`;
}

function piecesUnit(lang: string, single: boolean): string {
  if (lang === 'ar') return 'قطعة';
  return single ? 'pc' : 'pcs';
}

export const percentOf = (part: number, whole: number): number =>
  finite(whole) === 0 ? 0 : (finite(part) / whole) * 100;

/** Whole, with commas, and an ordinary hyphen for negatives: never isolated. */
export const grouped = (n: number): string => plain(rounded(n)).replace(MINUS, '-');

/** Dinars for a line of their own: English names the currency first. */
export const iqd = (n: number, lang: string): string =>
  lang === 'ar' ? formatIQD(n, lang) : `IQD${NBSP}${formatNumber(rounded(n), lang)}`;

/** A whole number without commas. */
export function signed(n: number, lang: string): string {
  const whole = rounded(n);
  const text = (whole < 0 ? MINUS : '') + String(Math.abs(whole));
  return lang === 'ar' ? isolateNumber(text) : text;
}
