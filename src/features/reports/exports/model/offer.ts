/*
 * Holds the rules for what can be chosen for a report and turns a config into what is sent.
 * offerFor is the common ground: the check for completeness, the sheets and the request parameters
 * all go through it. A choice that is still stored in the config but no longer offered is thus
 * left out when sending, and need not be cleared first.
 */
import { periodParts } from '@/core/format/periods';
import type { SalesServed } from '@/features/sales/capabilities';

import { MONTHS_OFFERED, type ReportConfig } from '../data/reportConfig';
import { type ReportKind, requiredPick, type SheetId, sheetsOf } from '../reportKinds';

/** What an employee may choose for a report, beside its brands. */
export interface ReportOffer {
  /** More than one month. */
  readonly range: boolean;
  readonly areas: boolean;
  /**
   * With 'many' the choice is read from config.reps, with 'one' from config.delegate, and with
   * null from neither.
   */
  readonly rep: 'many' | 'one' | null;
  readonly products: boolean;
  readonly status: boolean;
  readonly store: boolean;
  /** A sheet for each representative. */
  readonly repSheets: boolean;
  /**
   * In the order of sheetsOf, which the chosen sheets keep too.
   */
  readonly sections: readonly SheetId[];
}

export function offerFor(kind: ReportKind, served: SalesServed): ReportOffer {
  // Areas, reps, products and the sheets per representative exist for this kind alone, whatever is
  // served.
  const isWhole = kind === 'vendaro';
  // The multiple choice wins when both capabilities are served.
  const many = served['sales.export.delegates'] ? 'many' : served['sales.vendaro.filters'] ? 'one' : null;
  // One sheet depends on a capability: products in the alpha report. Other kinds keep the whole
  // list of sheetsOf.
  return {
    range: served['sales.export.range'],
    areas: isWhole && served['sales.export.areas'],
    rep: isWhole ? many : null,
    products: isWhole && served['sales.export.products'],
    status: kind !== 'alpha',
    store: kind === 'alpha',
    repSheets: isWhole && served['sales.export.rep_sheets'],
    sections: sheetsOf(kind).filter((id) => kind !== 'alpha' || id !== 'products' || served['sales.alpha.tabs']),
  };
}

/** 0 when a month cannot be read. */
export function spanMonths({ from, to }: Pick<ReportConfig, 'from' | 'to'>): number {
  const [first, last] = [periodParts(from), periodParts(to)];
  // Both end months count. November 2025 to February 2026 is 12 + 2 - 11 + 1 = 4, and a single
  // month is 1. Ends in the wrong order give 0 or less.
  return first && last ? (last.year - first.year) * 12 + last.month - first.month + 1 : 0;
}

/** Whether it can be ordered as it is. */
export function complete(config: ReportConfig, served: SalesServed): boolean {
  if (requiredPick(config.kind) && config.pick === null) return false;
  const months = spanMonths(config);
  // The lower bound refuses unreadable months and reversed ends alike. Without the range
  // capability exactly one month passes.
  return months >= 1 && months <= (offerFor(config.kind, served).range ? MONTHS_OFFERED : 1);
}

/** The sheets that are sent: never none. */
export function reportSections({ kind, sections }: ReportConfig, served: SalesServed): SheetId[] {
  const offered = offerFor(kind, served).sections;
  const chosen = offered.filter((id) => sections.includes(id));
  // When none of the stored sheets is on offer, the first offered one takes their place.
  return chosen.length > 0 ? chosen : offered.slice(0, 1);
}

/** The last sheet stays. */
export function toggleSection(config: ReportConfig, id: SheetId, served: SalesServed): ReportConfig {
  // Starts from the sheets in effect, so a sheet that is on only by fallback counts as on. With
  // nothing stored, a tap on the second sheet gives the first and the second.
  const chosen = reportSections(config, served);
  const isOn = chosen.includes(id);
  if (isOn && chosen.length === 1) return config;
  // Rebuilt from the offer, which keeps its order and sheds stored sheets that are not offered.
  const sections = offerFor(config.kind, served).sections.filter((each) =>
    each === id ? !isOn : chosen.includes(each),
  );
  return { ...config, sections };
}

/**
 * The parameter name under which the required pick is sent, by what it picks.
 */
const PICK_PARAMS = { rep: 'employee_id', product: 'sku_code', area: 'key' } as const;
/**
 * An empty choice means no filter, so it becomes null just like a filter that is not offered.
 */
const some = <Entry>(list: readonly Entry[], isOffered: boolean) => (isOffered && list.length > 0 ? [...list] : null);

/** What the server is asked for. A member that is null is not sent. */
export function reportParams(config: ReportConfig, served: SalesServed, brandIds: readonly string[]) {
  const { kind, from, to, pick } = config;
  const offer = offerFor(kind, served);
  // Ids outside brandIds are dropped, and sorting makes the same choice give the same list
  // whatever the order of the taps.
  const brands = config.brands.filter((id) => brandIds.includes(id)).toSorted();
  const needed = requiredPick(kind);
  // Brands are sent only when they narrow something: two of three go out as a list, all three
  // become null. Without a range the last month alone is sent, as period. An unchecked rep_sheets
  // becomes null and not false. The pick is passed on as it stands, and complete is what refuses a
  // config that still lacks it.
  return {
    ...(offer.range ? { period_from: from, period_to: to } : { period: to }),
    brand_id: some(brands, brands.length < brandIds.length),
    status: offer.status ? config.status : null,
    store: offer.store ? config.store : null,
    areas: some(config.areas, offer.areas),
    employee_ids: some(config.reps, offer.rep === 'many'),
    delegate: offer.rep === 'one' ? config.delegate : null,
    sku_codes: some(config.skus, offer.products),
    rep_sheets: (offer.repSheets && config.repSheets) || null,
    ...(needed && { [PICK_PARAMS[needed]]: pick }),
  };
}
