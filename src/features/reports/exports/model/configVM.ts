/*
 * Turns a report config, together with what is served and the brands at hand, into plain data for
 * the form, and holds two of the updates that answer a tap. configVM gathers the rows for filters,
 * sheets, brands and segments, and takes from offerFor which of them the report kind has. A
 * control that is not offered comes out as null or as a missing row. toggleBrand and choose go the
 * other way: they take the present config and give back the next one, without changing the one
 * passed in.
 */
import { toggled } from '@/core/feature/toggled';
import { counted } from '@/core/format/figures';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { SalesServed } from '@/features/sales/capabilities';
import type { SalesBrand } from '@/features/sales/salesBoot';
import type { ChoiceOption } from '@/ui/form/Chips';

import { PERIOD_MODES, REPORT_STATUSES, REPORT_STORES, type ReportConfig } from '../data/reportConfig';
import type { OptionList } from '../data/useReportOptions';
import { requiredPick, type SheetId } from '../reportKinds';
import { complete, offerFor, reportSections } from './offer';
import { periodLabel } from './period';

/** A filter that is chosen on a sheet of its own. */
export interface PickRow {
  /** What it sets. */
  readonly key: 'pick' | 'areas' | 'reps' | 'delegate' | 'products';
  /**
   * Whose options the sheet shows. It can differ from the key: a delegate is chosen from the reps
   * list, and a pick from any of the three.
   */
  readonly list: OptionList;
  readonly label: string;
  /**
   * The chosen names joined into one text, or the text for no choice.
   */
  readonly value: string;
  readonly multi: boolean;
  /** It has to be chosen, and is not. */
  readonly missing: boolean;
}

export interface SheetRow {
  /** The first sheet tells what the others hold, and is always there. */
  readonly id: SheetId | 'about';
  readonly title: string;
  readonly meta: string;
  readonly checked: boolean;
  readonly locked: boolean;
}

/**
 * Counts as blocked while offline, while waitS is above 0, or while busy.
 */
interface Facts {
  readonly served: SalesServed;
  readonly brands: readonly SalesBrand[];
  readonly online: boolean;
  readonly waitS: number;
  readonly busy: boolean;
}

/** What is chosen out of each list for one report. */
export const CHOSEN = {
  // A single value is wrapped in a list of one, and null becomes an empty list, so that pickRows
  // can treat single and multiple filters alike.
  pick: ({ pick }: ReportConfig) => (pick === null ? [] : [pick]),
  areas: ({ areas }: ReportConfig) => areas,
  reps: ({ reps }: ReportConfig) => reps,
  delegate: ({ delegate }: ReportConfig) => (delegate === null ? [] : [delegate]),
  // The row is named products, but the config keeps its choice under skus.
  products: ({ skus }: ReportConfig) => skus,
} satisfies Record<PickRow['key'], (config: ReportConfig) => readonly string[]>;

/**
 * Which list and label the pick row gets for each answer of requiredPick. The pick row is the only
 * one whose list depends on the report kind.
 */
const PICKS = {
  rep: { list: 'reps', label: 'reports.rep' },
  product: { list: 'products', label: 'reports.product' },
  area: { list: 'areas', label: 'reports.area' },
} as const;

/**
 * Builds the filter rows in the order in which they are shown, with the required pick first. The
 * reps and delegate rows exclude each other, since offer.rep holds one value.
 */
function pickRows(ctx: ViewContext, config: ReportConfig, served: SalesServed): PickRow[] {
  const [offer, needed] = [offerFor(config.kind, served), requiredPick(config.kind)];
  function row(key: PickRow['key'], list: OptionList, label: TextKey, all: TextKey): PickRow {
    // The config stores keys and remembers their names in labels. A key with no remembered name is
    // shown as it is.
    const names = CHOSEN[key](config).map((each) => config.labels[each] ?? each);
    const isPick = key === 'pick';
    // Joining no names gives an empty text, so `||` then takes the text for no choice. With areas
    // A and B chosen the value is both names with the separator between them; with none it is the
    // text of reports.all_areas. Only an empty pick counts as missing, because an empty filter of
    // another sort simply means everything.
    return {
      key,
      list,
      label: ctx.t(label),
      value: names.join(ctx.t('sales.bi_list_sep')) || ctx.t(all),
      multi: !isPick && key !== 'delegate',
      missing: isPick && names.length === 0,
    };
  }
  return [
    ...(needed ? [row('pick', PICKS[needed].list, PICKS[needed].label, 'reports.choose')] : []),
    ...(offer.areas ? [row('areas', 'areas', 'reports.areas', 'reports.all_areas')] : []),
    ...(offer.rep === 'many' ? [row('reps', 'reps', 'reports.reps', 'reports.all_reps')] : []),
    ...(offer.rep === 'one' ? [row('delegate', 'reps', 'reports.rep', 'reports.all_reps')] : []),
    ...(offer.products ? [row('products', 'products', 'reports.products', 'reports.all_products')] : []),
  ];
}

