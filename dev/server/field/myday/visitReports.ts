/*
 * Answers the list of visits and their extras from one shared selection: one person, one span,
 * newest first. The list is cut into pages while the extras come for the whole span, and
 * `visit_id` joins the two. Other pages reuse the row builder, so a change to a row shows there
 * too.
 */
import type { Json, Route, State } from '../../area';
import { dayNumber } from '../../company/calendar';
import { areasOf, clientOf } from '../../company/clients';
import { flagsOf } from '../../company/flags';
import { PROVINCES } from '../../company/places';
import { productName } from '../../company/products';
import type { Visit } from '../../company/records';
import { minutesOf } from '../../company/visits';
import { page } from '../../http/page';
import { served } from '../../http/served';
import type { Person } from '../../people';
import { clientTypeOf } from '../clientType';
import { fieldRoute } from '../fieldRoute';
import { seesCompany, spanAsked, subjectOf, visitsMade } from '../reports/scope';

/**
 * Days are counted with both ends, so the test on the difference uses `>=`: 1 January to 3 April
 * is a difference of 92 and passes, 4 April gives 93 and is refused.
 */
const LONGEST_DAYS = 93;
/** The company's filters reach over six months. */
const LONGEST_COMPANY_DAYS = 184;

/**
 * `subjectOf` decides whether the caller may ask about `employee_id`, so the visits must be read
 * for its result and not for the raw parameter. The sort compares instants, not text.
 */
function newestFirst(state: State, caller: Person, query: URLSearchParams): Visit[] {
  const longest = seesCompany(caller) ? LONGEST_COMPANY_DAYS : LONGEST_DAYS;
  const span = spanAsked(query, ({ from, to }) => dayNumber(to) - dayNumber(from) >= longest);
  return visitsMade(state, [subjectOf(state, caller, query.get('employee_id'))], span).toSorted(
    (a, b) => Date.parse(b.started_at) - Date.parse(a.started_at),
  );
}

/** A visit as every list has it. */
export function visitRowOf(state: State, visit: Visit): Json {
  const client = clientOf(state, visit.client_id);
  // A reviewed flag no longer marks the visit. A flag may name several visits and then appears on
  // each of their rows.
  const flags = [...flagsOf(state).values()].filter(
    ({ status, visit_ids }) => status !== 'reviewed' && visit_ids.includes(visit.id),
  );
  // An open visit has `counted` false even while no rule speaks against it, because only a
  // completed one counts. `client` stays empty if the record isn't found, so readers must allow
  // for that.
  return {
    visit_id: visit.id,
    business_day: visit.business_day,
    started_at: visit.started_at,
    duration_min: minutesOf(visit),
    counted: visit.status === 'completed' && visit.not_counted_rule === null,
    not_counted_rule: visit.not_counted_rule,
    outside_list: visit.outside_list,
    open: visit.status === 'in-progress',
    closed_by_system: visit.closed_by_system,
    flag_ids: flags.map(({ flag_id }) => flag_id),
    client: client && {
      id: client.id,
      name: { ar: client.arabic_name ?? '', en: client.name },
      type: clientTypeOf(client),
      province: PROVINCES[client.province_code].en,
    },
  };
}

function extraOf(state: State, visit: Visit): Json {
  const client = clientOf(state, visit.client_id);
  // The optional steps let a visit without a known client or area still give its products, samples
  // and notes.
  const area = areasOf(state).get(client?.area_id ?? 0);
  return {
    visit_id: visit.id,
    client_type: client && clientTypeOf(client),
    class: client?.class,
    district_ar: area?.name.ar,
    district_en: area?.name.en,
    products: visit.products_discussed.map(productName),
    samples: Object.entries(visit.samples_given).map(([sku, qty]) => ({ name: productName(sku), qty })),
    reaction: visit.doctor_reaction,
    notes: visit.notes,
    next_visit_at: visit.next_visit_at,
  };
}

export const visitReportRoutes: readonly Route[] = [
  fieldRoute('GET', '/field/visits/list', ({ state, caller, query }) => {
    // Sorting comes before paging, and rows are built just for the visits on the page, since each
    // row goes through all flags.
    const { rows, next_cursor } = page(newestFirst(state, caller.person, query), query);
    return { body: { rows: rows.map((visit) => visitRowOf(state, visit)), next_cursor } };
  }),
  fieldRoute('GET', '/field/visits/extras', ({ state, caller, query }) => ({
    body: { items: newestFirst(state, caller.person, query).map((visit) => extraOf(state, visit)) },
  })),
].map((route) => served('field.visits', route));
