/*
 * Places a shipment on an eight-step route and picks out the tracked shipments that arrive soon or
 * whose date was changed lately. The step comes from the shipment's status and its order's
 * together, and it then decides which stop's estimate is the next arrival. Both lists take the
 * current time from the caller.
 */
import { lookUp } from '@/core/feature/lookUp';
import { dayDiff } from '@/core/format/days';
import { daysSince } from '@/core/format/timeLabel';

import type { PoOrder, PoShipment } from '../data/order';
import { dayIn, daysUntil } from './dayMath';
import { slug } from './orderStage';

export const ROUTE_STEPS = ['loaded', 'sea', 'aqaba', 'jordan', 'trebil', 'customs', 'lab', 'sell'] as const;

/**
 * The values are positions in ROUTE_STEPS, so a change to the steps there must be followed here.
 */
const ORDER_INDEX = { in_transit: 1, at_aqaba: 3, at_trebel: 5, delivered: 6 };
const SHIP_INDEX = { ...ORDER_INDEX, at_trebil: 5, customs: 5 };

export const isMovingOrder = (status: string): boolean =>
  ['in_transit', 'at_aqaba', 'at_trebel'].includes(slug(status));

type OrderState = Pick<PoOrder, 'status' | 'arrival_stage'>;

export function shipRoute(ship: PoShipment, { status, arrival_stage }: OrderState) {
  // The further of the two wins, so a status that lags behind cannot pull the shipment back. An
  // unknown one counts as 0.
  const index = Math.max(lookUp(SHIP_INDEX, slug(ship.status)) ?? 0, lookUp(ORDER_INDEX, slug(status)) ?? 0);
  if (index < 6) return { index, settled: false, waiting: index === 0 && slug(ship.status) === 'preparing' };
  // An order that is not yet delivered stays at the lab step even if its shipment is delivered,
  // unless the arrival stage is sellable.
  const settled = arrival_stage === 'sellable' || (slug(status) === 'delivered' && arrival_stage === null);
  return { index: settled ? 7 : 6, settled, waiting: false };
}
export type ShipRoute = ReturnType<typeof shipRoute>;

export interface StopDate {
  readonly date: string;
  readonly kind: 'actual' | 'estimated';
  readonly movedFrom: string | null;
}

/**
 * The order of the texts matters: actual day, estimate, first estimate. An actual day hides both
 * estimates, and movedFrom is set only if the first estimate differs from the present one.
 */
function stopDate(...texts: (string | null)[]): StopDate | null {
  const [actual, estimate, first = null] = texts.map(dayIn);
  if (actual) return { date: actual, kind: 'actual', movedFrom: null };
  return estimate ? { date: estimate, kind: 'estimated', movedFrom: first === estimate ? null : first } : null;
}
export const aqabaDate = (ship: PoShipment) =>
  stopDate(ship.actual_arrival_aqaba, ship.eta_aqaba, ship.eta_aqaba_first);
export const trebilDate = (ship: PoShipment) => stopDate(ship.actual_arrival_trebel, ship.eta_trebel);

/**
 * A recorded arrival at Aqaba makes Trebil the next stop even while the status still says sea.
 * From index 5 on there is none.
 */
function nextStop(ship: PoShipment, { index }: ShipRoute) {
  if (index <= 2 && !dayIn(ship.actual_arrival_aqaba)) return { place: 'aqaba', date: dayIn(ship.eta_aqaba) } as const;
  return index <= 4 && !dayIn(ship.actual_arrival_trebel)
    ? ({ place: 'trebil', date: dayIn(ship.eta_trebel) } as const)
    : null;
}

export interface TrackedShipment {
  readonly order: PoOrder;
  readonly ship: PoShipment;
}

export const arrivingThisWeek = (items: readonly TrackedShipment[], now: number) =>
  items
    .flatMap((item) => {
      const stop = nextStop(item.ship, shipRoute(item.ship, item.order));
      const days = daysUntil(stop?.date, now);
      return stop && days !== null && days >= 0 && days <= 7 ? [{ item, ...stop, days }] : [];
    })
    .toSorted((a, b) => a.days - b.days);

/** Only a shipment's first real change counts: the server sends the newest first. */
export const datesChanged = (items: readonly TrackedShipment[], now: number) =>
  items
    .flatMap((item) => {
      // Changes with an unreadable day or with equal days are passed over. If none is left, the
      // empty object leaves all three undefined and the shipment is dropped below.
      const { at, from, to } =
        item.ship.eta_changes
          .map((change) => ({ at: change.at, from: dayIn(change.old), to: dayIn(change.new) }))
          .find((change) => change.from && change.to && change.from !== change.to) ?? {};
      const age = daysSince(at, now);
      if (!from || !to || age === null || age > 7 || dayIn(item.ship.actual_arrival_aqaba)) return [];
      return [{ item, from, to, shiftDays: dayDiff(from, to), age }];
    })
    .toSorted((a, b) => a.age - b.age);