function sheetRows(ctx: ViewContext, config: ReportConfig, served: SalesServed): SheetRow[] {
  const offered = offerFor(config.kind, served).sections;
  // The sheets that would really be sent, not config.sections itself. A sheet that reportSections
  // falls back to is therefore shown as checked.
  const chosen = reportSections(config, served);
  const row = (id: SheetRow['id'], checked: boolean, locked: boolean): SheetRow => ({
    id,
    title: ctx.t(`reports.sheet_${id}`),
    meta: ctx.t(`reports.sheet_${id}_meta`),
    checked,
    locked,
  });
  // A sheet is locked only when it is the sole one offered. With three offered and one checked,
  // that one stays open to taps, and it is toggleSection that refuses to switch it off.
  return [row('about', true, true), ...offered.map((id) => row(id, chosen.includes(id), offered.length <= 1))];
}

export interface WhyLine {
  readonly kind: 'offline' | 'rate_limited';
  readonly text: string;
}

/** Why a report cannot be ordered now. */
export function whyLine(ctx: ViewContext, { online, waitS }: Pick<Facts, 'online' | 'waitS'>): WhyLine | null {
  // Being offline comes first, so a wait that is still running is not mentioned until the
  // connection is back.
  if (!online) return { kind: 'offline', text: ctx.t('reports.offline_line') };
  // This is false when there is nothing to wait for, and the next line turns that into null.
  const text = waitS > 0 && counted(ctx, 'reports.rate_limited', waitS);
  return text ? { kind: 'rate_limited', text } : null;
}

/** Everything that the form shows. */
export function configVM(ctx: ViewContext, config: ReportConfig, { served, brands, online, waitS, busy }: Facts) {
  // Decides which of the members below are null, which tells the form to leave the control out.
  const offer = offerFor(config.kind, served);
  // Makes the options of a segmented control from a fixed list of values, and marks the one that
  // equals the config's value.
  const segments = <Value extends string>(values: readonly Value[], chosen: Value, keyOf: (value: Value) => TextKey) =>
    values.map((value): ChoiceOption<Value> => ({ value, label: ctx.t(keyOf(value)), selected: value === chosen }));
  // An empty config.brands stands for all brands, so each chip is then selected. `disabled` covers
  // more than `why` explains: a busy form or an incomplete config blocks the order while `why`
  // stays null.
  return {
    title: ctx.t(`reports.kind_${config.kind}`),
    modes: offer.range ? segments(PERIOD_MODES, config.mode, (mode) => `reports.period_${mode}`) : null,
    period: periodLabel(ctx, config) ?? '',
    brands: brands.map(({ id, name }) => ({
      value: id,
      label: run(name, ctx.lang) || id,
      selected: config.brands.length === 0 || config.brands.includes(id),
    })),
    picks: pickRows(ctx, config, served),
    statuses: offer.status ? segments(REPORT_STATUSES, config.status, (status) => `reports.status_${status}`) : null,
    stores: offer.store ? segments(REPORT_STORES, config.store, (store) => `reports.store_${store}`) : null,
    sheets: sheetRows(ctx, config, served),
    repSheets: offer.repSheets ? config.repSheets : null,
    why: whyLine(ctx, { online, waitS }),
    disabled: !online || waitS > 0 || busy || !complete(config, served),
  };
}

/** A tap on a brand. All are chosen at first, and the last one stays. */
export function toggleBrand(config: ReportConfig, id: string, all: readonly string[]): ReportConfig {
  // An empty list means all, so it is written out before the tap is applied. With A, B and C on
  // offer and nothing stored, a tap on A leaves B and C.
  const chosen = config.brands.length > 0 ? config.brands : all;
  // Filtering `all` keeps its order and drops stored ids that are no longer in it.
  const brands = all.filter((each) => (each === id ? !chosen.includes(id) : chosen.includes(each)));
  // An empty result would be read as all brands again, so a tap on the last chosen one returns the
  // config unchanged.
  return brands.length > 0 ? { ...config, brands } : config;
}

/** A choice on the sheet of a filter, which its name comes with. */
export function choose(config: ReportConfig, row: PickRow['key'], key: string, label: string): ReportConfig {
  // The name is stored on every tap, also when the tap takes the choice away. A leftover name does
  // no harm, since pickRows looks names up only for chosen keys.
  const labels = { ...config.labels, [key]: label };
  // A second tap on the same key clears a delegate, and goes through toggled for the lists, but a
  // pick can only be replaced by another.
  switch (row) {
    case 'pick':
      return { ...config, labels, pick: key };
    case 'delegate':
      return { ...config, labels, delegate: config.delegate === key ? null : key };
    case 'products':
      return { ...config, labels, skus: toggled(config.skus, key) };
    // Only areas and reps get here. Their rows are named like their config fields, so the row name
    // can serve as the field name; a new row whose name differs needs a case of its own.
    default:
      return { ...config, labels, [row]: toggled(config[row], key) };
  }
}
