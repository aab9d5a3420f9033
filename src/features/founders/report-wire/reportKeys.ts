import { oneOf } from '@/core/feature/parse';
import { pathOf } from '@/core/net/paths';
import type { IconName } from '@/ui/icon/glyphs';

import { type FoundersCopy, msg } from '../copy/copy';
import { daySpan } from '../copy/dates';
import type { FoundersPeriod } from '../copy/period';
import { FOUNDERS_HOME } from '../links';

const REPORT_KEYS = [
  'sales',
  'market',
  'targets',
  'stock',
  'field',
  'flagged',
  'debts',
  'pharmacies',
  'vendaro_top',
  'hr',
] as const;
export type ReportKey = (typeof REPORT_KEYS)[number];

export const isReportKey = (value: unknown): value is ReportKey => oneOf(value, REPORT_KEYS) !== null;

/** The reports as the hub shows them. The flagged visits are reached from the field report alone. */
export const HUB_GROUPS = {
  sales: ['sales', 'pharmacies', 'vendaro_top'],
  market: ['market'],
  plan: ['targets'],
  supply: ['stock'],
  people: ['field', 'hr'],
  money: ['debts'],
} as const satisfies Readonly<Record<string, readonly ReportKey[]>>;
export type HubGroup = keyof typeof HUB_GROUPS;
export const HUB_KEYS: readonly ReportKey[] = Object.values(HUB_GROUPS).flat();

export const REPORT_ICON = {
  sales: 'chart',
  market: 'chart',
  targets: 'target',
  stock: 'box',
  field: 'walk',
  flagged: 'walk',
  debts: 'cash',
  pharmacies: 'store',
  vendaro_top: 'store',
  hr: 'users',
} as const satisfies Readonly<Record<ReportKey, IconName>>;

/** What a report opens with. One without a choice of period has a fixed span instead. */
export const DEFAULT_PERIOD: Readonly<Partial<Record<ReportKey, Extract<FoundersPeriod, { rule: unknown }>>>> = {
  sales: { rule: 'this_quarter' },
  market: { rule: 'latest' },
  targets: { rule: 'last_quarter' },
  field: { rule: 'this_week' },
  flagged: { rule: 'this_week' },
  vendaro_top: { rule: 'this_month' },
};
const DEFAULT_PERIOD_LABEL: Readonly<Partial<Record<ReportKey, 'today' | 'last_90_days'>>> = {
  stock: 'today',
  debts: 'today',
  pharmacies: 'last_90_days',
  hr: 'today',
};

/** What each report can be narrowed by. */
export const FILTER_KEYS = {
  sales: ['store'],
  market: ['view', 'atc_level', 'brand', 'company', 'product', 'province'],
  targets: [],
  stock: [],
  field: [],
  flagged: ['rule_code', 'rep'],
  debts: [],
  pharmacies: [],
  vendaro_top: ['min_iqd', 'cancelled', 'store', 'brand', 'item'],
  hr: [],
} as const satisfies Readonly<Record<ReportKey, readonly string[]>>;

export const MARKET_VIEWS = ['whole', 'ours', 'products'] as const;
export const ATC_LEVELS = ['1', '2', '3', '4', '5'] as const;
export const DEFAULT_ATC = '3';

// routes of screens: the paths of the app API in `reportPaths.ts` begin alike and go elsewhere
export const FOUNDERS_REPORTS_PATH = `${FOUNDERS_HOME}/reports`;
export const FOUNDERS_SAVED_PATH = `${FOUNDERS_REPORTS_PATH}/saved`;
export const reportRoute = (key: ReportKey): string => `${FOUNDERS_REPORTS_PATH}/${key}`;
export const marketClassRoute = (code: string): string => pathOf(FOUNDERS_REPORTS_PATH, 'market-class', code);

/** Which period a saved report shows whenever it is opened. */
export function alwaysCopy(key: ReportKey, period: FoundersPeriod | null, lang: string): FoundersCopy {
  if (period && 'from' in period) return msg('fixed_range', { range: daySpan(lang, period.from, period.to) });
  const rule = (period ?? DEFAULT_PERIOD[key])?.rule;
  return msg(`always_${rule ?? DEFAULT_PERIOD_LABEL[key] ?? 'today'}`);
}
