import { isolateFigure, isolateText, stripIsolates } from '@/core/format/bidi';
import { formatPercent, MINUS, plain } from '@/core/format/numbers';

import { counted, MILLION, shortText, storeCopy } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { compactCopy, type DeltaVM, numText } from '../../copy/figures';
import { REPORT_COLORS, STORE_COLOR } from '../../kit/palette';
import type { AnswerTile, ChartSeries } from '../data/answer';
import { type AskCell, type AskUnit, labelIn } from '../wire';

// Every figure of an answer, as it is said on the screen, in a copied text, in menus and on paper.

/** With two decimals at most. Years and codes come without a unit, so that only long figures are grouped. */
function plainFigure(value: number, lang: string): string {
  const rounded = Math.round(value * 100) / 100;
  const decimals = [0, 1].find((places) => Number.isInteger(Math.round(rounded * 100) / 10 ** (2 - places))) ?? 2;
  const size = Math.abs(rounded);
  if (size >= 10_000) return isolateFigure(plain(rounded, decimals), lang);
  return isolateFigure((rounded < 0 ? MINUS : '') + size.toFixed(decimals), lang);
}

export function valueCopy(value: number, unit: AskUnit | null, lang: string): FoundersCopy {
  switch (unit) {
    case 'iqd':
      return compactCopy(lang, value);
    case 'iqd_m':
      return msg('amount_m', { amount: shortText(lang, value) });
    case 'pct':
      return text(isolateFigure(`${stripIsolates(shortText(lang, value))}%`, lang));
    case 'days':
      return counted(lang, 'ask_days', Math.round(value));
    case 'count':
    case 'pcs':
      return text(numText(value, lang));
    default:
      return text(plainFigure(value, lang));
  }
}

export function cellCopy(cell: AskCell, unit: AskUnit | null, lang: string): FoundersCopy {
  if (cell === null) return text('—');
  return typeof cell === 'number' ? valueCopy(cell, unit, lang) : text(isolateText(labelIn(cell, lang)));
}

/** A change: small ones with a decimal. */
export function deltaChip(pct: number | null, lang: string): DeltaVM | null {
  if (!Number.isFinite(pct)) return null;
  const change = pct as number;
  const rounded = Math.abs(change) < 10 ? Math.round(change * 10) / 10 : Math.round(change);
  const fractionDigits = Number.isInteger(rounded) ? 0 : 1;
  const tone = rounded === 0 ? 'flat' : rounded > 0 ? 'up' : 'down';
  return { text: formatPercent(rounded, lang, { sign: 'always', fractionDigits }), tone };
}

export const tileDelta = ({ delta_pct: pct }: AnswerTile, lang: string): DeltaVM | null => deltaChip(pct, lang);

export function tileLabelCopy({ label, store }: AnswerTile, lang: string): FoundersCopy {
  const own = text(isolateText(labelIn(label, lang)));
  return joinCopy([own, store && storeCopy(store)]) ?? own;
}

const SCALES = [
  [1000 * MILLION, 'B'],
  [MILLION, 'M'],
  [1000, 'K'],
] as const;

/** An axis has no room for more. */
const AXIS_SIGNS = 5;

/** Of a tick or a bar: as exact as there is room, or neighbours would read alike. */
export function axisText(value: number, unit: AskUnit | null): string {
  const size = Math.abs(value);
  const [scale, letter] = SCALES.find(([from]) => size >= from) ?? [1, ''];
  const [scaled, suffix] = [size / scale, letter + (unit === 'pct' ? '%' : '')];
  const room = AXIS_SIGNS - Number(value < 0) - suffix.length - String(Math.trunc(scaled)).length - 1;
  const digits = String(Number(scaled.toFixed(Math.min(2, Math.max(0, room)))));
  return (value < 0 && Number(digits) > 0 ? MINUS : '') + digits + suffix;
}

/** What the figures of a chart or a ranking are; null where that needs no word. */
export const chartUnitCopy = (unit: AskUnit | null): FoundersCopy | null =>
  unit && unit !== 'count' && unit !== 'pct' ? msg(`unit_${unit}`) : null;

const SERIES = [REPORT_COLORS.ink, REPORT_COLORS.trust, REPORT_COLORS.amberDeep, REPORT_COLORS.okLine] as const;

/** A store has its own colour everywhere. */
export const seriesColor = ({ store }: ChartSeries, index: number): string =>
  store ? STORE_COLOR[store] : (SERIES[index % SERIES.length] ?? REPORT_COLORS.ink);
