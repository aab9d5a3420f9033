/*
 * Turns a parsed pharmacies report into texts, tones and bar widths in one language. pharmaciesVM
 * makes the view that the screen and the paper share, and pharmaciesHeadline builds its short form
 * on top of it, going back to the raw report where it needs numbers to compare. Missing figures
 * stay null up to the place that shows them, so that each can choose its own sign for "nothing".
 */
import { isolateRuns } from '@/core/format/bidi';
import { formatNumber } from '@/core/format/numbers';

import { counted } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, joinWords, msg, text } from '../../copy/copy';
import { barPcts, type DeltaVM, deltaVM, monthSeries, numText } from '../../copy/figures';
import { nameIn } from '../../data/readers';
import { type HeadlineVM, MISSING, prevDelta, withPeriod } from '../frame/headline';
import type { PharmaciesReport } from './parse';

/**
 * The text carries the sign and the tone the colour, so what shows it need not know which way is
 * good.
 */
interface Change {
  readonly text: string;
  readonly tone: DeltaVM['tone'];
}

export interface PharmaciesVM {
  readonly ordering: string;
  readonly added: Change | null;
  readonly stopped: Change | null;
  readonly trend: ReturnType<typeof monthSeries>;
  readonly provinces: readonly {
    readonly key: string;
    readonly name: string;
    readonly value: string;
    readonly delta: DeltaVM | null;
    /**
     * The width of the bar, worked out over all provinces together and not from this one alone.
     */
    readonly pct: number;
  }[];
  readonly stoppedList: {
    readonly total: number | null;
    readonly rows: readonly {
      readonly key: string;
      /**
       * Null when the server sent none; the row then has nothing to open.
       */
      readonly pharmacyKey: string | null;
      readonly title: string;
      readonly sub: FoundersCopy | null;
    }[];
  };
}

/** How many came or went; 0 has no sign. */
function changeVM(count: number | null, tone: 'up' | 'down', lang: string): Change | null {
  if (count === null) return null;
  // Zero is kept from being negated, because -0 can be printed with a minus. For 'down' a count of
  // 3 becomes −3, for 'up' it becomes +3.
  const change = count === 0 || tone === 'up' ? count : -count;
  // The tone follows the count before its sign was turned: 3 that stopped are 'down', and 0 is
  // 'flat' on either side.
  return { text: formatNumber(change, lang, { sign: 'always' }), tone: count > 0 ? tone : 'flat' };
}

/**
 * Passed to monthSeries as its scale: pharmacies are counted in ones, so the numbers are only
 * rounded and not made smaller.
 */
const asItIs = (value: number): number => Math.round(value);

export function pharmaciesVM(report: PharmaciesReport, lang: string): PharmaciesVM {
  const { provinces, stopped_list: list } = report;
  // Same order as provinces, since the widths are picked by index below. Sorting or filtering one
  // of the two alone would give bars to the wrong rows. The index also goes into the keys, so two
  // equal names do not clash.
  const pcts = barPcts(provinces.map(({ count }) => count));
  return {
    ordering: numText(report.ordering, lang),
    added: changeVM(report.new, 'up', lang),
    stopped: changeVM(report.stopped, 'down', lang),
    trend: monthSeries(report.trend, lang, asItIs),
    provinces: provinces.map((province, at) => ({
      key: `${province.name}-${at}`,
      name: nameIn(province, lang),
      value: formatNumber(province.count, lang),
      delta: deltaVM(province.vs_prev_pct, lang),
      pct: pcts[at] ?? 0,
    })),
    stoppedList: {
      total: list.total,
      rows: list.rows.map(({ pharmacy, pharmacy_key: key, area, days_since: days, top_brand: brand }, at) => ({
        key: `${pharmacy}-${at}`,
        pharmacyKey: key,
        title: joinWords([pharmacy, area], lang),
        sub: joinCopy([
          days === null ? null : counted(lang, 'last_order_days', days),
          brand ? msg('mostly_brand', { brand }) : null,
        ]),
      })),
    },
  };
}

export function pharmaciesHeadline(report: PharmaciesReport, lang: string): HeadlineVM {
  const { ordering, added, stopped, trend } = pharmaciesVM(report, lang);
  // The province with the highest count. toSorted works on a copy, which leaves the report's order
  // alone; of two equal counts the earlier one wins. An empty list gives undefined, and the third
  // tile is left out.
  const [most] = report.provinces.toSorted((a, b) => b.count - a.count);
  // A tile knows no 'flat': a change of 0 gets no tone, just like a missing one.
  const toneOf = (change: Change | null) => (change && change.tone !== 'flat' ? change.tone : null);
  // The tiles differ here: 0 is shown as 0, and only an unknown count as missing.
  const valueOf = (change: Change | null) => (change ? text(change.text) : MISSING);
  return {
    label: withPeriod(msg('hl_pharmacies'), report, lang),
    value: text(ordering),
    ...prevDelta(report, report.ordering, ['ordering'], lang),
    trend: trend?.values ?? null,
    tiles: [
      { label: msg('new_label'), value: valueOf(added), tone: toneOf(added) },
      { label: msg('stopped_label'), value: valueOf(stopped), tone: toneOf(stopped) },
      ...(most
        ? [
            {
              label: msg('hl_top_province'),
              value: text(isolateRuns(nameIn(most, lang), lang)),
              sub: text(formatNumber(most.count, lang)),
            },
          ]
        : []),
    ],
  };
}
