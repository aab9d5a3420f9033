/*
 * Presents the company's sales of the month so far, compared with the average of the last three
 * months and with the same days last year. `ownerSalesVM` settles the year and the scale of the
 * bars once, then uses `compared` for the sentences and `amountOf` for the figures. A missing or
 * non-positive basis removes its comparison instead of showing a false one.
 */
import { isolateNumber } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { monthName } from '@/core/format/days';
import { formatPercent, iqd } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';

import type { CompanySales } from './performance';
import { millions } from './teamSalesVM';

interface SalesBar {
  readonly key: 'now' | 'last';
  readonly label: string;
  readonly value: string;
  /** From 0 to 1. */
  readonly fraction: number;
}

export interface OwnerSalesVM {
  readonly header: string;
  readonly scope: string;
  readonly figure: string;
  readonly unit: string | null;
  readonly compare: readonly { readonly text: string; readonly up: boolean }[];
  readonly bars: readonly SalesBar[];
  readonly foot: string;
  readonly details: string | null;
}

interface Options {
  /** There is a page with more. */
  readonly details: boolean;
  /** What the last three months had sold by this day, on average. */
  readonly prev3AvgMtd: number | null;
}

function amountOf({ t, lang }: ViewContext, dinars: number): { readonly value: string; readonly unit: string | null } {
  // From the size at which `millions` reports billions, number and unit are kept apart so that
  // they can be styled separately. Below it `iqd` writes the whole amount and the unit is null.
  const { value, billions } = millions(dinars);
  return billions ? { value: isolateNumber(value), unit: t('today.b_iqd') } : { value: iqd(dinars, lang), unit: null };
}

const amountText = (ctx: ViewContext, dinars: number): string => {
  const { value, unit } = amountOf(ctx, dinars);
  return unit ? `${value} ${unit}` : value;
};

/**
 * Keeps the stems of the keys that end in '_up', so 'vs_prev3_up' allows 'vs_prev3' and a misspelt
 * stem does not compile.
 */
type Base = { [Key in KeyAfter<'today.'>]: Key extends `${infer Start}_up` ? Start : never }[KeyAfter<'today.'>];

function compared({ t, lang }: ViewContext, key: Base, now: number, base: number | null, more = {}) {
  // A basis of zero can't be divided by, and a negative one would turn the direction round.
  if (base === null || base <= 0) return [];
  // 120 against 100 gives 20 and up; 80 gives -20, shown as 20 with the '_down' text. No change
  // counts as up.
  const change = Math.round((now / base - 1) * 100);
  const up = change >= 0;
  const text = t(`today.${key}_${up ? 'up' : 'down'}`, { pct: formatPercent(Math.abs(change), lang), ...more });
  return [{ text, up }];
}

/** What the company has sold this month, beside what it usually has by now. */
export function ownerSalesVM(ctx: ViewContext, sales: CompanySales, { details, prev3AvgMtd }: Options): OwnerSalesVM {
  const { t, now } = ctx;
  const { year: thisYear = 0, month: thisMonth = 1, day } = baghdadParts(now) ?? {};
  // The year is the first four characters of the period; if they are missing or no number,
  // Baghdad's current year is used.
  const year = Number(sales.period?.slice(0, 4)) || thisYear;
  const month = monthName(t, thisMonth);
  const mtd = sales.mtd.amount;
  const lastYear = sales.last_year_mtd?.amount ?? 0;
  // Zero sales last year are treated like none known: no second bar, no comparison, and a
  // different foot line.
  const last = lastYear > 0 ? lastYear : null;
  // The larger amount fills its bar: 80 against 100 gives 0.8 and 1. The 1 prevents 0 / 0 when
  // nothing has been sold, and a negative amount gets an empty bar.
  const top = Math.max(mtd, last ?? 0) || 1;
  const bar = (key: SalesBar['key'], label: number, amount: number): SalesBar => ({
    key,
    label: String(label),
    value: amountText(ctx, amount),
    fraction: Math.max(0, amount / top),
  });
  const { value, unit } = amountOf(ctx, mtd);
  return {
    header: t('today.company_net_sales'),
    scope: t('today.month_to_date_all_brands', { day, month, year }),
    figure: value,
    unit,
    compare: [
      ...compared(ctx, 'vs_prev3', mtd, prev3AvgMtd),
      ...compared(ctx, 'vs_last_year', mtd, last, { year: year - 1 }),
    ],
    bars: [bar('now', year, mtd), ...(last === null ? [] : [bar('last', year - 1, last)])],
    foot:
      last === null
        ? t('today.same_period_last_year')
        : t('today.vs_same_days_last_year', { day, month, year: year - 1 }),
    details: details ? t('today.details') : null,
  };
}
