/*
 * Turns the parsed report into texts in the reader's language, for the screen, the paper and the
 * headline. vendaroTopVM formats the tiles and sends each row through rowVM, which sends its lines
 * through vendaroLinesVM; the latter also stands alone for lines that come without a report. The
 * headline is made straight from the report. All of it works from its arguments alone and keeps
 * the order of the rows.
 */
import { isolateRuns } from '@/core/format/bidi';
import { writtenDay } from '@/core/format/days';
import { formatIQD, formatNumber } from '@/core/format/numbers';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, joinWords, msg, SEP, text } from '../../copy/copy';
import { shortDate } from '../../copy/dates';
import { compactCopy, numText } from '../../copy/figures';
import { type HeadlineVM, money, prevDelta, withPeriod } from '../frame/headline';
import type { VendaroLine, VendaroStore, VendaroTopReport, VendaroTopRow } from './parse';

/**
 * The parts stand beside two joined texts, "headline" and "meta", built from the same values.
 */
export interface OrderLineVM {
  readonly key: string;
  readonly code: string;
  readonly date: string | null;
  readonly product: string;
  readonly qty: string;
  readonly total: string;
  readonly cancelled: boolean;
  readonly headline: string;
  readonly meta: string;
}

/**
 * The same amount comes twice: "value" has gone through formatIQD, while "amount" is the bare
 * rounded number for a column whose head already names the currency.
 */
export interface VendaroTopRowVM {
  readonly key: string;
  readonly rank: string;
  readonly customer: string;
  readonly pharmacyKey: string | null;
  readonly title: string;
  /**
   * The name as parsed, without isolateRuns, for use outside the drawn text.
   */
  readonly titlePlain: string;
  readonly place: string | null;
  readonly value: string;
  readonly amount: string;
  readonly orders: string;
  readonly ordersCopy: FoundersCopy;
  /**
   * Null, and not a dash, so that the row can leave the part out.
   */
  readonly reps: string | null;
  readonly cancelled: string | null;
  readonly units: string;
  readonly lines: readonly OrderLineVM[];
}

export interface VendaroTopVM {
  readonly tiles: Readonly<Record<'pharmacies' | 'total' | 'orders' | 'units', string>>;
  readonly brand: string | null;
  readonly item: string | null;
  readonly minText: string;
  readonly minShort: FoundersCopy;
  readonly includeCancelled: boolean;
  readonly store: VendaroStore;
  /** "100 of 250", when the server has more than it sent. */
  readonly more: FoundersCopy | null;
  readonly rows: readonly VendaroTopRowVM[];
}

const NONE = '—';

/**
 * Several lines can belong to one order, so the index keeps the keys apart: two lines of order 9
 * get "9-0" and "9-1". A line without a date drops it from "meta", which leaves no separator
 * hanging.
 */
export const vendaroLinesVM = (lines: readonly VendaroLine[], lang: string): OrderLineVM[] =>
  lines.map((line, at) => {
    // Unknown values show as dashes, so a line with neither product nor quantity reads "— × —".
    const [code, qty] = [line.order_code ?? NONE, numText(line.qty, lang)];
    // an order of one in the morning stands on Baghdad's day, not on the one before
    const date = line.at && shortDate(lang, writtenDay(line.at));
    const product = line.product ? isolateRuns(line.product, lang) : NONE;
    return {
      key: `${line.order_code ?? 'x'}-${at}`,
      code,
      date,
      product,
      qty,
      total: numText(line.total, lang),
      cancelled: line.cancelled,
      headline: `${product} × ${qty}`,
      meta: [isolateRuns(code, lang), date].filter(Boolean).join(SEP),
    };
  });

/**
 * The index in the key keeps two rows apart even if they share rank and name. A cancelled amount
 * of 0 becomes null, so the row says nothing of it and the paper prints a dash.
 */
function rowVM(row: VendaroTopRow, at: number, lang: string): VendaroTopRowVM {
  const number = (value: number) => formatNumber(Math.round(value), lang);
  return {
    key: `${row.rank}-${row.pharmacy}-${at}`,
    rank: formatNumber(row.rank, lang),
    customer: row.customer,
    pharmacyKey: row.pharmacy_key,
    title: isolateRuns(row.pharmacy, lang),
    titlePlain: row.pharmacy,
    place: joinWords([row.areas, row.province], lang) || null,
    value: formatIQD(row.value_iqd, lang),
    amount: number(row.value_iqd),
    orders: number(row.orders),
    ordersCopy: counted(lang, 'n_orders', row.orders),
    reps: row.reps && isolateRuns(row.reps, lang),
    cancelled: row.cancelled_iqd > 0 ? formatIQD(row.cancelled_iqd, lang) : null,
    units: number(row.units),
    lines: vendaroLinesVM(row.lines, lang),
  };
}

/**
 * "shown" counts the rows that were parsed, not those that were sent: with one nameless row among
 * three and a tile of 250, the note says 2 of 250.
 */
export function vendaroTopVM(report: VendaroTopReport, lang: string): VendaroTopVM {
  const { tiles, item, min_iqd: min, rows } = report;
  const number = (value: number) => formatNumber(Math.round(value), lang);
  return {
    tiles: {
      pharmacies: number(tiles.pharmacies),
      total: formatIQD(tiles.total_iqd, lang),
      orders: number(tiles.orders),
      units: number(tiles.units),
    },
    brand: report.brand,
    item: item && isolateRuns(item, lang),
    minText: formatNumber(min, lang),
    minShort: compactCopy(lang, min),
    includeCancelled: report.cancelled === 'include',
    store: report.store,
    more: report.truncated
      ? msg('vt_truncated_n', { shown: number(rows.length), total: number(tiles.pharmacies) })
      : null,
    rows: rows.map((row, at) => rowVM(row, at, lang)),
  };
}

/**
 * Gives the total with its change since the period before, and three tiles. The label names the
 * chosen item, else the brand, and with neither it tells the minimum.
 */
export function vendaroTopHeadline(report: VendaroTopReport, lang: string): HeadlineVM {
  const { tiles, brand, item, min_iqd: min } = report;
  const { total_iqd: total, pharmacies } = tiles;
  const chosen = item ?? brand;
  // This is the change in the number of pharmacies; the change in the total is worked out apart,
  // below. It may be missing, hence the checks in the tile.
  const change = prevDelta(report, pharmacies, ['tiles.pharmacies', 'pharmacies'], lang).delta;
  const number = (value: number) => text(formatNumber(Math.round(value), lang));
  // Only a fall colours the pharmacies tile; a rise keeps the tone null. The average guards
  // against dividing by zero: 9,000,000 over 250 pharmacies is 36,000, and with no pharmacies null
  // goes to money.
  return {
    label: withPeriod(
      chosen ? text(isolateRuns(chosen, lang)) : msg('hl_vendaro_top', { min: compactCopy(lang, min) }),
      report,
      lang,
    ),
    ...money(lang, total),
    ...prevDelta(report, total, ['tiles.total_iqd', 'total_iqd'], lang),
    tiles: [
      {
        label: msg('col_pharmacies'),
        value: number(pharmacies),
        sub: change && text(change.text),
        tone: change?.tone === 'down' ? 'down' : null,
      },
      chosen
        ? { label: msg('vt_units'), value: number(tiles.units) }
        : { label: msg('orders'), value: number(tiles.orders) },
      { label: msg('hl_avg_pharmacy'), ...money(lang, pharmacies > 0 ? total / pharmacies : null) },
    ],
  };
}
