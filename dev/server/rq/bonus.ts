/*
 * Works out what a change in free goods would cost and carries the owner's decision over to the
 * matching request. Past sales are read from the ledger for each channel, priced at the old and
 * the new percentage, then added up and graded by their share of sales. Facts come in two forms, a
 * letter under 'v2' or a short form with one product and one channel, and both are brought to the
 * same rows before anything is counted.
 */
import type { Json, State } from '../area';
import { sum as sumOver } from '../company/by';
import { spanOf } from '../company/calendar';
import { linesOf } from '../company/ledger';
import { refuseFields } from '../http/refuse';
import { applyDecision } from '../requests/decide';
import { isWaiting, requestsOf } from '../requests/request';
import { monthAt } from '../sampleTime';
import type { Asked, Kind } from './family';

const MONTHS = 3;
/** The part of the ledger for each way of ordering. */
const SOURCES = { invoice: 'erp', vendaro: 'channel' } as const;
/** What a piece costs the company. */
const COST = 3_600;

/**
 * Prices the same sales at two percentages. With 1000 pieces paid, sales of 6000000 and a step
 * from 10 to 20 percent, free pieces go from 100 to 200, the cost of goods from 3960000 to 4320000
 * and the profit from 2040000 to 1680000. Sales would have to grow by 360000 / 1680000, about 21.4
 * percent, to make up for it. That figure is null when the new profit is zero or less, as more
 * sales would then win nothing back.
 */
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

/**
 * Percentages cannot be added, so the break-even is worked out afresh from the summed profits.
 */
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
type Rows = Readonly<Partial<Record<keyof typeof SOURCES, Row>>>;

interface Letter {
  readonly rows: Rows;
  readonly scope: string;
  readonly brands: readonly { readonly id: string }[];
  /** Without the code of a product its name was typed. */
  readonly items: readonly { readonly sku_id: string | null }[];
}

/** A letter names brands or some of their products, the short form one product. */
function productsIn(facts: Json, letter: Letter | undefined) {
  if (!letter) return { skus: [String(facts['sku_id'])] };
  // A product whose name was only typed has no code to look up and drops out of the figures.
  return letter.scope === 'items'
    ? { skus: letter.items.flatMap(({ sku_id }) => sku_id ?? []) }
    : { brands: letter.brands.map(({ id }) => id) };
}

/** What the change would cost, if as much is sold as in the last three closed months. */
export function impactOf(state: State, { facts }: Asked): Json {
  const { current_pct: current, proposed_pct: proposed, applies_on: channel } = facts;
  const v2 = facts['v2'] as Letter | undefined;
  const basis = { from: spanOf(monthAt(state, -MONTHS)).from, to: spanOf(monthAt(state, -1)).to };
  // The short form becomes a single row under its channel. A channel that is neither of the two
  // known keys matches nothing below, which leaves all totals at zero.
  const rows: Rows = v2?.rows ?? { [String(channel)]: { current, proposed } };
  const channels = (['invoice', 'vendaro'] as const).flatMap((key) => {
    const row = rows[key];
    if (!row) return [];
    const lines = linesOf(state, { source: SOURCES[key], ...basis, ...productsIn(facts, v2) });
    const [paid, sales] = [sumOver(lines, ({ pieces }) => pieces), sumOver(lines, ({ net }) => net)];
    const all = figures(paid, sales, row.current ?? 0, row.proposed);
    const cost = { free_cost_now: all.free_now * COST, free_cost_after: all.free_after * COST };
    return [{ key, current_pct: row.current ?? 0, proposed_pct: row.proposed, ...cost, ...all }];
  });
  const total = sumOf(channels);
  const monthly = (total.cogs_after - total.cogs_now) / MONTHS;
  // The change over all three months against the sales of those months; null when nothing was
  // sold. In the example above 360000 of 6000000 is 6 percent, so the verdict is 'red'.
  const share = total.sales ? (100 * monthly * MONTHS) / total.sales : null;
  const verdict = share === null ? 'none' : share < 1 ? 'green' : share < 3 ? 'amber' : 'red';
  return {
    basis_from: basis.from,
    basis_to: basis.to,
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
  // The total shown in lists is a percentage here, not a sum of money.
  row: (facts) => ({ item: facts['item'], total: facts['proposed_pct'] }),
  approve(_, { facts }, { pct = facts['proposed_pct'] }) {
    // a letter is approved as it was written
    if (facts['v2']) return {};
    // Without a percentage in the body the proposed one is approved; either way it must be above 0
    // and at most 100.
    if (typeof pct !== 'number' || pct <= 0 || pct > 100) refuseFields([{ field: 'pct', code: 'invalid' }]);
    return { approved_pct: pct };
  },
  decided(state, { id, by, status, owner_note: note }, owner) {
    const request = requestsOf(state).get(id);
    // Does nothing unless the same person filed that request and it still waits, so a decision
    // already made there is not overwritten.
    if (request?.requester !== by || !isWaiting(request)) return;
    applyDecision(state, request, owner, status === 'approved' ? 'approve' : 'reject', note);
  },
};
