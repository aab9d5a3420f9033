/*
 * Works out a suggested monthly target for each representative and product of one brand. The
 * roster sets who and what is counted, channel sales lines are grouped by seller, product and
 * month, and baseOf turns each such history into a typical month. Growth is added, and a plan
 * worth less than the floor is scaled up to it. State is only read here: the answer shows the
 * suggestion beside the current target and saves nothing. Money amounts pass through dinars with
 * the viewer.
 */
import type { Json, State } from '../area';
import { by, sum } from '../company/by';
import { addMonths } from '../company/calendar';
import { linesOf } from '../company/ledger';
import type { Product } from '../company/products';
import { targetOf } from '../company/targets';
import type { Person } from '../people';
import { monthsFrom } from '../sales/slice';
import { monthAt } from '../sampleTime';
import { dinars } from './ownFigures';
import { FLOOR_IQD, type Roster, valueOf } from './roster';

const MONTHS = 6;
const BEST = 3;

/** The mean of the best months; null for somebody who has sold nothing. */
function baseOf(pieces: readonly number[]): number | null {
  // Months without sales are dropped before the mean, so they don't pull it down: 0, 40, 10, 30,
  // 20 gives (40 + 30 + 20) / 3 = 30, and 12, 0 gives 12.
  const best = pieces
    .filter((count) => count > 0)
    .toSorted((a, b) => b - a)
    .slice(0, BEST);
  return best.length > 0 ? sum(best, (count) => count) / best.length : null;
}

/** What each could sell in a month: their own best months, or the team's mean, with some growth. */
export function suggestionOf(state: State, viewer: Person, roster: Roster, growth: number): Json {
  const { brand, month, products, reps } = roster;
  // The window starts six months before the earlier of the present month and the target month, so
  // planning ahead doesn't reach for months that have yet to come.
  const closed = monthAt(state) < month ? monthAt(state) : month;
  const months = monthsFrom(addMonths(closed, -MONTHS), MONTHS);
  const sellers = reps.map(({ id }) => id);
  const lines = linesOf(state, { source: 'channel', months, sellers, brands: [brand.id] });
  // historyOf looks sales up under this same seller/sku/month key, so both must be built in the
  // same order.
  const sold = by(lines, ({ invoice, sku }) => [invoice.seller, sku, invoice.day.slice(0, 7)].join('/'));
  const historyOf = (person: Person, { sku }: Product) =>
    months.map((period) => ({
      month: period,
      pieces: Math.max(
        0,
        sum(sold.get([person.id, sku, period].join('/')) ?? [], ({ pieces }) => pieces),
      ),
    }));
  const ownBase = (person: Person, product: Product) => baseOf(historyOf(person, product).map(({ pieces }) => pieces));
  const teamBase = new Map(
    products.map((product) => {
      // The empty array drops people with no sales of the product: bases of 30, null and 10 give a
      // team mean of 20.
      const known = reps.flatMap((person) => ownBase(person, product) ?? []);
      return [product.sku, known.length > 0 ? sum(known, (base) => base) / known.length : 0];
    }),
  );

  const rows = reps.map((person) => {
    // One sale of any listed product is enough to count as history. Such a person gets a base of 0
    // for products they never sold, not the team's mean.
    const hasHistory = products.some((product) => ownBase(person, product) !== null);
    const planned = products.map((product) => {
      const base = (hasHistory ? ownBase(person, product) : teamBase.get(product.sku)) ?? 0;
      const current = targetOf(state, person, product.sku, month)?.pieces ?? null;
      return { product, base, current, grown: base * (1 + growth / 100) };
    });
    const others =
      valueOf(state, person, month) - sum(planned, ({ product, current }) => product.price * (current ?? 0));
    const worth = sum(planned, ({ product, grown }) => product.price * grown);
    // A worth of 0 can't be scaled, and the first test also keeps the division below from dividing
    // by it. When other brands already reach the floor, the second test fails.
    const isScaled = worth > 0 && worth < FLOOR_IQD - others;
    const cells = planned.map(({ product, base, current, grown }) => {
      // Rounding up keeps the plan from ending below the floor. With 1000 still to reach, a price
      // of 60 and 10 grown pieces, worth is 600 and 16.67 becomes 17, which is worth 1020.
      const suggested = isScaled ? Math.ceil((grown * (FLOOR_IQD - others)) / worth) : Math.round(grown);
      return { product, cell: { suggested, base, current, months: historyOf(person, product) } };
    });
    return {
      employee_id: person.id,
      name: person.name,
      basis: hasHistory ? 'own_history' : 'team_average',
      scaled_to_floor: isScaled,
      other_brands_value: dinars(viewer, others),
      suggested_value: dinars(
        viewer,
        sum(cells, ({ product, cell }) => product.price * cell.suggested),
      ),
      cells: Object.fromEntries(cells.map(({ product, cell }) => [product.sku, cell])),
    };
  });
  return {
    period: month,
    brand_id: brand.id,
    growth_pct: growth,
    history_months: months,
    floor: dinars(viewer, FLOOR_IQD),
    skus: products.map(({ sku, name, price }) => ({
      sku_code: sku,
      name,
      unit_price: dinars(viewer, price),
    })),
    reps: rows,
  };
}
