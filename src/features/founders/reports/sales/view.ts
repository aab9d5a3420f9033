import { formatIQD, formatNumber } from '@/core/format/numbers';

import { storeCopy } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import {
  barPcts,
  compactCopy,
  compactIqdCopy,
  compareSpan,
  type DeltaVM,
  deltaVM,
  type InfoLine,
  infoOf,
  millions,
  monthSeries,
  numText,
  pctText,
  type ReportInfo,
  vsCopy,
} from '../../copy/figures';
import { nameIn, type Store, STORES } from '../../data/readers';
import { STORE_COLOR } from '../../kit/palette';
import {
  type HeadlineTile,
  type HeadlineVM,
  blank,
  money,
  periodWords,
  prevDelta,
  withPeriod,
} from '../frame/headline';
import { type CompanyTargetVM, companyTargetVM, meterTone, type TargetTone } from '../parts/target';
import type { BrandSales, SalesReport, StoreSales } from './parse';

interface Change {
  readonly delta: DeltaVM | null;
  /** The change and what it is measured against. */
  readonly vs: FoundersCopy | null;
}

export interface StoreVM extends Change {
  readonly store: Store;
  readonly title: FoundersCopy;
  readonly big: FoundersCopy | null;
  /** In millions. */
  readonly chart: { readonly labels: readonly string[]; readonly values: readonly number[] } | null;
  readonly color: string;
  readonly info: ReportInfo;
}

export interface BrandVM {
  readonly key: string;
  readonly name: string;
  /** In millions. */
  readonly value: string;
  readonly delta: DeltaVM | null;
  readonly pct: number;
  readonly target: { readonly text: FoundersCopy; readonly tone: TargetTone } | null;
  readonly info: ReportInfo;
  readonly brandId: string | null;
}

export interface ChannelFigureVM extends Change {
  readonly label: FoundersCopy;
  readonly value: FoundersCopy;
  readonly info: ReportInfo;
}

export interface SalesVM {
  readonly stores: readonly StoreVM[];
  readonly target: (CompanyTargetVM & { readonly title: FoundersCopy; readonly pace: FoundersCopy | null }) | null;
  readonly brands: {
    readonly title: FoundersCopy;
    readonly store: Store;
    readonly other: Store | null;
    readonly rows: readonly BrandVM[];
  } | null;
  readonly growthNote: FoundersCopy | null;
  readonly vendaro: { readonly orders: ChannelFigureVM; readonly avg: ChannelFigureVM } | null;
}

const MISSING = text('—');

/** Against the year before where the answer has that, else against the period before. Never a mix of both. */
function changes({ compare, period }: SalesReport, lang: string) {
  return (vsYear: number | null, vsBefore: number | null): Change => {
    const delta = deltaVM(compare ? vsYear : vsBefore, lang);
    if (!delta) return { delta, vs: null };
    return { delta, vs: compare ? msg('vs_last_year', { delta: delta.text }) : vsCopy(delta, period?.rule ?? null) };
  };
}

const changeLine = ({ vs }: Change): InfoLine | null => vs && { label: null, value: null, text: vs };

/** The exact amount. */
const amountLine = (iqd: number | null, lang: string, meaning: FoundersCopy): InfoLine | null =>
  iqd === null ? null : { label: null, value: text(formatIQD(iqd, lang)), text: meaning };

