/*
 * Works out how far each brand's import permit covers the orders of a product. permitOf does the
 * sums afresh from the desk's orders for each call, and the other functions shape its result for
 * an order line, an order's warning, an order's plan or the permit pages. An order moves from
 * `need` to `consumed` by its status alone, so no balance is stored that could fall out of step.
 */
import { addDays, dayDiff } from '../../../src/core/format/days';
import type { State } from '../area';
import { sum } from '../company/by';
import { firstDayOf } from '../company/calendar';
import { PRODUCTS, productOf } from '../company/products';
import { refuse } from '../http/refuse';
import { BRANDS } from '../people';
import { dayAt } from '../sampleTime';
import { deskOf } from './desk';
import { memberRoute } from './members';
import { isUnderWay } from './onOrder';
import { type Order, brandFields } from './records';

/** One permit a brand: its number, days to its end, and what it grants of each product. */
const PERMITS: Readonly<Record<string, readonly [string, number, number]>> = {
  'b-cardeva': ['MOH-7712', 240, 20_000],
  'b-gastera': ['MOH-6908', 20, 12_000],
  'b-dermalin': ['MOH-5521', -12, 14_000],
};
/**
 * Every product starts with this much consumed, before any order is counted.
 */
const USED_BEFORE = 4000;

export const brandOf = (sku: string) => BRANDS.find(({ id }) => id === productOf(sku).brand)!;

/** An order draws on the permit when it reaches the border. */
const hasDrawn = ({ status }: Order) => status === 'delivered' || status === 'at_trebel';
/**
 * An order at the border is still under way but has already drawn. Without the second test its
 * units would count both as consumed and as need.
 */
const willDraw = (order: Order) => isUnderWay(order) && !hasDrawn(order);

/**
 * The permit is found by brand, but the amounts are for this sku alone, so two products of one
 * brand each have the full total. With a total of 12,000 and 3,000 drawn, consumed is 7,000 and
 * left is 5,000; a need of 6,000 is then 1,000 short.
 */
function permitOf(state: State, sku: string) {
  const [number, lasts, total] = PERMITS[productOf(sku).brand]!;
  const lines = (test: (order: Order) => boolean) =>
    deskOf(state)
      .orders.filter(test)
      .flatMap((order) => order.items.flatMap((item) => (item.sku === sku ? [{ order, ...item }] : [])));
  const units = (all: readonly { quantity: number }[]) => sum(all, ({ quantity }) => quantity);
  // The end is fixed from the first day, while the days left are counted from the current day and
  // so shrink as it moves. At 0 days the permit still holds; it has ended below 0.
  const endsOn = addDays(firstDayOf(state), lasts);
  const days = dayDiff(dayAt(state), endsOn);
  const drawn = lines(hasDrawn);
  const consumed = USED_BEFORE + units(drawn);
  const need = units(lines(willDraw));
  const left = total - consumed;
  const ended = days < 0;
  // An ended permit covers nothing, so its whole need is short however much is left.
  return {
    number,
    total,
    consumed,
    left,
    need,
    endsOn,
    days,
    ended,
    drawn,
    short: ended ? need : Math.max(0, need - left),
  };
}

/**
 * Null means the order no longer waits for a permit. Need and shortage cover all waiting orders of
 * the product, so a small line can be short because of another order.
 */
export function itemPermitOf(state: State, order: Order, sku: string) {
  if (!willDraw(order)) return null;
  const { ended, short, need, left, endsOn, days } = permitOf(state, sku);
  return { state: ended ? 'ended' : short > 0 ? 'short' : 'ok', need, left, ends_on: endsOn, days_left: days };
}

export function permitIssueOf(state: State, order: Order) {
  const lacking = willDraw(order)
    ? order.items.map(({ sku }) => permitOf(state, sku)).filter(({ short }) => short)
    : [];
  // Kind and dates come from the first lacking line, while the quantity adds up all of them.
  const [first] = lacking;
  if (!first) return null;
  const qty = sum(lacking, ({ short }) => short);
  return {
    kind: first.ended ? 'ended' : 'short',
    ends_on: first.endsOn,
    days_left: first.days,
    products: lacking.length,
    qty,
  };
}

export const permitPlanOf = (state: State, order: Order) => ({
  po_id: order.id,
  po_number: order.number,
  lines: (willDraw(order) ? order.items : []).map(({ sku, quantity }) => {
    const { number, total, left, endsOn, ended } = permitOf(state, sku);
    // Weighs this order alone against what is left, unlike `need` in permitOf. A line of 6,000
    // with 5,000 left draws 5,000 and is 1,000 short; on an ended permit it draws 0 and is 6,000
    // short.
    const draw = ended ? 0 : Math.min(quantity, left);
    const permit = { item_id: number, permit_number: number, expires_on: endsOn, granted: total, left, draw };
    const moh = { need: quantity, short: quantity - draw, permits: [{ ...permit, set_aside: ended }] };
    return { po_item_id: `${order.id}/${sku}`, sku_id: sku, quantity, moh };
  }),
});

function rowOf(state: State, sku: string) {
  const { total, consumed, days, endsOn, ended, need, short } = permitOf(state, sku);
  return {
    sku_key: sku,
    sku_name: productOf(sku).name.en,
    ...brandFields(brandOf(sku)),
    moh: { total, consumed, days_to_expiry: days, nearest_expiry: endsOn, ended },
    open_po_need: need,
    shortfall: short,
  };
}

function detailOf(state: State, sku: string) {
  if (!PRODUCTS.some((product) => product.sku === sku)) refuse(404, 'not_found');
  const { number, total, consumed, left, need, endsOn, days, ended, drawn } = permitOf(state, sku);
  const held = ended ? 0 : Math.min(need, left);
  const which = { kind: 'moh', permit_number: number };
  // Splits what is left. With 5,000 left and a need of 3,000, held is 3,000 and free is 2,000;
  // once the permit has ended both are 0 and the 5,000 is frozen.
  const amounts = { total, consumed, held, free: ended ? 0 : left - held, frozen: ended ? left : 0 };
  // Movements come from orders only, so `consumed` is higher than their sum by USED_BEFORE.
  return {
    items: [{ ...which, ...amounts, expiry_date: endsOn, days_to_expiry: days, is_expired: ended }],
    movements: drawn.map(({ order, quantity }) => ({
      kind: 'moh',
      permit_number: number,
      movement: 'consume',
      qty: quantity,
      po_number: order.number,
      effective_date: order.dates['delivered_date'] ?? dayAt(state, -2),
    })),
  };
}

export const permitRoutes = [
  memberRoute('GET', '/po/permits', 'permits.view', ({ state }) => PRODUCTS.map(({ sku }) => rowOf(state, sku))),
  memberRoute('GET', '/po/permits/:id', 'permits.view', ({ state }, { id }) => detailOf(state, id)),
];
