/*
 * Turns an unknown response body into read items for a month's sales, in two steps.
 * parseMonthSales checks the body and yields a typed record, or null when it is unusable;
 * monthSalesVM takes only such a record and formats it with the view context. Province names are
 * settled in the first step, so a change of language needs the body parsed again.
 */
import { listOf, numberOf, textOf, wordsOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { monthChipKey } from '@/core/format/calendarKeys';
import { num, pct } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import { currentPeriod, monthGonePct } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { recordOf } from '@/core/sync/record';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import type { Say } from '../kit/useSay';

interface MonthSales {
  readonly total: number;
  readonly target: number | null;
  readonly trend: readonly { readonly month: string; readonly total: number; readonly target: number | null }[];
  readonly provinces: readonly { readonly id: string; readonly name: string; readonly total: number }[];
}

export function parseMonthSales(body: unknown, lang: string): MonthSales | null {
  const { total, target, trend, provinces } = recordOf(body) ?? {};
  const sum = numberOf(total);
  // The total is the one field that the screen can't do without. A missing target stays null.
  if (sum === null) return null;
  return {
    total: sum,
    target: numberOf(target),
    trend: listOf(trend, (entry) => {
      // The rest object keeps the entry's total and target apart from the body's fields of the
      // same names.
      const { month, ...figures } = recordOf(entry) ?? {};
      const name = textOf(month);
      const sales = numberOf(figures['total']);
      return name && sales !== null ? { month: name, total: sales, target: numberOf(figures['target']) } : null;
    }),
    provinces: listOf(provinces, (entry) => {
      const { id, name, total: sales } = recordOf(entry) ?? {};
      const key = textOf(id);
      // Unlike a month of the trend, a province without a readable total stays, with 0; only a
      // missing id rules it out.
      return key ? { id: key, name: pick(wordsOf(name), lang), total: numberOf(sales) ?? 0 } : null;
    }),
  };
}

/** The words of a month's sales: a heading figure, the months before it, and the provinces in order. */
export function monthSalesVM(ctx: ViewContext, say: Say, sales: MonthSales): ReadItem[] {
  const { total, target, trend, provinces } = sales;
  // A target of null or 0 gives null, which avoids dividing by zero. Otherwise 150 of 200 gives
  // 75, and the result may pass 100.
  const reached = target ? (100 * total) / target : null;
  // Expects the trend with its newest month last. An empty trend counts as not running, so the
  // card gets neither marker nor legend.
  const isRunning = trend.at(-1)?.month === currentPeriod(ctx.now);
  const gone = isRunning ? monthGonePct(ctx.now) : null;
  const unit = say('مليون د.ع', 'M IQD');
  // Months come as '2026-04': slice(5) leaves '04', and Number makes it 4. Provinces are ranked in
  // the order received, without sorting.
  return items(
    {
      type: 'card',
      key: 'total',
      card: {
        meta: say('مبيعات الشهر', 'Sales of the month'),
        figure: num(ctx, total, 1) ?? '',
        unit,
        pct: pct(ctx, reached),
        fill: reached,
        marker: gone,
        legend: isRunning ? [say(`مضى ${pct(ctx, gone)} من الشهر`, `${gone}% of the month has passed`), null] : null,
      },
    },
    {
      type: 'bars',
      key: 'trend',
      a11y: say('المبيعات شهراً بعد شهر', 'Sales month by month'),
      note: null,
      targetLine: say('هدف الشهر', 'The month’s target'),
      bars: trend.map(({ month, ...figures }) => ({
        key: month,
        label: ctx.t(monthChipKey(Number(month.slice(5)))),
        value: figures.total,
        text: num(ctx, figures.total, 1),
        target: figures.target,
      })),
    },
    section(
      'provinces',
      say('المحافظات', 'Provinces'),
      'rank',
      provinces.map(({ id, name, total: part }, i) => ({
        key: id,
        rank: i + 1,
        title: isolateText(name),
        meta: null,
        mini: (100 * part) / total,
        value: num(ctx, part, 1),
        unit,
        target: null,
      })),
    ),
  );
}
