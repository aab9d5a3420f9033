import type { Json, State } from '../../area';
import { by } from '../../company/by';
import { monthOf, monthsIn, type Span, within } from '../../company/calendar';
import { clientOf, holdersOf } from '../../company/clients';
import { total } from '../../company/ledger';
import { PROVINCES } from '../../company/places';
import { productOf } from '../../company/products';
import type { Client, Visit } from '../../company/records';
import { isCounted, minutesOf, visitsOf } from '../../company/visits';
import { writeWorkbook, XLSX } from '../../core/workbook';
import { refuse } from '../../http/refuse';
import { below, type Person, personOf } from '../../people';
import { baghdadDay, dayAt, monthAt } from '../../sampleTime';
import { knownClient, liveClients, named } from '../clients/listing';
import { boughtBy, sellerOf } from '../pharmacies/trade';
import { verdictOf } from '../reports/dayCalls';
import { isFlagged, seesCompany } from '../reports/scope';

type Language = 'ar' | 'en';

const MOST_ROWS = 50;
const RECENT = 20;
const RECENT_DAYS = 14;
const MOST_VISITS = 200;
const MOST_ORDERS = 10;

const nameOf = ({ arabic_name, name }: Client, language: Language): string =>
  language === 'ar' ? (arabic_name ?? name) : name;
const cityOf = ({ province_code }: Client, language: Language): string => PROVINCES[province_code][language];
const reachOf = (state: State, viewer: Person): Set<string> =>
  new Set([viewer, ...below(state.people, viewer)].map(({ id }) => id));

/** Those on the lists of the people below, and those whom they have visited. */
function isInReach(state: State, viewer: Person, client: Client, visits: readonly Visit[]): boolean {
  const people = reachOf(state, viewer);
  return seesCompany(viewer) || visits.length > 0 || holdersOf(state, client.id).some((id) => people.has(id));
}

/** A short text asks for the clients of the last days. */
export function searchClients(state: State, viewer: Person, text: string, language: Language): Json {
  const people = [...reachOf(state, viewer)];
  const visitsBy = by(
    visitsOf(state, { employees: people }).filter(({ status }) => status !== 'cancelled'),
    ({ client_id }) => clientOf(state, client_id),
  );
  const lastOf = (client: Client) => visitsBy.get(client)?.at(-1)?.business_day ?? '';
  const isShort = text.trim().length < 2;
  const found = isShort
    ? [...visitsBy.keys()]
        .flatMap((client) => client ?? [])
        .filter((client) => lastOf(client) >= dayAt(state, -RECENT_DAYS))
        .toSorted((a, b) => lastOf(b).localeCompare(lastOf(a)))
        .slice(0, RECENT)
    : named(liveClients(state), text)
        .filter((client) => isInReach(state, viewer, client, visitsBy.get(client) ?? []))
        .slice(0, MOST_ROWS);
  const rows = found.map((client) => ({
    client_id: client.id,
    name: nameOf(client, language),
    kind: client.kind,
    city: cityOf(client, language),
    visits: visitsBy.get(client)?.length ?? 0,
    last_visit: lastOf(client) || null,
  }));
  return { rows };
}

function visitOf(state: State, visit: Visit) {
  const { name } = personOf(state, visit.rep_id);
  return {
    visit_id: visit.id,
    employee_id: visit.rep_id,
    name: name.en,
    name_ar: name.ar,
    // the outside service sends an instant alone
    date: visit.source === 'app' ? visit.business_day : null,
    start_at: visit.started_at,
    end_at: visit.ended_at,
    open: visit.status === 'in-progress',
    counted: verdictOf(visit),
    flagged: isFlagged(state, visit),
    not_counted_rule: visit.not_counted_rule,
    duration_min: minutesOf(visit),
    notes: visit.notes ? [{ text: visit.notes, at: visit.ended_at }] : [],
  };
}

const missedIn = (visits: readonly Visit[]): number => visits.filter((visit) => verdictOf(visit) === false).length;

/** Dinars go to every manager: it is the phone that takes them out. */
function ordersOf(state: State, client: Client, span: Partial<Span>, language: Language) {
  if (client.kind !== 'pharmacy') return null;
  const all = boughtBy(state).get(client.id) ?? [];
  if (all.length === 0) return { matched: false } as const;
  const lines = all.filter(({ invoice }) => within(invoice.day, span));
  const sold = lines.filter(({ invoice }) => invoice.status !== 'return');
  const lastDay = (own: typeof lines) =>
    own
      .map(({ invoice }) => invoice.day)
      .toSorted()
      .at(-1) ?? null;
  const figures = (own: typeof lines) => ({ pieces: total(own).pieces, iqd: total(own).net });
  const skus = [...by(lines, ({ sku }) => sku)].map(([sku, own]) =>
    Object.assign({ sku_code: sku, name: productOf(sku).name.en, last_order: lastDay(own) }, figures(own)),
  );
  const recent = [...by(sold, ({ invoice }) => invoice.no)].map(([order_id, own]) => {
    const seller = own[0] && sellerOf(own[0]);
    const rep = seller ? personOf(state, seller).name[language] : null;
    return Object.assign({ order_id, date: lastDay(own), rep }, figures(own));
  });
  return {
    matched: true as const,
    orders: recent.length,
    ...figures(lines),
    last_order: lastDay(sold),
    skus: skus.toSorted((a, b) => b.pieces - a.pieces),
    recent: recent.toSorted((a, b) => String(b.date).localeCompare(String(a.date))).slice(0, MOST_ORDERS),
  };
}

