/*
 * Builds the daily report of a team or of one person, and the team's workbook. Both reports share
 * one core, made of the calls and the entries that need attention, and add rows of figures per
 * person to it. The workbook takes its people and figures from the team report, so the checks on
 * period and brands apply there too. The set of resolved client flags is kept per state and filled
 * from outside; the next report reads it again.
 */
import { type Json, perState, type State } from '../../area';
import { hasSalesAccount } from '../../company/achievement';
import { by } from '../../company/by';
import { dayNumber, monthOf, type Span, spanOf, within } from '../../company/calendar';
import { type Line, linesOf, total } from '../../company/ledger';
import { productOf } from '../../company/products';
import { countVisits, isCounted, minutesOf, visitTargetOf } from '../../company/visits';
import { writeWorkbook, XLSX } from '../../core/workbook';
import { type Person, personOf } from '../../people';
import { baghdadDay } from '../../sampleTime';
import { clientFlagsOf } from '../clients/profileRecords';
import { callOf, clientNamed, verdictOf } from './dayCalls';
import { brandsAsked, isFlagged, isLinked, openFlags, seesCompany, spanAsked, teamWith, visitsMade } from './scope';

const LONGEST_DAYS = 31;

/** The ids of the client flags that a manager has dealt with. */
export const resolvedOf = perState(() => new Set<string>());

/**
 * Both ends count as days: from the 1st to the 31st is a difference of 30 and passes, one day more
 * makes 31 and is refused.
 */
const periodAsked = (query: URLSearchParams): Span =>
  spanAsked(query, ({ from, to }) => dayNumber(to) - dayNumber(from) >= LONGEST_DAYS);
const named = ({ name }: Pick<Person, 'name'>) => ({ name: name.en, name_ar: name.ar });
const whose = (state: State, id: string) => ({ employee_id: id, ...named(personOf(state, id)) });
/**
 * Reads the channel ledger alone, so what the company itself invoiced does not appear in a
 * person's sales.
 */
const soldBy = (state: State, { id }: Person, span: Span, brands?: readonly string[]) =>
  linesOf(state, { source: 'channel', ...span, sellers: [id], brands });

// dinars go to every manager: it is the phone that takes them out
function salesOf(lines: readonly Line[]) {
  const { pieces, orders, net } = total(lines);
  return { pieces, orders, iqd: net };
}

function personRow(state: State, person: Person, span: Span, brands?: readonly string[]) {
  const visits = visitsMade(state, [person], span);
  const live = visits.findLast(({ status }) => status === 'in-progress');
  const inApp = visits.filter(({ source }) => source === 'app').length;
  // Visits still undecided are left out of not_counted, so counted and not_counted need not add up
  // to visits. The month figures follow the last day of the span: from 28 January to 3 February
  // they are those of February. A person without a sales account has null for sales, which is
  // different from having sold nothing.
  return {
    ...whose(state, person.id),
    role_code: person.role,
    repzo_linked: isLinked(person),
    visits: visits.length,
    counted: visits.filter(isCounted).length,
    not_counted: visits.filter((visit) => verdictOf(visit) === false).length,
    flags: visits.filter((visit) => isFlagged(state, visit)).length,
    app_visits: inApp,
    repzo_visits: visits.length - inApp,
    month_done: countVisits(state, { ...spanOf(monthOf(span.to)), employees: [person.id] }),
    month_target: visitTargetOf(person)?.total,
    live: live && { ...clientNamed(state, live.client_id), source: live.source, start_at: live.started_at },
    sales: hasSalesAccount(person) ? { source: 'vendaro', ...salesOf(soldBy(state, person, span, brands)) } : null,
  };
}

/** A client's flag stands in every later report until it is resolved. */
function attentionOf(state: State, people: readonly Person[], span: Span): Json[] {
  const ids = new Set(people.map(({ id }) => id));
  const visits = visitsMade(state, people, span);
  const entries: Json[] = [];
  // There is no earliest day here, only the end of the span. The moment is turned into a Baghdad
  // day before it is compared: 22:30 UTC on the 9th is already the 10th there.
  for (const { id, author, at, client_id, reason, note } of clientFlagsOf(state))
    if (ids.has(author) && !resolvedOf(state).has(id) && baghdadDay(Date.parse(at)) <= span.to)
      entries.push({
        kind: 'client_flag',
        id,
        at,
        reason,
        note,
        ...whose(state, author),
        ...clientNamed(state, client_id),
      });
  for (const { flag_id: id, employee_id, business_day: day, visit_ids, rule_code, tier, explanation } of openFlags(
    state,
  )) {
    // Unlike a client's flag, a visit's flag shows only in reports whose span contains its
    // business day.
    if (!ids.has(employee_id) || !within(day, span)) continue;
    // The client is looked up among the visits of the span. If none of the flag's visits is there,
    // for example because it was cancelled, the entry stays and its client fields are undefined.
    const client = clientNamed(state, visits.find((visit) => visit_ids.includes(visit.id))?.client_id);
    entries.push({
      kind: 'visit_flag',
      id,
      day,
      rule_code,
      tier,
      explanation,
      ...whose(state, employee_id),
      ...client,
    });
  }
  for (const { id, rep_id, business_day: day, client_id, closed_by_system } of visits)
    if (closed_by_system)
      entries.push({ kind: 'left_open', id, day, ...whose(state, rep_id), ...clientNamed(state, client_id) });
  // The entries stand grouped by kind, in the order of the three loops, and are not sorted by
  // time.
  return entries;
}

