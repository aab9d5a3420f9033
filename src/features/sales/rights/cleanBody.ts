import { scrubMoney } from '@/core/feature/scrubMoney';

import { piecesBody } from './piecesMode';

const ERP = [
  'achievement_pct',
  'ytd_achievement_pct',
  'ly_variance_pct',
  'share_pct',
  'growth_pct',
  'ly_growth_pct',
  'pct',
  'projected_pct',
  'left_to_target',
  'needed_per_day',
  'prior_sales',
  'ly_sales',
  'value',
  'to_date',
  'achieved',
  'net',
  'ly_net',
  'share_of_filtered_pct',
];

/** Members that are no amounts, and from which one could be told. They go at every depth. */
const DERIVED = {
  budget: ['utilization_pct', 'share_pct', 'variance_pct'],
  erp: ERP,
  vendaro_bi: [...ERP, 'average_order', 'cum_net', 'net_12m', 'former_monthly_net'],
  targets_matrix: ['unit_price'],
  region: ['share_pct'],
  other: [],
};

export type SalesReadKind = keyof typeof DERIVED;

const KINDS: readonly (readonly [RegExp, SalesReadKind])[] = [
  [/^\/sales\/erp\/budget(\?|$)/, 'budget'],
  [/^\/sales\/erp([/?]|$)/, 'erp'],
  [/^\/sales\/(insights|vendaro|pharmacy)([/?]|$)|[?&]bi=1(&|$)/, 'vendaro_bi'],
  [/^\/sales\/targets\/(matrix|matrices|suggest)(\?|$)/, 'targets_matrix'],
  [/^\/sales\/region\//, 'region'],
];

/** By the path, so that no caller can skip a scrub by naming another kind. */
export const kindOf = (path: string): SalesReadKind => KINDS.find(([pattern]) => pattern.test(path))?.[1] ?? 'other';

export function scrubSalesBody(body: unknown, kind: SalesReadKind, money: boolean): unknown {
  const derived: readonly string[] = DERIVED[kind];
  return money ? body : scrubMoney(body, { alsoKeys: (key) => derived.includes(key) });
}

/** Only a fresh answer is marked: a stored one has lost its amounts, and would pass for one that never had any. */
export function cleanSalesBody(body: unknown, path: string, money: boolean, isFresh: boolean): unknown {
  const kind = kindOf(path);
  const scrubbed = scrubSalesBody(body, kind, money);
  return kind === 'erp' && isFresh ? piecesBody(scrubbed, body) : scrubbed;
}
