/*
 * Derives an order's progress from its free-text status and its arrival stage. orderStage is the
 * core: it yields an index into STAGES and the open, checks and finished flags, which the rows,
 * filters, track and timeline build on. Cancelled orders must be taken out separately, since the
 * stages do not know them. chainRows is independent of this and states the steps of a task chain.
 */
import { oneOf } from '@/core/feature/parse';

import type { ArrivalStage, PoChainStep, PoOrder, PoOrderDetail, PoShipment } from '../data/order';
import { dayIn } from './dayMath';

/**
 * Makes spellings comparable: " In Transit " and "in-transit" both become "in_transit". Trimming
 * comes first, or outer spaces would turn into underscores.
 */
export const slug = (status: string | null | undefined): string =>
  (status ?? '')
    .trim()
    .toLowerCase()
    .replaceAll(/[^a-z\d]+/g, '_');

export const isCancelled = ({ status }: { readonly status: string }): boolean => slug(status) === 'cancelled';

export const STAGES = ['ordered', 'way', 'border', 'arrived', 'sell'] as const;

export function orderStage(status: string, arrivalStage: ArrivalStage | null) {
  const word = slug(status);
  const isDelivered = word === 'delivered';
  // A delivered order is finished unless it is still in analysis or waiting for its sticker. A
  // delivered order without an arrival stage therefore counts as finished, at index 3.
  const checks = isDelivered && (arrivalStage === 'under_analysis' || arrivalStage === 'awaiting_sticker');
  const finished = isDelivered && !checks;
  const onTheRoad = word === 'at_trebel' ? 2 : word === 'in_transit' || word === 'at_aqaba' ? 1 : 0;
  const index = isDelivered ? (arrivalStage === 'sellable' ? 4 : 3) : onTheRoad;
  return { index, settled: finished, checks, finished, open: !finished };
}
export type OrderStage = ReturnType<typeof orderStage>;

export function orderRowVM<Order extends PoOrder>(row: Order) {
  const stage = orderStage(row.status, row.arrival_stage);
  // Stuck means still at the first stage with an ended permit; once the goods are on the way, the
  // permit no longer makes the row stuck.
  return { row, stage, stuck: stage.index === 0 && row.permit_issue?.kind === 'ended' && !isCancelled(row) };
}
export type OrderRow = ReturnType<typeof orderRowVM<PoOrder>>;

/** The stages know no cancelled order, and would count it as ordered and open. */
export const liveOrderRows = (orders: readonly PoOrder[]): OrderRow[] =>
  orders.filter((order) => !isCancelled(order)).map(orderRowVM);

export const ORDER_FILTERS = ['open', 'ordered', 'way', 'border', 'arrived', 'done'] as const;
export type OrderFilter = (typeof ORDER_FILTERS)[number];

/**
 * "arrived" selects only orders still under checks and "done" the finished ones, so a delivered
 * order matches one of the two and not both.
 */
export const matchesOrderFilter = ({ open, index, checks, finished }: OrderStage, filter: OrderFilter): boolean =>
  ({ open, ordered: index === 0, way: index === 1, border: index === 2, arrived: checks, done: finished })[filter];

export const TRACK_STAGES = ['ordered', 'making', 'way', 'border', 'lab', 'sell'] as const;

export function orderTrack(status: string, arrivalStage: ArrivalStage | null, underWay: boolean) {
  const { index, finished } = orderStage(status, arrivalStage);
  if (finished) return { index: 5, settled: true };
  const isMaking = underWay && !oneOf(slug(status), ['forecast', 'po_submitted', 'cancelled']);
  // This track has "making" after "ordered", so later stages move up by one: on the way is 1 in
  // STAGES and 2 here, and a delivery under checks goes from 3 to 4, the laboratory.
  return { index: index > 0 ? index + 1 : Number(isMaking), settled: false };
}

export function orderTimeline(order: PoOrderDetail, ship?: PoShipment) {
  const { index, finished } = orderStage(order.status, order.arrival_stage);
  const status = slug(order.status);
  const isConfirmed = oneOf(status, ['confirmed', 'first_payment', 'in_production', 'final_payment', 'ready_to_ship']);
  const [atPort, atBorder] = [ship?.actual_arrival_aqaba, ship?.actual_arrival_trebel];
  // An actual arrival at the port counts even when the status lags behind, and it completes both
  // "way" and "aqaba".
  const hasLanded = status === 'at_aqaba' || Boolean(atPort) || index >= 2;
  const steps = [
    ['ordered', true, order.po_date],
    ['confirmed', index >= 1 || isConfirmed !== null, order.confirmed_date],
    ['ready', index >= 1 || status === 'ready_to_ship', order.ready_to_ship_date],
    ['way', hasLanded, order.shipped_date ?? ship?.ship_date],
    ['aqaba', hasLanded, atPort ?? ship?.eta_aqaba ?? order.eta_aqaba],
    ['jordan', index >= 2, null],
    ['road', index >= 2, null],
    ['border', index >= 3, atBorder ?? ship?.eta_trebel ?? order.eta_trebel],
    ['arrived', index >= 3, order.delivered_date],
    ['lab', finished, null],
    ['sell', finished, null],
  ] as const;
  // Only the first step not done is current, though a later one may already be done. With all done
  // this is -1, and no step is current.
  const current = steps.findIndex(([, done]) => !done);
  return steps.map(([key, done, when], at) => {
    const date = dayIn(when);
    // An undone border step can already carry an actual arrival date, which must not be shown as
    // an estimate.
    const estimated = date !== null && !done && (key === 'aqaba' || (key === 'border' && !atBorder));
    return {
      key,
      date,
      estimated,
      state: done ? ('done' as const) : at === current ? ('cur' as const) : ('later' as const),
    };
  });
}

/** Of the locked steps the first two "wait", and can be opened. */
export function chainRows(steps: readonly PoChainStep[]) {
  let locked = 0;
  const stateOf = (step: PoChainStep) => {
    if (step.status === 'done' || step.status === 'cancelled') return 'done';
    if (!step.locked) return 'cur';
    return ++locked <= 2 ? 'wait' : 'later';
  };
  // The sort has to come before the map, because stateOf counts locked steps as it goes. Steps
  // without a number count as 0.
  return steps.toSorted((a, b) => (a.seq ?? 0) - (b.seq ?? 0)).map((step) => ({ step, state: stateOf(step) }) as const);
}
