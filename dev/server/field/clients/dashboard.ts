/*
 * Computes the figures of the dashboard for a person and the people below. The inner function
 * between picks the counted visits of a period, and it runs twice, for the asked period and for
 * the one just before. Most figures come from the first result. The second gives only its total
 * and its days.
 */
import { DAY_MS } from '../../../../src/core/format/days';
import type { Rpc } from '../../area';
import { by, sum } from '../../company/by';
import { daysIn } from '../../company/calendar';
import { PRODUCTS } from '../../company/products';
import type { Visit } from '../../company/records';
import { isCounted, minutesOf, visitsOf } from '../../company/visits';
import { refuse } from '../../http/refuse';
import { below, personOf } from '../../people';
import { baghdadDay } from '../../sampleTime';
import { hasCrm } from '../fieldRoute';

/**
 * A range of exactly this length is still allowed.
 */
const MOST_DAYS = 400;
/**
 * Lower bounds. Each group ends before the next bound, so 3 visits fall into the group from 2, and
 * 12 into the last, which has no end.
 */
const FREQUENCIES = [1, 2, 4, 6, 10];

/** The counted visits of the caller and everybody below, beside those of as long a time before. */
export const dashboardMetrics: Rpc = ({ p_from, p_to, p_brand_id: brand }, person, state) => {
  const [from, to] = [Date.parse(String(p_from)), Date.parse(String(p_to))];
  if (!hasCrm(person)) refuse(403, 'forbidden');
  // Written as a negation because an unreadable date parses to NaN, and every comparison with NaN
  // is false. Such a range is refused too.
  if (!(from <= to && to - from <= MOST_DAYS * DAY_MS)) refuse(400, 'invalid_range');
  const employees = [person, ...below(state.people, person)].map(({ id }) => id);
  // Holds both the sku and the English name, so a visit matches the brand by either.
  const ofBrand = new Set(PRODUCTS.filter((each) => each.brand === brand).flatMap(({ sku, name }) => [sku, name.en]));

  function between(start: number, end: number) {
    // Whole days narrow the search first. The exact instants are checked by isIn, with both ends
    // included.
    const span = { from: baghdadDay(start), to: baghdadDay(end) };
    const isIn = ({ started_at }: Visit) => Date.parse(started_at) >= start && Date.parse(started_at) <= end;
    const visits = visitsOf(state, { ...span, employees }).filter(
      (visit) =>
        isCounted(visit) && isIn(visit) && (!brand || visit.products_discussed.some((each) => ofBrand.has(each))),
    );
    const days = by(visits, ({ business_day }) => business_day);
    // A day without visits gives 0, so the list has one number for each day of the span.
    return { visits, byDay: daysIn(span).map((day) => days.get(day)?.length ?? 0) };
  }

  // Both periods are equally long and share no instant. From 1000 to 1600 gives 399 to 999 before
  // it, each 600 ms long.
  const [{ visits, byDay }, before] = [between(from, to), between(2 * from - to - 1, from - 1)];
  const count = (keep: (visit: Visit) => boolean) => visits.filter(keep).length;
  const clients = [...by(visits, ({ client_id }) => client_id).values()];
  const reps = [...by(visits, ({ rep_id }) => rep_id)].map(([id, own]) => {
    const { name, no } = personOf(state, id);
    return { id, full_name: name.ar, username: `T-${no}`, count: own.length };
  });
  // A visit without a geofence result is in neither of the two fence counts, so they need not add
  // up to the visits. Without visits the average is null, which avoids dividing by zero.
  const metrics = {
    visits: visits.length,
    clients_visited: clients.length,
    in_fence: count(({ start }) => start?.in_geofence === true),
    out_of_fence: count(({ start }) => start?.in_geofence === false),
    avg_minutes: visits.length > 0 ? Math.round(sum(visits, (visit) => minutesOf(visit) ?? 0) / visits.length) : null,
    previous_visits: before.visits.length,
    by_day: byDay,
    previous_by_day: before.byDay,
    /** From Sunday. */
    by_weekday: [0, 1, 2, 3, 4, 5, 6].map((day) =>
      count(({ business_day }) => new Date(business_day).getUTCDay() === day),
    ),
    /** Clients that were visited once, 2–3, 4–5, 6–9, and 10 or more times. */
    by_frequency: FREQUENCIES.map(
      (least, at) =>
        clients.filter(({ length }) => length >= least && length < (FREQUENCIES[at + 1] ?? Infinity)).length,
    ),
    top_reps: reps.toSorted((a, b) => b.count - a.count).slice(0, 10),
  };
  return [metrics];
};
