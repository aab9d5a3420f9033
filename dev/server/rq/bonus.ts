import type { Json } from '../area';
import { refuseFields } from '../http/refuse';
import type { Asked, Kind } from './family';

/** Paid pieces and sales of a quarter, by the way of ordering. */
const MONTHS = 3;
const SALES = {
  invoice: { paid: 18_400, sales: 165_600_000 },
  vendaro: { paid: 9_750, sales: 82_875_000 },
} as const;
const COST = 3_600;

const figures = (paid: number, sales: number, now: number, after: number) => {
  const of = (pct: number) => {
    const free = Math.round((paid * pct) / 100);
    const cogs = (paid + free) * COST;
    return { free, cogs, gp: sales - cogs };
  };
  const [old, next] = [of(now), of(after)];
  return {
    paid,
    sales,
    free_now: old.free,
    free_after: next.free,
    cogs_now: old.cogs,
    cogs_after: next.cogs,
    gp_now: old.gp,
    gp_after: next.gp,
    breakeven_pct: next.gp > 0 ? (100 * (old.gp - next.gp)) / next.gp : null,
  };
};

type Figures = ReturnType<typeof figures>;

function sumOf(all: readonly Figures[]): Figures {
  const sum = (name: keyof Figures) => all.reduce((total, each) => total + (each[name] ?? 0), 0);
  const [old, next] = [sum('gp_now'), sum('gp_after')];
  return {
    paid: sum('paid'),
    sales: sum('sales'),
    free_now: sum('free_now'),
    free_after: sum('free_after'),
    cogs_now: sum('cogs_now'),
    cogs_after: sum('cogs_after'),
    gp_now: old,
    gp_after: next,
    breakeven_pct: next > 0 ? (100 * (old - next)) / next : null,
  };
}

interface Row {
  readonly current: number | null;
  readonly proposed: number;
}
type Rows = Readonly<Partial<Record<keyof typeof SALES, Row>>>;

/** What the change would cost, if as much is sold as in the last quarter. */
export function impactOf({ facts }: Asked): Json {
  const { current_pct: current, proposed_pct: proposed, applies_on: channel } = facts;
  const v2 = facts['v2'] as { readonly rows: Rows } | undefined;
  const rows: Rows = v2?.rows ?? { [String(channel)]: { current, proposed } };
  const channels = (['invoice', 'vendaro'] as const).flatMap((key) => {
    const row = rows[key];
    if (!row) return [];
    const all = figures(SALES[key].paid, SALES[key].sales, row.current ?? 0, row.proposed);
    const cost = { free_cost_now: all.free_now * COST, free_cost_after: all.free_after * COST };
    return [{ key, current_pct: row.current ?? 0, proposed_pct: row.proposed, ...cost, ...all }];
  });
  const total = sumOf(channels);
  const monthly = (total.cogs_after - total.cogs_now) / MONTHS;
  const share = total.sales ? (100 * monthly * MONTHS) / total.sales : null;
  const verdict = share === null ? 'none' : share < 1 ? 'green' : share < 3 ? 'amber' : 'red';
  return {
    basis_from: '2026-07-01',
    basis_to: '2026-09-30',
    period_from: facts['starts_on'],
    period_to: null,
    months: MONTHS,
    channels,
    total,
    monthly_change: monthly,
    period_cost: monthly * MONTHS,
    share_pct: share,
    verdict,
  };
}

/** Other free goods with an order. They are filed with the requests to HR. */
export const bonus: Kind = {
  path: 'bonus',
  kind: 'bonus',
  row: (facts) => ({ item: facts['item'], total: facts['proposed_pct'] }),
  approve(_, { facts }, { pct = facts['proposed_pct'] }) {
    if (typeof pct !== 'number' || pct <= 0 || pct > 100) refuseFields([{ field: 'pct', code: 'invalid' }]);
    return { approved_pct: pct };
  },
};
