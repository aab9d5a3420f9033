import { listOf, textOf } from '@/core/feature/parse';
import { metresBetween, type Point } from '@/core/format/metresBetween';
import { isViewingAs, noteViewOnly } from '@/core/session/view-as/viewAs';

import { pointOf } from '../base/distance';
import type { PlanRow } from './dayPlan';
import { generalJson } from './store/generalJson';

// The representative's own order of a day's plan. It never leaves the phone.

type Owner = string | null | undefined;

const stored = (owner: Owner, day: string) =>
  generalJson<readonly string[]>(`tarvo-plan-order.${day}`, owner, (ids) =>
    Array.isArray(ids) ? listOf(ids, textOf) : null,
  );

/** Client ids, first to last. */
export const readPlanOrder = (owner: Owner, day: string): readonly string[] | null =>
  owner ? stored(owner, day).get() : null;

export const writePlanOrder = (owner: Owner, day: string, clientIds: readonly string[]): void =>
  isViewingAs() ? noteViewOnly() : void stored(owner, day).set(clientIds);

export const clearPlanOrder = (owner: Owner, day: string): void =>
  isViewingAs() ? noteViewOnly() : stored(owner, day).remove();

const WITHOUT_DISTANCE = Number.MAX_SAFE_INTEGER - 1000;

/** The rows that were put in order, done or not; then the open ones, nearest first; then those that are done. */
export function orderPlan<Row extends Pick<PlanRow, 'client_id' | 'distance_m' | 'done' | 'lat' | 'lng' | 'ord'>>(
  rows: readonly Row[],
  position: Point | null,
  order: readonly string[] | null,
): Row[] {
  const places = new Map(order?.map((id, at) => [id, at]));
  const placeOf = (row: Row) => places.get(row.client_id) ?? Number.MAX_SAFE_INTEGER;
  function distanceOf(row: Row): number {
    const pin = pointOf(row);
    return position && pin ? metresBetween(position, pin) : (row.distance_m ?? WITHOUT_DISTANCE + row.ord);
  }
  return rows.toSorted(
    (a, b) =>
      placeOf(a) - placeOf(b) || Number(a.done) - Number(b.done) || distanceOf(a) - distanceOf(b) || a.ord - b.ord,
  );
}