export function salesVM(report: SalesReport, lang: string): SalesVM {
  const { stores, brands, targets, vendaro, compare, period: echo } = report;
  const period = periodWords(echo, lang) ?? MISSING;
  const changeOf = changes(report, lang);

  function storeVM(store: Store): StoreVM | [] {
    const sales = stores[store];
    if (!sales) return [];
    const { total_iqd: iqd, vs_ly_pct: vsYear, vs_prev_pct: vsBefore, series } = sales;
    const [title, change] = [storeCopy(store), changeOf(vsYear, vsBefore)];
    return {
      ...change,
      store,
      title,
      big: iqd === null ? null : compactIqdCopy(lang, iqd),
      chart: monthSeries(series, lang),
      color: STORE_COLOR[store],
      info: infoOf(title, [
        amountLine(iqd, lang, msg('info_store', { store: title, period })),
        changeLine(change),
        { label: null, value: null, text: msg('info_store_months') },
      ]),
    };
  }

  function brandVM(brand: BrandSales, store: Store, bar: number, at: number): BrandVM {
    const { brand_id: brandId, iqd, target_pct: pct, pace_pct: pace, achieved_iqd: done, target_iqd: goal } = brand;
    const [name, change] = [nameIn(brand, lang), changeOf(brand.vs_ly_pct, brand.vs_prev_pct)];
    const target = pct === null ? null : msg('brand_target', { pct: pctText(pct, lang) });
    return {
      key: `${brandId ?? brand.name}-${at}`,
      name,
      value: formatNumber(millions(iqd), lang),
      delta: change.delta,
      pct: bar,
      target: target && { text: target, tone: meterTone(pct, pace) },
      info: infoOf(text(name), [
        amountLine(iqd, lang, msg('info_store', { store: storeCopy(store), period })),
        changeLine(change),
        pct === null || done === null || goal === null
          ? null
          : {
              label: null,
              value: text(pctText(pct, lang)),
              text: msg('info_brand_target', {
                done: compactIqdCopy(lang, done),
                target: compactIqdCopy(lang, goal),
                pace: pctText(pace, lang),
              }),
            },
      ]),
      brandId,
    };
  }

  function brandsVM({ store, rows }: NonNullable<SalesReport['brands']>): SalesVM['brands'] {
    const bars = barPcts(rows.map(({ iqd }) => iqd));
    return {
      title: msg('brands_of_store', { store: storeCopy(store) }),
      store,
      other: STORES.find((other) => other !== store && stores[other]) ?? null,
      rows: rows.map((brand, at) => brandVM(brand, store, bars[at] ?? 0, at)),
    };
  }

  function channelVM(channel: NonNullable<SalesReport['vendaro']>): SalesVM['vendaro'] {
    const figure = (label: 'orders' | 'avg_order', value: FoundersCopy, change: Change): ChannelFigureVM => ({
      ...change,
      label: msg(label),
      value,
      info: infoOf(msg(label), [{ label: null, value, text: msg(`info_${label}`) }, changeLine(change)]),
    });
    const { orders, avg_order_iqd: avg } = channel;
    return {
      orders: figure(
        'orders',
        text(numText(orders, lang)),
        changeOf(channel.orders_vs_ly_pct, channel.orders_vs_prev_pct),
      ),
      avg: figure(
        'avg_order',
        avg === null ? MISSING : compactCopy(lang, avg),
        changeOf(channel.avg_vs_ly_pct, channel.avg_vs_prev_pct),
      ),
    };
  }

  return {
    stores: STORES.flatMap(storeVM),
    target:
      targets &&
      (targets.pct === null
        ? null
        : {
            ...companyTargetVM(targets, period, lang),
            title: msg('company_target'),
            pace: targets.pace_pct === null ? null : msg('pace_line', { pct: pctText(targets.pace_pct, lang) }),
          }),
    brands: brands && brandsVM(brands),
    growthNote: compare && msg('growth_note', { range: compareSpan(compare, echo?.rule ?? null, lang) }),
    vendaro: vendaro && channelVM(vendaro),
  };
}

function storeDelta(report: SalesReport, store: Store, sales: StoreSales, lang: string): Change {
  const { total_iqd: iqd, vs_ly_pct: vsYear, vs_prev_pct: vsBefore } = sales;
  const before = vsBefore === null ? null : msg('hl_vs_prev');
  const vs = vsYear === null ? before : msg('hl_vs_last_year');
  const keys = [`stores.${store}.total_iqd`, `store${store}_iqd`];
  return prevDelta(report, iqd, keys, lang, { pct: vsYear ?? vsBefore, vs });
}

/** None for a change that rounds to nothing. */
export const toneOf = (delta: DeltaVM | null) => (delta && delta.tone !== 'flat' ? delta.tone : null);

export function salesHeadline(report: SalesReport, lang: string): HeadlineVM {
  const { stores, targets, vendaro } = report;
  const store = STORES.find((each) => stores[each]);
  const lead = store && stores[store];
  if (!lead) return blank(withPeriod(msg('hl_sales'), report, lang));
  const second = store === '10' ? stores['20'] : undefined;
  const delta = second && storeDelta(report, '20', second, lang).delta;
  const [pct, pace, orders] = [targets?.pct ?? null, targets?.pace_pct ?? null, vendaro?.orders ?? null];
  const tiles: readonly (HeadlineTile | null | undefined)[] = [
    second && {
      label: storeCopy('20'),
      ...money(lang, second.total_iqd),
      sub: delta ? text(delta.text) : null,
      tone: toneOf(delta ?? null),
    },
    pct === null
      ? null
      : {
          label: msg('hl_of_target'),
          value: text(pctText(pct, lang)),
          sub: pace === null ? null : msg('hl_pace', { pct: pctText(pace, lang) }),
          tone: pace !== null && pct < pace ? 'warn' : null,
        },
    orders === null ? null : { label: msg('hl_vendaro_orders'), value: text(formatNumber(orders, lang)) },
  ];
  return {
    label: withPeriod(msg('hl_sales_store', { store: storeCopy(store) }), report, lang),
    ...money(lang, lead.total_iqd),
    ...storeDelta(report, store, lead, lang),
    trend: lead.series.length > 1 ? lead.series.map(({ v }) => v) : null,
    tiles: tiles.filter((tile) => tile !== null && tile !== undefined),
  };
}

/** The line under the report's name. */
export const salesSub = (report: SalesReport | undefined, lang: string): FoundersCopy | null =>
  joinCopy([report && periodWords(report.period, lang), msg('iqd_millions')]);