/** What a manager's people have done at one client. Without a span it goes back to the first visit. */
export function clientFile(state: State, viewer: Person, id: string, span: Partial<Span>, language: Language) {
  const client = knownClient(state, id);
  const ever = visitsOf(state, { client: client.id, employees: [...reachOf(state, viewer)] })
    .filter(({ status }) => status !== 'cancelled')
    .toReversed();
  if (!isInReach(state, viewer, client, ever)) return refuse(404, 'not_found');
  const visits = ever.filter(({ business_day }) => within(business_day, span));
  const [first, last] = [visits.at(-1)?.business_day, visits[0]?.business_day];
  const months = first ? monthsIn({ from: span.from ?? first, to: span.to ?? dayAt(state) }).toReversed() : [];
  const inMonth = (month: string) => visits.filter(({ business_day }) => monthOf(business_day) === month);
  return {
    client: {
      client_id: client.id,
      name: nameOf(client, language),
      kind: client.kind,
      city: cityOf(client, language),
      client_code: client.cust_acc,
    },
    from: span.from ?? null,
    to: span.to ?? null,
    all_time: { first_visit: ever.at(-1)?.business_day ?? null, last_visit: ever[0]?.business_day ?? null },
    summary: {
      visits: visits.length,
      avg_per_month: months.length > 0 ? visits.length / months.length : null,
      this_month: ever.filter(({ business_day }) => monthOf(business_day) === monthAt(state)).length,
      last_visit: last ?? null,
      notes: visits.filter(({ notes }) => notes).length,
      flagged: missedIn(visits),
    },
    months: months.map((month) => {
      const own = inMonth(month);
      return { month, visits: own.length, counted: own.filter(isCounted).length };
    }),
    visits: visits.slice(0, MOST_VISITS).map((visit) => visitOf(state, visit)),
    visits_truncated: visits.length > MOST_VISITS,
    people: [...by(visits, ({ rep_id }) => rep_id)].map(([employee_id, own]) => {
      const { name } = personOf(state, employee_id);
      return {
        employee_id,
        name: name.en,
        name_ar: name.ar,
        visits: own.length,
        flagged: missedIn(own),
        last_visit: own[0]?.business_day ?? null,
      };
    }),
    orders: ordersOf(state, client, span, language),
  };
}

const HEADS = {
  en: [
    ['Visits', 'Day', 'Name', 'Minutes', 'Counted', 'Notes'],
    ['Products', 'Product', 'Last order', 'Pieces', 'IQD'],
    ['Orders', 'Order', 'Day', 'Name', 'Pieces', 'IQD'],
  ],
  ar: [
    ['الزيارات', 'اليوم', 'الاسم', 'الدقائق', 'انحسبت', 'الملاحظات'],
    ['المنتجات', 'المنتج', 'آخر طلبية', 'القطع', 'د.ع'],
    ['الطلبيات', 'الطلبية', 'اليوم', 'الاسم', 'القطع', 'د.ع'],
  ],
} as const;

/** The phone cannot look into a workbook, so here it is the server that leaves the money out. */
export async function clientWorkbook(
  state: State,
  viewer: Person,
  file: ReturnType<typeof clientFile>,
  lang: Language,
) {
  const [visitHeads, skuHeads, orderHeads] = HEADS[lang];
  const shown = <Cell>(cells: readonly Cell[]) => (seesCompany(viewer) ? cells : cells.slice(0, -1));
  const orders = file.orders?.matched ? file.orders : null;
  const sheet = ([name, ...heads]: readonly string[], rows: readonly (readonly (string | number | null)[])[]) => ({
    name: String(name),
    columns: heads.map((head) => ({ head })),
    rows,
  });
  const visits = file.visits.map((visit) => [
    visit.date ?? baghdadDay(Date.parse(visit.start_at)),
    lang === 'ar' ? visit.name_ar : visit.name,
    visit.duration_min,
    Number(visit.counted === true),
    visit.notes[0]?.text ?? null,
  ]);
  const sheets = [
    sheet(visitHeads, visits),
    sheet(
      shown(skuHeads),
      (orders?.skus ?? []).map(({ name, last_order, pieces, iqd }) => shown([name, last_order, pieces, iqd])),
    ),
    sheet(
      shown(orderHeads),
      (orders?.recent ?? []).map(({ order_id, date, rep, pieces, iqd }) => shown([order_id, date, rep, pieces, iqd])),
    ),
  ];
  const book = await writeWorkbook(sheets, lang);
  return { filename: `Tarvo-client-${file.client.client_id}.xlsx`, mime: XLSX, base64: book.toString('base64') };
}
