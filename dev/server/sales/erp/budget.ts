/*
 * Reports what was spent against the budget for a range of months, in total, by category and by
 * brand. The spending is read once for each brand and month, and every figure is a sum over that
 * one set, so the parts agree with the total. It is refused to slices without money.
 */
import { type Spending, spendingOf } from '../../company/budget';
import { by, sum } from '../../company/by';
import { spanOf } from '../../company/calendar';
import { refuse, refuseFields } from '../../http/refuse';
import { BRANDS } from '../../people';
import { dayAt } from '../../sampleTime';
import { iqd, percent } from '../blocks';
import type { Slice } from '../slice';

/**
 * Spending without a budget counts as 0 in the plan. A plan of 0 in all becomes null, so that "no
 * budget set" can be told apart.
 */
function sumsOf(spending: readonly Spending[]) {
  const [gross, net, planned] = [
    sum(spending, (each) => each.gross),
    sum(spending, (each) => each.net),
    sum(spending, (each) => each.budget ?? 0),
  ];
  return { gross: iqd(gross), net: iqd(net), budget: planned > 0 ? iqd(planned) : null };
}

/** The months `from` to `to` of the slice's year. */
export function budget({ state, money, months: year, brands }: Slice, query: URLSearchParams) {
  if (!money) refuse(403, 'forbidden');
  // Both ends count from 1 and are included: from 4 to 6 is slice(3, 6), the fourth to the sixth
  // month.
  const months = year.slice(Number(query.get('from') ?? 1) - 1, Number(query.get('to') ?? 12));
  // An empty range, such as one that starts after it ends, is refused here.
  const last = months.at(-1) ?? refuseFields([{ field: 'period', code: 'invalid' }]);
  const ofBrands = BRANDS.filter(({ id }) => brands.includes(id)).map(({ id, name }) => ({
    brand_id: id,
    name,
    spending: months.flatMap((month) => spendingOf(state, id, month)),
  }));
  const spending = ofBrands.flatMap((brand) => brand.spending);
  const all = sumsOf(spending);
  // What is left turns negative when more was spent: 120 spent of 100 leaves -20. Without a budget
  // it is null.
  const basis = (spent: typeof all.gross) => ({
    spent,
    budget: all.budget,
    utilization_pct: percent(spent.amount, all.budget?.amount),
    left: all.budget && iqd(all.budget.amount - spent.amount),
  });
  // Sorted by gross, which top_category relies on when it takes the first.
  const by_category = [...by(spending, ({ category }) => category)]
    .map(([category, own]) =>
      Object.assign({ category, share_pct: percent(sumsOf(own).gross.amount, all.gross.amount) }, sumsOf(own)),
    )
    .toSorted((a, b) => b.gross.amount - a.gross.amount);
  return {
    brand_id: query.get('brand_id'),
    basis: { gross: basis(all.gross), net: basis(all.net) },
    budget_is_set: all.budget !== null,
    by_category,
    top_category: by_category[0]?.category ?? null,
    by_brand: ofBrands.map(({ brand_id, name, spending: own }) => {
      const sums = sumsOf(own);
      // A brand without a budget is measured against a plan of 0.
      const planned = sums.budget?.amount ?? 0;
      return Object.assign({ brand_id, name, variance_pct: percent(sums.gross.amount - planned, planned) }, sums);
    }),
    data_through: [dayAt(state), spanOf(last).to].toSorted()[0],
  };
}
