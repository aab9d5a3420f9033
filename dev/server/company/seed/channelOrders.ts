import { addDays } from '../../../../src/core/format/days';
import { dayNumber, daysIn, firstDayOf, instantOn, isWorkday, spanOf, within } from '../calendar';
import { storeOf } from '../places';
import type { Invoice } from '../records';
import { dueOf } from '../terms';
import { type Buyer, buyersOf } from './buyers';
import { diceOf } from './dice';
import { grown, launchOf, onSale } from './onSale';
import { seeded } from './seeded';

/** The share of its orders that a depot cancels. */
const CANCELS = new Map([
  ['rafidain', 0.2],
  ['shatt', 0.08],
]);

/** The depots have the first and are out of the second. */
const STAPLES = new Set(['GAST-40', 'GAST-SUSP']);

interface Day {
  readonly day: string;
  readonly number: number;
  readonly launch: string;
  /** Since then pharmacy 22 buys one of its products elsewhere. */
  readonly lostSince: string;
  /** Until then it took `STAPLES` with every order, so now they are due. */
  readonly dueSince: string;
}

function orderOf(buyer: Buyer, turn: number, { day, number, launch, lostSince, dueSince }: Day): Invoice {
  const { no, client, seller, from, to } = buyer;
  const dice = diceOf('order', day, no);
  // only every other order can fail, so that no regular buyer looks as if it had stopped
  const mayFail = turn % 2 === 0 && day !== from && day !== to;
  const isMissed = mayFail && dice.chance(2 * (CANCELS.get(client.depot ?? '') ?? 0.03));
  const wanted = onSale(buyer.products, day, launch).filter(
    ({ sku }) => no !== 22 || (sku !== 'CARD-PLUS' && (sku !== 'CARD-XR' || day < lostSince)),
  );
  const staples = no === 22 ? wanted.filter(({ sku }) => STAPLES.has(sku)) : [];
  const others = wanted.filter((product) => !staples.includes(product));
  const products = [...dice.some(others, dice.between(1, 4)), ...(day < dueSince ? staples : [])];
  const isPartial = !isMissed && products.length > 1 && dice.chance(0.055);
  const cancelledAfter = dice.chance(1 / 3) ? dice.between(2, 6) : 0;
  return {
    no: `C${number}-${no}`,
    day,
    at: instantOn(day, dice.chance(0.03) ? dice.between(1, 30) : dice.between(480, 1200)),
    due: dueOf(day, client.id),
    source: 'channel',
    customer: client.id,
    seller: seller && day >= seller.since ? seller.id : null,
    province: client.province_code,
    store: storeOf(client.province_code),
    depot: client.depot,
    via: dice.chance(0.7) ? 'app' : 'phone',
    status: isMissed ? 'missed' : isPartial ? 'partial' : 'sale',
    cancelledOn: isMissed ? addDays(day, cancelledAfter) : null,
    against: null,
    lines: products.map(({ sku, price }, at) => ({
      sku,
      pieces: grown(dice.between(6, 18), day),
      price,
      missed: isMissed || (isPartial && at === 0),
      bonus: 0,
      batch: null,
      expiry: null,
    })),
  };
}

/** A whole month's orders, also those still to come. */
export const channelOrders = seeded((state, month: string): readonly Invoice[] => {
  const first = firstDayOf(state);
  const [launch, lostSince, dueSince] = [launchOf(state), addDays(first, -120), addDays(first, -15)];
  const buyers = buyersOf(state);
  return daysIn(spanOf(month))
    .filter(isWorkday)
    .flatMap((day) => {
      const number = dayNumber(day);
      // Saturday also takes Friday's orders
      const reach = isWorkday(addDays(day, -1)) ? 1 : 2;
      return buyers.flatMap((buyer) => {
        const { no, rhythm, from, to } = buyer;
        const isDue = (number + no) % rhythm < reach || day === from || day === to;
        if (!isDue || !within(day, buyer)) return [];
        return orderOf(buyer, Math.floor((number + no) / rhythm), { day, number, launch, lostSince, dueSince });
      });
    });
});
