/*
 * Serves one brand's ERP invoice lines to its maker, as a list of daily and monthly runs, as CSV
 * files and as customer statistics. Runs are not stored: runsOf derives them from the clock on
 * each request, and the file route finds its run by deriving them again. Lines come in through
 * linesIn, which fixes the source and the brand. ranking compares a period with the year before,
 * and both stats and customers build on its rows.
 */
import { createHash } from 'node:crypto';

import { addDays, isRealDate } from '../../../src/core/format/days';
import type { Route, State } from '../area';
import { by, sum } from '../company/by';
import { addMonths, type Span, spanOf, within } from '../company/calendar';
import { clientOf } from '../company/clients';
import { type Line, linesOf } from '../company/ledger';
import { DEPOTS, PROVINCES } from '../company/places';
import { productOf } from '../company/products';
import { makeLink, storeFile } from '../core/files';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { DERMALIN, type Person } from '../people';

// The principal makes Dermalin. It gets the company's invoices of that brand in pieces, by its own days.

const DUBAI = 4 * 60 * 60 * 1000;
const DAYS = 30;
const MONTHS = 3;

/**
 * Shifts the instant by four hours and reads the UTC date of the result. 21:00 UTC on the 5th is
 * 01:00 on the 6th in Dubai, so it gives the 6th.
 */
const dubaiToday = (state: State): string => new Date(state.now() + DUBAI).toISOString().slice(0, 10);

const linesIn = (state: State, span: Span): readonly Line[] =>
  linesOf(state, { source: 'erp', ...span, brands: [DERMALIN.id] });

/**
 * A customer is looked up as a depot and as a client, and the depot wins. The channel of a client
 * follows from the last digit of its account: 0 means beauty, anything else pharmacy.
 */
function payerOf(state: State, customer: string) {
  const [depot, client] = [DEPOTS.find(({ key }) => key === customer), clientOf(state, customer)];
  // Account 1234 becomes TV55001234. A customer found in neither place falls back to 0 and gets
  // TV55000000.
  const account = depot?.cust_acc ?? client?.cust_acc ?? '0';
  const name = depot?.name ?? { ar: client?.arabic_name ?? client?.name ?? '', en: client?.name ?? '' };
  return {
    payerId: `TV55${account.padStart(6, '0')}`,
    // a name that would break a careless file
    name: depot?.key === 'dijla' ? { ar: `${name.ar}، "الرئيسي"`, en: `${name.en}, "main"` } : name,
    channel: depot ? 'warehouse' : account.endsWith('0') ? 'beauty' : 'pharmacy',
  };
}

/** What came back is negative. */
function piecesOf(lines: readonly Line[]) {
  // The sign is already in the lines, so the two sums add up to netOf: a sale of 10 and a return
  // of -2 give invoices 10, returns -2 and a net of 8. Free pieces are counted apart.
  const all = (isReturn: boolean) =>
    sum(lines, ({ invoice, pieces }) => ((invoice.status === 'return') === isReturn ? pieces : 0));
  return { invoices: all(false), returns: all(true), foc: sum(lines, ({ bonus }) => bonus) };
}
const netOf = (lines: readonly Line[]): number => sum(lines, ({ pieces }) => pieces);
/**
 * A percentage with two decimals: 1 of 3 gives 3333 / 100 = 33.33. An empty whole gives 0 instead
 * of a division by zero.
 */
const shareOf = (part: number, whole: number): number => (whole ? Math.round((10_000 * part) / whole) / 100 : 0);

interface Run {
  readonly id: string;
  readonly kind: 'daily' | 'lm';
  readonly day: string;
  /**
   * The days reported on. For a daily run that is the day itself, for a monthly one the month
   * before day.
   */
  readonly span: Span;
  readonly status: string;
}

/**
 * By days back from today: today's run is held, yesterday's is sending, and from the fifth on the
 * daily runs are sent.
 */
const ODD = ['held', 'sending', 'failed', 'send_failed'];

function runsOf(state: State): Run[] {
  const today = dubaiToday(state);
  const days = Array.from({ length: DAYS }, (_, at): Run => {
    const day = addDays(today, -at);
    return { id: `daily-${day}`, kind: 'daily', day, span: { from: day, to: day }, status: ODD[at] ?? 'sent' };
  });
  const months = Array.from({ length: MONTHS }, (_, at): Run => {
    // On 2025-03-10 the first of these is 2025-02, reported on 2025-03-01.
    const month = addMonths(today, -at - 1);
    const day = `${addMonths(month, 1)}-01`;
    return { id: `lm-${month}`, kind: 'lm', day, span: spanOf(month), status: 'sent' };
  });
  // Newest first, which overview relies on to pick the current runs. The sort is stable, so on the
  // first of a month the daily run stays ahead of the monthly one.
  return [...days, ...months].toSorted((a, b) => b.day.localeCompare(a.day));
}

