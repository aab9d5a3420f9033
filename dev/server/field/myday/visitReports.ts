import { monthGonePct } from '../../../../src/core/format/periods';
import type { Json, Route, State } from '../../area';
import { dayNumber, type Span, spanOf } from '../../company/calendar';
import { areasOf, clientOf } from '../../company/clients';
import { flagsOf } from '../../company/flags';
import { PROVINCES } from '../../company/places';
import { PRODUCTS } from '../../company/products';
import type { Visit } from '../../company/records';
import { countVisits, minutesOf, visitsOf, visitTargetOf } from '../../company/visits';
import { page } from '../../http/page';
import { refuse, refuseFields } from '../../http/refuse';
import { served } from '../../http/served';
import type { Person } from '../../people';
import { dayAt, monthAt } from '../../sampleTime';
import { clientTypeOf } from '../clientType';
import { fieldRoute, seesWorkOf } from '../fieldRoute';

const LONGEST_DAYS = 93;
/** The one sample employee whose account at the outside service is not linked. */
const UNLINKED = 1062;

/** Whose visits are asked for: the caller's, unless somebody below is named. */
function subjectOf(state: State, caller: Person, query: URLSearchParams): Person {
  const person = state.people.get(query.get('employee_id') ?? caller.id);
  return person && seesWorkOf(state, caller, person.id) ? person : refuse(404, 'not_found');
}

function spanAsked(query: URLSearchParams): Span {
  const dayOf = (field: string) => {
    const day = query.get(field) ?? '';
    return /^\d{4}-\d\d-\d\d$/.test(day) && !Number.isNaN(dayNumber(day))
      ? day
      : refuseFields([{ field, code: 'invalid' }]);
  };
  const [from, to] = [dayOf('from'), dayOf('to')];
  if (to < from) refuseFields([{ field: 'to', code: 'invalid' }]);
  if (dayNumber(to) - dayNumber(from) >= LONGEST_DAYS) refuseFields([{ field: 'to', code: 'range_too_long' }]);
  return { from, to };
}

const newestFirst = (state: State, caller: Person, query: URLSearchParams): Visit[] =>
  visitsOf(state, { ...spanAsked(query), employees: [subjectOf(state, caller, query).id] })
    .filter(({ status }) => status !== 'cancelled')
    .toSorted((a, b) => Date.parse(b.started_at) - Date.parse(a.started_at));

/** A visit as every list has it. */
export function visitRowOf(state: State, visit: Visit): Json {
  const client = clientOf(state, visit.client_id);
  const flags = [...flagsOf(state).values()].filter(
    ({ status, visit_ids }) => status !== 'reviewed' && visit_ids.includes(visit.id),
  );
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

const productName = (sku: string): string => PRODUCTS.find((product) => product.sku === sku)?.name.en ?? sku;

function extraOf(state: State, visit: Visit): Json {
  const client = clientOf(state, visit.client_id);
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

/** One person's month, counted as Today counts it. */
export function monthSummaryOf(state: State, person: Person, period: string): Json {
  const span = spanOf(period);
  const done = countVisits(state, {
    ...span,
    to: span.to < dayAt(state) ? span.to : dayAt(state),
    employees: [person.id],
  });
  const target = visitTargetOf(person)?.total ?? null;
  const flagged = (tier: string) =>
    [...flagsOf(state).values()].filter(
      (flag) =>
        flag.employee_id === person.id &&
        flag.tier === tier &&
        flag.status !== 'reviewed' &&
        flag.business_day.startsWith(period),
    ).length;
  return {
    linked: person.no !== UNLINKED,
    done: { total: done },
    target: { total: target },
    pace: {
      pct: target && Math.round((100 * done) / target),
      expected_pct: period === monthAt(state) ? monthGonePct(state.now()) : null,
    },
    flags: { strong: flagged('strong'), review: flagged('review') },
  };
}

export const visitReportRoutes: readonly Route[] = [
  fieldRoute('GET', '/field/visits/list', ({ state, caller, query }) => {
    const { rows, next_cursor } = page(newestFirst(state, caller.person, query), query);
    return { body: { rows: rows.map((visit) => visitRowOf(state, visit)), next_cursor } };
  }),
  fieldRoute('GET', '/field/visits/extras', ({ state, caller, query }) => ({
    body: { items: newestFirst(state, caller.person, query).map((visit) => extraOf(state, visit)) },
  })),
  fieldRoute('GET', '/field/visits', ({ state, caller, query }) => {
    const period = query.get('period') ?? monthAt(state);
    if (!/^\d{4}-(0[1-9]|1[0-2])$/.test(period)) refuseFields([{ field: 'period', code: 'invalid' }]);
    return { body: monthSummaryOf(state, subjectOf(state, caller.person, query), period) };
  }),
].map((route) => served('field.visits', route));
