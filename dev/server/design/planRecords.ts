import { perState, type State } from '../area';
import { nowOf } from '../company/calendar';
import { type Brand, DERMALIN, type Person } from '../people';
import { monthAt } from '../sampleTime';

export interface Plan {
  readonly id: string;
  readonly brand: Brand;
  readonly month: string;
  readonly by: Person;
  readonly sentAt: string;
  status: 'sent' | 'accepted';
  productIds: readonly string[];
  perWeek: number;
  notes: string | null;
  voice: string | null;
  updatedAt: string;
}

/** Money on one post, or on a whole plan. */
export interface Boost {
  readonly id: string;
  readonly brand: Brand;
  readonly month: string;
  readonly by: Person;
  readonly at: string;
  readonly dollars: number;
  readonly post?: string | null;
  readonly url?: string | null;
  readonly image?: string | null;
  readonly plan?: string;
  state: 'running' | 'done' | 'returned';
  liveAt?: string;
  reason?: string;
}

export const plansOf = perState((): Plan[] => []);
export const boostsOf = perState((): Boost[] => []);

export function addBoost(state: State, boost: Omit<Boost, 'id' | 'at' | 'state'> & Partial<Boost>): void {
  boostsOf(state).push({ id: `boost-${boostsOf(state).length + 1}`, at: nowOf(state), state: 'running', ...boost });
}

/** A returned boost has spent nothing. */
export const spentBoosts = (state: State) => boostsOf(state).filter((boost) => boost.state !== 'returned');
export const boostOfPlan = (state: State, plan: Plan | undefined) =>
  plan && spentBoosts(state).find((boost) => boost.plan === plan.id);

const MONTHLY_DOLLARS = 500;

export function budgetOf(state: State, brand: Brand, month: string) {
  if (brand.id === DERMALIN.id && month === monthAt(state, 1)) return null;
  const cents = spentBoosts(state)
    .filter((boost) => boost.brand.id === brand.id && boost.month === month)
    .reduce((sum, { dollars }) => sum + Math.round(dollars * 100), 0);
  return { month, allocated: MONTHLY_DOLLARS, remaining: (MONTHLY_DOLLARS * 100 - cents) / 100 };
}

/** `before`: what the same body spends ahead of this amount. */
export function amountFault(state: State, brand: Brand, month: string, amount: unknown, before = 0): string | null {
  if (typeof amount !== 'number' || amount < 1 || amount > 100_000) return 'invalid';
  return Math.round((before + amount) * 100) > Math.round((budgetOf(state, brand, month)?.remaining ?? 0) * 100)
    ? 'over_budget'
    : null;
}