/**
 * The file route compares this name with the one asked for, so a change here must hold for both
 * the list and the download.
 */
const fileOf = ({ kind, span }: Run): string =>
  kind === 'lm' ? `sales ${span.from.slice(0, 7)}.csv` : `sales ${span.from}.csv`;

/**
 * The lines must already be cut to the run's span; totals and the row count are taken from them as
 * they come.
 */
function viewOf(run: Run, lines: readonly Line[]) {
  const { id, kind, day, span, status } = run;
  return {
    id,
    kind,
    status,
    reportDate: day,
    periodFrom: span.from,
    periodTo: span.to,
    totals: piecesOf(lines),
    files: [{ name: fileOf(run), rows: lines.length }],
    errors: status === 'failed' ? ['Row 3: unknown material', 'Row 8: no payer'] : [],
    sentAt: status === 'sent' ? `${day}T22:15:00+04:00` : null,
  };
}

function overview(state: State) {
  const runs = runsOf(state);
  // One read from the earliest start of any run up to today covers them all, and each run then
  // filters its own days. A day can lie in a daily and in a monthly run, so totals of runs must
  // not be added together.
  const span = { from: runs.map((run) => run.span.from).toSorted()[0] ?? '', to: dubaiToday(state) };
  const lines = linesIn(state, span);
  const views = runs.map((run) =>
    viewOf(
      run,
      lines.filter(({ invoice }) => within(invoice.day, run.span)),
    ),
  );
  const newest = (kind: Run['kind']) => views.find((run) => run.kind === kind);
  return { sendingEnabled: true, current: [newest('daily'), newest('lm')].filter(Boolean), runs: views };
}

/**
 * A text with a comma, a quote or a line break is wrapped in quotes, and quotes inside are
 * doubled: say "hi" becomes "say ""hi""".
 */
