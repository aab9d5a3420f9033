import { currentPeriod, shiftPeriod } from '@/core/format/periods';

import { defaultSections, type ReportKind } from '../reportKinds';

export const PERIOD_MODES = ['month', 'quarter', 'year', 'range'] as const;
export type PeriodMode = (typeof PERIOD_MODES)[number];
export const REPORT_STATUSES = ['sale', 'missed', 'all'] as const;
export const REPORT_STORES = ['baghdad', 'erbil', 'both'] as const;

/** One report as it is being put together. It is kept with its job, and opened again from there. */
export interface ReportConfig {
  readonly kind: ReportKind;
  readonly mode: PeriodMode;
  /** Months as 2026-03, `from` not after `to`. */
  readonly from: string;
  readonly to: string;
  /** An empty list is all of a kind. */
  readonly brands: readonly string[];
  readonly areas: readonly string[];
  readonly reps: readonly string[];
  readonly skus: readonly string[];
  /** The only representative, where no more than one can be chosen. */
  readonly delegate: string | null;
  readonly status: (typeof REPORT_STATUSES)[number];
  readonly store: (typeof REPORT_STORES)[number];
  /** What the report is about, where its kind needs to be told. */
  readonly pick: string | null;
  readonly sections: readonly string[];
  readonly repSheets: boolean;
  /** What was chosen, by key, so that it has its name before the lists are loaded. */
  readonly labels: Readonly<Record<string, string>>;
}

/** How many months can be chosen, and how long a period may be. */
export const MONTHS_OFFERED = 12;

/** The current month first. */
export const monthsOffered = (nowMs: number): string[] =>
  Array.from({ length: MONTHS_OFFERED }, (_, at) => shiftPeriod(currentPeriod(nowMs), -at));

interface Setting {
  readonly nowMs: number;
  readonly brandIds: readonly string[];
}

export function defaultConfig(kind: ReportKind, { nowMs, brandIds }: Setting): ReportConfig {
  const month = currentPeriod(nowMs);
  return {
    kind,
    mode: 'month',
    from: month,
    to: month,
    brands: [...brandIds],
    areas: [],
    reps: [],
    skus: [],
    delegate: null,
    status: 'sale',
    store: 'both',
    pick: null,
    sections: defaultSections(kind),
    repSheets: true,
    labels: {},
  };
}

/** An earlier job's configuration, as far as it can still be ordered. `range`: whether more than a month can be. */
export function reopenConfig(saved: ReportConfig, setting: Setting & { readonly range: boolean }): ReportConfig {
  const { nowMs, brandIds, range } = setting;
  const fresh = defaultConfig(saved.kind, setting);
  // an older build may have kept a list in another form
  const fits = Object.entries(saved).filter(
    ([field, value]) => Array.isArray(value) === Array.isArray(fresh[field as keyof ReportConfig]),
  );
  const config: ReportConfig = { ...fresh, ...Object.fromEntries(fits), labels: saved.labels ?? {} };
  const { mode, from, to } = config;
  const months = monthsOffered(nowMs);
  if (!months.includes(from) || !months.includes(to) || from > to) {
    return { ...config, mode: 'month', from: currentPeriod(nowMs), to: currentPeriod(nowMs) };
  }
  if (!range && (mode !== 'month' || from !== to)) {
    return reopenConfig({ ...saved, mode: 'month', from: to, to }, setting);
  }
  const brands = config.brands.filter((id) => brandIds.includes(id));
  return { ...config, brands: brands.length > 0 ? brands : [...brandIds] };
}
