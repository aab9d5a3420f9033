import Excel from 'exceljs';
import { afterAll, beforeEach, expect, test } from 'vitest';

import { startServer } from '../createServer';
import { once } from '../http/once';
import { page } from '../http/page';
import { open } from '../http/route';
import { capabilitiesOf, served } from '../http/served';
import { above, below, personOf } from '../people';
import { testPhone } from '../testPhone';
import { createExportJobs } from './exportJobs';
import { lastingLink } from './files';
import { XLSX, writeWorkbook } from './workbook';

const server = await startServer();
const { controls } = server;
afterAll(() => server.close());
beforeEach(() => controls.reset());

const person = (no: number) => personOf(server.state, no);
const statusOf = async (no: number, file: string) =>
  (await testPhone(server, no).ask('GET', `/files/${file}/url`)).status;

test.each([
  ['d-1003-contract', [1003], [1007, 1002]],
  ['receipt-taxi', [1003, 1001], [1007, 1002]],
])('%s goes to its readers alone', async (file, readers, others) => {
  const statuses = await Promise.all([...readers, ...others].map((no) => statusOf(no, file)));
  expect(statuses).toEqual([...readers.map(() => 200), ...others.map(() => 404)]);
});

test('a lasting address outlives every link, and serves ranges', async () => {
  const link = lastingLink({ state: server.state, origin: server.url }, 'receipt-taxi');
  controls.setClock({ offsetMs: 1e10 });
  const part = async (range: string) => (await fetch(link, { headers: { range } })).text();
  expect([await part('bytes=1-3'), await part('bytes=-8')]).toEqual(['PDF', (await part('')).slice(-8)]);
});

test('the lines of management follow a change, also into a loop', () => {
  controls.setManager({ employee: 1004, manager: 1011 });
  expect(below(server.state.people, person(1011)).map(({ no }) => no)).toEqual([1004, 1060, 1062]);
  expect(above(server.state.people, person(1062)).map(({ no }) => no)).toEqual([1004, 1011]);
});

test('a route is there while its capability is served', () => {
  const [name = ''] = capabilitiesOf(person(1000), server.state);
  const route = served(
    name,
    open('GET', '/', () => ({ body: 'there' })),
  );
  const headers = { authorization: `Bearer ${controls.signIn({ employee: 1000 }).access_token}` };
  const call = () => route.answer({ state: server.state, headers } as never, {});
  expect(call()).toEqual({ body: 'there' });
  controls.serve({ name, served: false });
  expect(call).toThrow('not_found');
});

test('pages follow each other to the end, and a made-up cursor is refused', () => {
  const at = (cursor: string | null) => page([1, 2, 3, 4], new URLSearchParams({ limit: '2', cursor: cursor ?? '' }));
  expect([at(null).rows, at(at(null).next_cursor)]).toEqual([[1, 2], { rows: [3, 4], next_cursor: null }]);
  expect(() => at('2')).toThrow('validation_failed');
});

test('an export is made once, ripens and expires by the clock, and is limited', async () => {
  const { state } = server;
  const jobs = createExportJobs<null>({ lastsMs: 60_000 });
  const sheet = { name: 'A/B', title: 'Sales', columns: [{ head: 'Who' }, { head: 'Sum' }], rows: [['=1', 5]] };
  const build = async () => ({ name: 'a.xlsx', mime: XLSX, bytes: await writeWorkbook([sheet, sheet], 'ar') });
  const start = (uuid: string) =>
    once(state, person(1001), uuid, () => jobs.start(state, person(1001), { facts: null, build }));
  const [id = ''] = ['1', '2', '3', '4', '5'].map(start);
  expect(() => start('6')).toThrow('rate_limited');
  expect([start('1'), (await jobs.find(state, person(1001), id)).status]).toEqual([id, 'pending']);
  expect(() => jobs.find(state, person(1000), id)).toThrow('not_found');

  controls.setClock({ offsetMs: 3000 });
  const job = await jobs.find(state, person(1001), id);
  if (job.status !== 'ready') throw new Error(job.status);
  expect([await statusOf(1001, job.file.id), await statusOf(1000, job.file.id)]).toEqual([200, 404]);
  const { worksheets } = await new Excel.Workbook().xlsx.load(job.file.bytes as never);
  expect(worksheets.map((each) => [each.name, each.getCell('A3').value])).toEqual([
    ['A B', '=1'],
    ['A B 2', '=1'],
  ]);

  controls.setClock({ offsetMs: 63_000 });
  expect([(await jobs.find(state, person(1001), id)).status, start('6')]).toEqual(['expired', expect.any(String)]);
});
