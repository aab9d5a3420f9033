import type { State } from '../area';
import { CARDEVA, GASTERA } from '../people';
import { sum } from './by';
import { spanOf } from './calendar';
import { linesOf, total } from './ledger';
import { erpTargetsOf } from './targets';

/** What each kind of spending takes of a brand's sales, and how much of that is credited back. */
const CATEGORIES = [
  ['salaries', 0.06, 0],
  ['marketing', 0.04, 0.1],
  ['foc', 0.03, 0.25],
  ['commissions', 0.02, 0],
  ['gifts', 0.012, 0],
  ['travel', 0.008, 0.05],
  ['advances', 0.005, 0.5],
  ['writeoffs', 0.003, 0],
] as const;

/** The sales that a budget reckons with, as a share of the target. Cardeva stays under, Gastera runs over. */
const PLANNED = new Map([
  [CARDEVA.id, 1.25],
  [GASTERA.id, 0.9],
]);

export interface Spending {
  readonly category: (typeof CATEGORIES)[number][0];
  readonly gross: number;
  readonly net: number;
  readonly budget: number | null;
}

/** What a brand has spent in a month so far, and its budget for the whole month, in dinars. */
export function spendingOf(state: State, brand: string, month: string): readonly Spending[] {
  const sales = total(linesOf(state, { source: 'erp', ...spanOf(month), brands: [brand] })).net;
  const target = sum(erpTargetsOf(state, month), (each) => (each.brand === brand ? each.value : 0));
  const planned = PLANNED.get(brand);
  return CATEGORIES.map(([category, share, credited]) => ({
    category,
    gross: Math.round(sales * share),
    net: Math.round(sales * share * (1 - credited)),
    budget: planned && category !== 'writeoffs' ? Math.round(target * planned * share) : null,
  }));
}