const quoted = (text: string | number): string =>
  /[",\n]/.test(String(text)) ? `"${String(text).replaceAll('"', '""')}"` : String(text);

/**
 * One row per invoice line, so a row has its pieces under invoices or under returns and 0 in the
 * other. Without lines the file is just the header.
 */
function csvOf(state: State, lines: readonly Line[]): Buffer {
  const rows = lines.map((line) => {
    const { invoices, returns, foc } = piecesOf([line]);
    const { payerId, name } = payerOf(state, line.invoice.customer);
    return [payerId, name.en, line.invoice.day, line.sku, productOf(line.sku).name.en, invoices, returns, foc];
  });
  const head = ['payer', 'customer', 'date', 'material', 'product', 'invoices', 'returns', 'foc'];
  return Buffer.from([head, ...rows].map((row) => `${row.map(quoted).join(',')}\r\n`).join(''));
}

/** Every customer of a period, the largest first, with last year's share as the plan. */
function ranking(state: State, person: Person, span: Span) {
  const lines = linesIn(state, span);
  // Only the month part moves: 2025-03-10 becomes 2024-03 plus -10.
  const shift = (day: string) => addMonths(day.slice(0, 7), -12) + day.slice(7);
  const before = linesIn(state, { from: shift(span.from), to: shift(span.to) });
  const customerOf = ({ invoice }: Line) => invoice.customer;
  const earlier = by(before, customerOf);
  // The earlier total includes customers who bought nothing this time and so have no row. The
  // target shares listed may therefore add up to less than 100.
  const [all, allBefore] = [netOf(lines), netOf(before)];
  const rows = [...by(lines, customerOf)]
    .map(([customer, own]) => {
      const { payerId, name, channel } = payerOf(state, customer);
      // Without lines a year ago the target is null, meaning no plan, which is not the same as a
      // share of 0.
      const last = earlier.get(customer);
      return Object.assign(piecesOf(own), {
        payerId,
        customerName: name[person.language],
        channel,
        province: PROVINCES[own[0]?.invoice.province ?? 'BG'][person.language],
        net: netOf(own),
        share: shareOf(netOf(own), all),
        targetShare: last ? shareOf(netOf(last), allBefore) : null,
        own,
      });
    })
    .toSorted((a, b) => b.net - a.net);
  // The rows still carry their lines in own, for the review of a single customer; callers leave it
  // out of what they send.
  return { lines, rows };
}

function stats(state: State, person: Person, span: Span) {
  const { lines, rows } = ranking(state, person, span);
  const grouped = <Name extends 'channel' | 'province'>(name: Name) =>
    [...by(rows, (row) => row[name])]
      .map(([key, own]) => {
        // Customers without a plan are left out, and a group gets null when none of its customers
        // has one. The shares added up are already rounded; rounding the sum again clears
        // floating-point remainders, so 0.1 + 0.2 gives 0.3.
        const planned = own.filter(({ targetShare }) => targetShare !== null);
        return {
          [name]: key,
          customers: own.length,
          net: sum(own, ({ net }) => net),
          share: Math.round(100 * sum(own, ({ share }) => share)) / 100,
          targetShare:
            planned.length > 0 ? Math.round(100 * sum(planned, ({ targetShare }) => targetShare ?? 0)) / 100 : null,
        };
      })
      .toSorted((a, b) => b.net - a.net);
  const { returns, foc } = piecesOf(lines);
  return {
    ...span,
    total: { net: netOf(lines), returns, foc, customers: rows.length },
    channels: grouped('channel'),
    provinces: grouped('province'),
    customers: rows.map(({ payerId, customerName, province, net, share, targetShare }) => ({
      payerId,
      customerName,
      province,
      net,
      share,
      targetShare,
    })),
  };
}

function customers(state: State, person: Person, month: string, id: string | null) {
  const { from, to } = spanOf(month);
  const today = dubaiToday(state);
  // a running month is planned up to today, as in the shares
  const { rows } = ranking(state, person, { from, to: to < today ? to : today });
  // Keeps the order of rows, so the same index finds the same customer in both.
  const plain = rows.map(({ own: _own, net: _net, ...row }) => row);
  if (!id) return { month, customers: plain };
  // An unknown id gives -1, so found is undefined and the review is null.
  const at = rows.findIndex(({ payerId }) => payerId === id);
  const found = rows[at];
  if (!found) return { review: null };
  // rows are sorted by net, so the first five peers are the largest of the province. Their shares
  // are of all customers' pieces, while the product shares in the review are of this customer's
  // own.
  const peers = rows.filter(({ province, payerId }) => province === found.province && payerId !== id);
  return {
    review: {
      ...plain[at],
      rank: at + 1,
      products: [...by(found.own, ({ sku }) => sku)].map(([material, own]) =>
        Object.assign(piecesOf(own), {
          material,
          productName: productOf(material).name[person.language],
          achievedShare: shareOf(netOf(own), found.net),
        }),
      ),
      days: [...by(found.own, ({ invoice }) => invoice.day)].map(([date, own]) =>
        Object.assign({ date }, piecesOf(own)),
      ),
      peers: peers.slice(0, 5).map(({ payerId, customerName, net, share }) => ({
        payerId,
        customerName,
        pieces: net,
        achievedShare: share,
      })),
    },
  };
}

export const feedRoutes: readonly Route[] = [
  signedIn('GET', '/ego/overview', ({ state }) => ({ body: overview(state) })),
  signedIn('GET', '/ego/stats', ({ state, query, caller: { person } }) => {
    const [from, to] = [query.get('from') ?? '', query.get('to') ?? ''];
    // A missing date is an empty text and is refused here as well.
    if (!isRealDate(from) || !isRealDate(to) || from > to) refuseFields([{ field: 'from', code: 'invalid' }]);
    return { body: stats(state, person, { from, to }) };
  }),
  signedIn('GET', '/ego/customers', ({ state, query, caller: { person } }) => {
    const month = query.get('month') ?? '';
    if (!isRealDate(`${month}-01`)) refuseFields([{ field: 'month', code: 'invalid' }]);
    return { body: customers(state, person, month, query.get('id')) };
  }),
  signedIn(
    'POST',
    '/ego/file',
    (ask) => {
      const { state, body } = ask;
      // Id and name must both match. A run that has dropped out of the last 30 days or 3 months is
      // no longer found.
      const run = runsOf(state).find((each) => each.id === body['runId'] && fileOf(each) === body['name']);
      if (!run || run.status === 'failed') return refuse(404, 'not_found');
      const bytes = csvOf(state, linesIn(state, run.span));
      const id = `ego-${run.id}`;
      storeFile(state, { id, mime: 'text/csv', bytes, readers: [] });
      // Hashed from the same bytes that were stored, so the receiver can check the download
      // against it.
      const sha256 = createHash('sha256').update(bytes).digest('hex');
      return { body: { url: makeLink(ask, id, 'download'), sha256, name: fileOf(run) } };
    },
    { reads: true },
  ),
].map((route) => served('ego.feed', route));
