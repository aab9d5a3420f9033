import { Workbook } from 'exceljs';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { parseWith } from '@/core/feature/schema';
import { shiftPeriod } from '@/core/format/periods';
import { overviewOf, reviewOf, statsOf } from '@/features/reports/feed/data/answers';
import { InsightsSchema } from '@/features/reports/insights/data/answer';

import { sum } from '../company/by';
import { startServer } from '../createServer';
import { idOf } from '../people';
import { baghdadDay } from '../sampleTime';
import { testPhone } from '../testPhone';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => void (server = await startServer()));
beforeEach(() => server.controls.reset());
afterAll(() => server.close());

interface Body {
  readonly export_id: string;
  readonly file_id: string;
  readonly url: string;
  /** The heads of the two sales pages. */
  readonly vendaro?: { readonly pieces: number; readonly net: { readonly amount: number } };
  readonly totals?: { readonly pieces: number };
}
const [LAYLA, OMAR, SARA, ZAINAB, DINA, HAIDER] = [1001, 1002, 1003, 1004, 1025, 1050];
const month = baghdadDay(Date.now()).slice(0, 7);
let orders = 0;

const ask = (employee: number, method: string, path: string, body?: object) =>
  testPhone(server, employee).ask(method, path, body) as unknown as Promise<{ status: number; body: Body }>;
const order = (employee: number, kind: string, params: object, sections?: string[]) =>
  ask(employee, 'POST', '/exports', { client_uuid: `u${orders++}`, kind, format: 'xlsx', params, sections });

async function takeFile(employee: number, id: string): Promise<Workbook> {
  server.controls.setClock({ offsetMs: 4000 });
  const { body: job } = await ask(employee, 'GET', `/exports/${id}`);
  const { body: link } = await ask(employee, 'GET', `/files/${job.file_id}/url`);
  return new Workbook().xlsx.load(await (await fetch(link.url)).arrayBuffer());
}

test('a workbook has the sheets that were asked for, and its total is that of the sales page', async () => {
  const from = shiftPeriod(month, -1);
  const params = { period_from: from, period_to: from, brand_id: ['b-cardeva', 'b-gastera'], areas: ['BG', 'BS'] };
  const { body } = await order(LAYLA, 'vendaro', params, ['summary', 'products']);
  const { worksheets } = await takeFile(LAYLA, body.export_id);
  expect(worksheets.map(({ name, state }) => [name, state])).toEqual([
    ['عن الملف', 'visible'],
    ['الملخص', 'visible'],
    ['المنتجات', 'visible'],
    ['Source', 'hidden'],
  ]);
  const query = `bi=1&period=${from}&brand_id=b-cardeva,b-gastera&province=BG,BS`;
  const { body: page } = await ask(LAYLA, 'GET', `/sales/summary?${query}`);
  const { pieces, net } = page.vendaro ?? {};
  const [, summary, products] = worksheets;
  for (const sheet of [summary, products]) {
    expect([sheet?.lastRow?.getCell(2).value, sheet?.lastRow?.getCell(5).value]).toEqual([pieces, net?.amount]);
  }
});

test('a supervisor orders one month in pieces, and nobody what is not theirs', async () => {
  const own = await order(OMAR, 'vendaro_rep', { period: month, employee_id: idOf(SARA) });
  const { worksheets } = await takeFile(OMAR, own.body.export_id);
  expect(worksheets.map((sheet) => sheet.columnCount)).toEqual([2, 4, 4, 1]);
  const refused = await Promise.all([
    order(OMAR, 'vendaro', { period_from: month, period_to: month }),
    order(OMAR, 'vendaro_rep', { period: month, employee_id: idOf(1062) }),
    order(OMAR, 'vendaro_rep', { period: month }),
    order(ZAINAB, 'vendaro_region', { period: month, key: 'BG' }),
    order(LAYLA, 'alpha', { period: shiftPeriod(month, 1) }),
    order(HAIDER, 'alpha', { period: month }),
  ]);
  expect(refused.map(({ status }) => status)).toEqual([422, 403, 422, 403, 422, 404]);
  expect((await ask(LAYLA, 'GET', `/exports/${own.body.export_id}`)).status).toBe(404);
});

test('the stories tell the figures of the sales pages, without dinars where those have none', async () => {
  const year = month.slice(0, 4);
  for (const [source, page] of [
    ['alpha', '/sales/erp'],
    ['vendaro', '/sales/summary'],
  ]) {
    const { body } = await ask(LAYLA, 'GET', `/sales/insights?bi=1&source=${source}&period=${year}-YTD`);
    const answer = parseWith(InsightsSchema, body);
    const { body: hero } = await ask(LAYLA, 'GET', `${page}?bi=1&period=${year}-YTD`);
    const { pieces = 0 } = hero.vendaro ?? hero.totals ?? {};
    expect(answer?.cards.find(({ id }) => id === 'same_days_ly')?.pieces).toBe(pieces);
    expect(answer?.cards).toHaveLength(6);
  }
  const { body: pieces } = await ask(OMAR, 'GET', '/sales/insights?bi=1&source=vendaro');
  expect(JSON.stringify(pieces)).not.toMatch(/IQD|"(growth|projected)_pct"/);
  const statuses = [
    [DINA, 'vendaro'],
    [DINA, 'alpha'],
    [SARA, 'vendaro'],
  ] as const;
  const answers = statuses.map(([who, source]) => ask(who, 'GET', `/sales/insights?bi=1&source=${source}`));
  // the phone keeps representatives out, whom the server would answer
  expect((await Promise.all(answers)).map(({ status }) => status)).toEqual([404, 200, 200]);
});

/** As any program reads it: quotes may hold commas and quotes. */
const cellsOf = (row: string) => [...row.matchAll(/("(?:[^"]|"")*"|[^,]*)(?:,|$)/g)].map(([, cell]) => cell ?? '');

test("a run's file has the rows and the sums that the run names, and the shares agree with it", async () => {
  const run = overviewOf((await ask(DINA, 'GET', '/ego/overview')).body)?.runs.find(({ kind }) => kind === 'lm');
  const { body: link } = await ask(DINA, 'POST', '/ego/file', { runId: run?.id, name: run?.files[0]?.name });
  const [, ...rows] = (await (await fetch(link.url)).text()).trimEnd().split('\r\n').map(cellsOf);
  const column = (at: number) => sum(rows, (row) => Number(row[at]));
  expect(rows).toHaveLength(run?.files[0]?.rows ?? 0);
  expect({ invoices: column(5), returns: column(6), foc: column(7) }).toEqual(run?.totals);

  const { body } = await ask(DINA, 'GET', `/ego/stats?from=${run?.periodFrom}&to=${run?.periodTo}`);
  const stats = statsOf(body);
  expect(stats?.total.net).toBe(column(5) + column(6));
  expect(sum(stats?.customers ?? [], ({ net }) => net)).toBe(stats?.total.net);
  const [first] = stats?.customers ?? [];
  const path = `/ego/customers?month=${run?.periodFrom.slice(0, 7)}&id=`;
  const reviews = [first?.payerId, 'nobody'].map(async (id) => reviewOf((await ask(DINA, 'GET', path + id)).body));
  const [own, none] = await Promise.all(reviews);
  expect([own?.review?.rank, own?.review?.share, none?.review]).toEqual([1, first?.share, null]);
});