/**
 * The viewer decides about the money mark and the talk shown with each call, the people decide
 * whose visits come in. One person's page therefore passes a list of one with the manager as
 * viewer.
 */
const reportOf = (state: State, viewer: Person, people: readonly Person[], span: Span) => ({
  ...span,
  money: seesCompany(viewer),
  calls: visitsMade(state, people, span).map((visit) => callOf(state, visit, viewer)),
  attention: attentionOf(state, people, span),
});

export function teamDay(state: State, leader: Person, query: URLSearchParams) {
  const [span, brands] = [periodAsked(query), brandsAsked(leader, query)];
  const team = teamWith(state, leader, brands);
  // With several brands asked, brand_id names only the first, although the team and its sales are
  // narrowed by all of them.
  return {
    ...reportOf(state, leader, team, span),
    brand_id: brands?.[0] ?? null,
    brands: leader.brands.map((brand) => Object.assign({ id: brand.id }, named(brand))),
    people: team.map((person) => personRow(state, person, span, brands)),
  };
}

export function personDay(state: State, viewer: Person, person: Person, query: URLSearchParams): Json {
  const span = periodAsked(query);
  // The lines are grouped by product code, with one entry for each product sold in the span. No
  // brand narrows them here.
  const sales_lines = Array.from(
    by(soldBy(state, person, span), ({ sku }) => sku),
    ([sku, lines]) => ({
      sku_code: sku,
      sku_name: productOf(sku).name.en,
      ...salesOf(lines),
    }),
  );
  return { ...reportOf(state, viewer, [person], span), person: personRow(state, person, span), sales_lines };
}

/**
 * The first entry of each list is the name of the sheet, the rest are its column heads. Their
 * order must match the cells built in teamWorkbook, and the dinars must stay last in the team
 * sheet, because they are taken out by position.
 */
const HEADS = {
  en: [
    ['Team', 'Name', 'Visits', 'Counted', 'Not counted', 'Flagged', 'Pieces', 'Orders', 'IQD'],
    ['Visits', 'Day', 'Name', 'Client', 'Minutes', 'Counted', 'Notes'],
  ],
  ar: [
    ['الفريق', 'الاسم', 'الزيارات', 'انحسبت', 'ما انحسبت', 'مؤشّرة', 'القطع', 'الطلبيات', 'د.ع'],
    ['الزيارات', 'اليوم', 'الاسم', 'الزبون', 'الدقائق', 'انحسبت', 'الملاحظات'],
  ],
} as const;

/** The phone cannot look into a workbook, so here it is the server that leaves the money out. */
export async function teamWorkbook(
  state: State,
  leader: Person,
  query: URLSearchParams,
  language: 'ar' | 'en',
): Promise<Json> {
  const { from, to, money, people } = teamDay(state, leader, query);
  const [[teamName, ...teamHeads], [visitsName, ...visitHeads]] = HEADS[language];
  const nameOf = (id: string) => personOf(state, id).name[language];
  // Heads and rows of the team sheet both go through this. If only one of them did, the last
  // column would have a head without values or values without a head.
  const shown = <Cell>(cells: readonly Cell[]) => (money ? cells : cells.slice(0, -1));
  const team = people.map(({ employee_id, visits, counted, not_counted, flags, sales }) =>
    shown([
      nameOf(employee_id),
      visits,
      counted,
      not_counted,
      flags,
      sales?.pieces ?? null,
      sales?.orders ?? null,
      sales?.iqd ?? null,
    ]),
  );
  // The people are those of the first sheet, so a brand in the query narrows the visits in the
  // second one as well.
  const visits = visitsMade(
    state,
    people.map(({ employee_id }) => personOf(state, employee_id)),
    { from, to },
  ).map((visit) => [
    visit.business_day,
    nameOf(visit.rep_id),
    clientNamed(state, visit.client_id).client_name ?? null,
    minutesOf(visit),
    // empty while it is not decided, as on the page
    verdictOf(visit) === null ? null : Number(isCounted(visit)),
    visit.notes,
  ]);
  // The sheet of visits keeps all its columns for everybody, since its last one holds notes and
  // not money.
  const sheets = [
    { name: teamName, columns: shown(teamHeads).map((head) => ({ head })), rows: team },
    { name: visitsName, columns: visitHeads.map((head) => ({ head })), rows: visits },
  ];
  const book = await writeWorkbook(sheets, language);
  // The file travels as base64 text because the answer is JSON.
  return { filename: `Tarvo-team-${from}_${to}.xlsx`, mime: XLSX, base64: book.toString('base64') };
}
