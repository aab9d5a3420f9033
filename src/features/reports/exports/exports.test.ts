/*
 * Checks the exports without a screen or a server: orders and the answers to them, the life of a
 * stored job, the choices in the form and the preview of a workbook. Ages and months are reckoned
 * from `NOW`, so they do not depend on the day of the run. Answers come from `fakePorts`, while
 * the workbooks are real ones, written and read back in memory.
 */
import { Workbook } from 'exceljs';
import { expect, test } from 'vitest';

import { NOTHING_SERVED, type SalesServed } from '@/features/sales/capabilities';
import type { ExportPorts } from '@/ui/paper/exportPorts';
import { writeWorkbook } from '@/ui/paper/shareWorkbook';

import { exportRequest, exportStatus, isPdfFile, waitForExport } from './data/exportJobs';
import { readXlsxSheets } from './data/readSheets';
import { addJob, applyStatus, jobState, parseJobs, pruneJobs, type ReportJob } from './data/recentJobs';
import { createRecentStore } from './data/recentStore';
import { defaultConfig, reopenConfig } from './data/reportConfig';
import { choose, toggleBrand } from './model/configVM';
import { complete, reportParams, reportSections, toggleSection } from './model/offer';
import { pickPeriod, setMode } from './model/period';
import { previewHtml } from './model/previewHtml';
import { defaultSections } from './reportKinds';
import { hubKinds } from './reportOffer';

const HOUR = 3_600_000;
const NOW = Date.parse('2026-02-10T09:00:00Z');
const SETTING = { nowMs: NOW, brandIds: ['c', 'g', 'd'], range: true };
/**
 * Starts from nothing served, so that a test names just the capabilities it depends on.
 */
const serving = (...names: (keyof SalesServed)[]): SalesServed => ({
  ...NOTHING_SERVED,
  ...Object.fromEntries(names.map((name) => [name, true])),
});

/**
 * Hands out the answers in order and repeats the last one without end, so a lone pending answer is
 * a job that never gets done. An `Error` among them is thrown instead.
 */
function fakePorts(answers: readonly unknown[]) {
  const left = [...answers];
  const sent: unknown[] = [];
  const next = async () => {
    const answer = left.length > 1 ? left.shift() : left[0];
    if (answer instanceof Error) throw answer;
    return answer;
  };
  const ports = {
    isOnline: () => true,
    open: () => true,
    uuid: () => 'u',
    get: next,
    post: (_path: string, body: unknown) => (sent.push(body), next()),
    // Resolves at once, so a wait of many rounds takes no real time.
    sleep: async () => undefined,
  };
  return { sent, ports: ports as unknown as ExportPorts };
}
test('an order names its sheets only when some are left out, and sends no empty choice', () => {
  const params = { a: '', b: null, c: 0, d: false, e: [] };
  // Empty text and null are left out, but 0, false and an empty list are real values and stay. The
  // sheets come in an order of their own, not in the order of choosing.
  expect(exportRequest('vendaro', { params, sections: ['products', 'summary'] })).toEqual({
    kind: 'vendaro',
    format: 'xlsx',
    params: { c: 0, d: false, e: [] },
    sections: ['summary', 'products'],
  });
  expect(exportRequest('alpha', { params: {}, sections: ['summary', 'products'] })).not.toHaveProperty('sections');
});

const READY = { status: 'ready', file_id: 'f', sha256: 'abc', file_name: '', expires_at: '2026-02-10T10:00:00Z' };
/**
 * What `READY` is read as: a text that is empty or absent becomes null.
 */
const FILE = { fileId: 'f', sha256: 'abc', fileName: null, mime: null, expiresAt: '2026-02-10T10:00:00Z' };

// Of these, only `failed` with an explicit null `error` counts as expired. A ready answer without
// its digest is a failure, and a lost request is `unknown`, which leaves a stored job untouched.
test.each([
  [
    { status: 'failed', error: null },
    { kind: 'failed', expired: true },
  ],
  [{ status: 'failed' }, { kind: 'failed', expired: false }],
  [
    { status: 'expired', error: null },
    { kind: 'failed', expired: false },
  ],
  [
    { ...READY, sha256: '' },
    { kind: 'failed', expired: false },
  ],
  [READY, { kind: 'ready', file: FILE }],
  [new Error('lost'), { kind: 'unknown' }],
])('a job of which the server says %o', async (answer, status) => {
  expect(await exportStatus(fakePorts([answer]).ports, 'x')).toEqual(status);
});

test('a wait asks at once, and ends at its bound, at a verdict, or when the page is left', async () => {
  const pending = { status: 'pending' };
  // A bound of 0 still allows the first question, and null sets no bound, so the next line gets
  // past two pending answers to the verdict.
  expect(await waitForExport(fakePorts([pending]).ports, 'x', 0)).toEqual({ kind: 'timeout' });
  expect(await waitForExport(fakePorts([pending, pending, READY]).ports, 'x', null)).toMatchObject({ kind: 'ready' });
  const { ports } = fakePorts([pending]);
  expect(await waitForExport({ ...ports, open: () => false }, 'x')).toEqual({ kind: 'closed' });
});

/**
 * A pending job without a file, its age given in hours before `NOW`.
 */
const jobOf = (exportId: string, hoursOld: number, more: Partial<ReportJob> = {}): ReportJob => ({
  exportId,
  kind: 'alpha',
  createdAt: NOW - hoursOld * HOUR,
  config: defaultConfig('alpha', SETTING),
  request: { params: {}, sections: [] },
  status: 'pending',
  file: null,
  ...more,
});

test('a job grows old by the clock, whatever its status, and makes room for newer ones', () => {
  // Ran out an hour ago, so job `b` is expired at only two hours old. Job `c` has no such time:
  // its comparison is with NaN, which is false, and it stays ready.
  const dropped = { ...FILE, expiresAt: new Date(NOW - HOUR).toISOString() };
  expect(
    [
      jobOf('a', 25, { status: 'failed' }),
      jobOf('b', 2, { status: 'ready', file: dropped }),
      jobOf('c', 2, { status: 'ready', file: { ...FILE, expiresAt: null } }),
      jobOf('d', 2),
    ].map((job) => jobState(job, NOW)),
  ).toEqual(['expired', 'expired', 'ready', 'preparing']);
  // The limit is strict: at 48 hours a job goes, at 47 it is kept, though it has shown as expired
  // since 24.
  expect(pruneJobs([jobOf('old', 48), jobOf('kept', 47)], NOW).map(({ exportId }) => exportId)).toEqual(['kept']);
  // Thirteen jobs of 0 to 12 hours are all young enough, so it is the count that drops the oldest.
  expect(
    pruneJobs(
      Array.from({ length: 13 }, (_, at) => jobOf(`${at}`, at)),
      NOW,
    ),
  ).toHaveLength(12);
  const again = addJob([jobOf('a', 1), jobOf('b', 2)], jobOf('c', 0, { replaces: 'a' }));
  expect(again.map(({ exportId }) => exportId)).toEqual(['c', 'b']);
  expect(applyStatus(again, 'c', { kind: 'unknown' })[0]?.status).toBe('pending');
});

test('the store keeps the jobs of each employee apart, and loses only what cannot be read', () => {
  const stored = new Map<string, unknown>();
  let owner: string | null = 'layla';
  const ports = {
    owner: () => owner,
    readCached: (of: string | null) => (stored.has(`${of}`) ? { body: stored.get(`${of}`), received_at: '' } : null),
    writeCached: (of: string | null, _key: string, body: unknown) => Boolean(stored.set(`${of}`, body)),
    now: () => NOW,
  };
  const store = createRecentStore(ports);
  store.update((jobs) => addJob(jobs, jobOf('x', 0)));
  // React compares snapshots by identity, and a new list from each `get` would make it render
  // again and again.
  expect(store.get()).toBe(store.get());
  owner = 'omar';
  // Nothing is stored for this owner, so the list is empty and not the one held for the owner
  // before.
  expect(store.get()).toEqual([]);
  owner = 'layla';
  expect(store.get().map(({ exportId }) => exportId)).toEqual(['x']);
  // An unknown kind, an unknown status and a null are each dropped alone; the good entry after
  // them is still read.
  const odd = [{ ...jobOf('y', 0), kind: 'supplier_stock' }, { ...jobOf('z', 0), status: 'done' }, null, jobOf('x', 0)];
  expect(parseJobs(JSON.parse(JSON.stringify({ jobs: odd }))).map(({ exportId }) => exportId)).toEqual(['x']);
});

test('periods end with the current month, and a range takes two taps', () => {
  const month = defaultConfig('vendaro', SETTING);
  const spanOf = ({ from, to }: typeof month) => `${from} ${to}`;
  // February is the second month of its quarter and of its year, so both spans stop there and not
  // at their calendar end.
  expect([setMode(month, 'quarter', NOW), setMode(month, 'year', NOW)].map(spanOf)).toEqual([
    '2026-01 2026-02',
    '2026-01 2026-02',
  ]);
  const taps = ['2025-10', '2025-08', '2025-12', '2026-03', 'x'];
  const spans: string[] = [];
  // Each tap works on the result of the one before. The month already chosen serves as the first
  // end, so 2025-10 completes a span; 2025-08 starts a new one and 2025-12 completes it. The month
  // to come and the unreadable key change nothing.
  taps.reduce(
    (config, tap) => {
      const next = pickPeriod(config, tap, NOW);
      spans.push(spanOf(next));
      return next;
    },
    setMode(month, 'range', NOW),
  );
  expect(spans).toEqual([
    '2025-10 2026-02',
    '2025-08 2025-08',
    '2025-08 2025-12',
    '2025-08 2025-12',
    '2025-08 2025-12',
  ]);
  expect(spanOf(pickPeriod(month, '2025-Q1', NOW))).toBe('2025-01 2025-03');
});

test('an earlier order opens with what can still be ordered', () => {
  const saved = { ...defaultConfig('vendaro', SETTING), mode: 'range' as const, from: '2025-12', to: '2026-01' };
  expect(reopenConfig({ ...saved, brands: ['c', 'gone'] }, SETTING)).toMatchObject({ from: '2025-12', brands: ['c'] });
  // Without ranges the period shrinks to its last month, 2026-01.
  expect(reopenConfig(saved, { ...SETTING, range: false })).toMatchObject({ mode: 'month', from: '2026-01' });
  // The twelve months on offer go back to 2025-03, so 2024-12 is out of reach and the whole period
  // falls back to the current month.
  expect(reopenConfig({ ...saved, from: '2024-12' }, SETTING)).toMatchObject({ mode: 'month', from: '2026-02' });
  expect(reopenConfig({ ...saved, brands: ['gone'] }, SETTING).brands).toEqual(SETTING.brandIds);
});

test('only what is offered is sent, and neither the last sheet nor the last brand can be taken off', () => {
  const served = serving('sales.export.range', 'sales.export.areas');
  const config = {
    ...defaultConfig('vendaro', SETTING),
    from: '2025-12',
    status: 'missed' as const,
    brands: ['g', 'c'],
    areas: ['BG', 'BS'],
    reps: ['1003'],
  };
  const { params } = exportRequest('vendaro', {
    params: reportParams(config, served, SETTING.brandIds),
    sections: [],
  });
  // The brands follow the order of `SETTING.brandIds`, not that of choosing, and the
  // representatives are missing because no capability for them is served.
  expect(params).toEqual({
    period_from: '2025-12',
    period_to: '2026-02',
    brand_id: ['c', 'g'],
    status: 'missed',
    areas: ['BG', 'BS'],
  });
  expect(complete(config, served)).toBe(true);
  expect(complete(config, NOTHING_SERVED)).toBe(false);
  const rep = defaultConfig('vendaro_rep', SETTING);
  // This kind needs a `pick`, and has none until one is chosen.
  expect([complete(rep, served), complete(choose(rep, 'pick', '1003', 'Sara'), served)]).toEqual([false, true]);

  const alpha = defaultConfig('alpha', SETTING);
  expect(reportSections(alpha, served)).toEqual(['summary']);
  // `toBe` asks for the same object: a refused change gives back the configuration itself, not an
  // equal copy.
  expect(toggleSection(alpha, 'summary', served)).toBe(alpha);
  const single = { ...config, brands: ['c'] };
  expect(toggleBrand(single, 'c', SETTING.brandIds)).toBe(single);
  expect(defaultSections('vendaro')).not.toContain('provinces');
});

test('a representative is offered no report, whatever is served', () => {
  const served = serving('sales.export', 'sales.vendaro', 'sales.alpha', 'sales.export.visits');
  expect(hubKinds(served, { variant: 'rep' })).toEqual([]);
  // The same capabilities give a team leader three kinds, so the empty list above is due to the
  // role alone.
  expect(hubKinds(served, { variant: 'team_leader' })).toEqual(['vendaro', 'vendaro_rep', 'alpha']);
});

test('a workbook is shown as it is formatted, cut to size, and as text alone', async () => {
  const bytes = await writeWorkbook((addSheet) => {
    const sheet = addSheet('A & B');
    sheet.addRow(['Sales', null, null]);
    // Only the master cell of a merge has text in the preview, so the other two come out empty.
    sheet.mergeCells('A1:C1');
    sheet.addRow([12_500, 0.4567, new Date(Date.UTC(2026, 4, 3))]);
    ['#,##0', '0.0%', 'yyyy-mm-dd'].forEach((format, at) => (sheet.getCell(2, at + 1).numFmt = format));
    sheet.addRow(['<script>alert(1)</script>', '−3.5', '12a']);
    // With the three rows above this makes 800, more than the 500 that are shown, so the sheet is
    // marked as truncated.
    for (let n = 0; n < 797; n++) sheet.addRow([n]);
    addSheet('Hidden').state = 'hidden';
  });
  const sheets = await readXlsxSheets(bytes);
  expect(sheets.map(({ name, rows, truncated }) => [name, rows.length, truncated])).toEqual([['A & B', 500, true]]);
  expect(sheets[0]?.rows.slice(0, 2)).toEqual([
    ['Sales', '', ''],
    ['12,500', '45.7%', '2026-05-03'],
  ]);
  const html = previewHtml(sheets, 'ar', '"499"');
  expect(html).toContain('<td dir="auto">&lt;script&gt;alert(1)&lt;/script&gt;</td>');
  // A text that reads as a number gets the class too, even with a typographic minus; `12a` does
  // not.
  expect(html).toContain('<td dir="auto" class="n">−3.5</td><td dir="auto">12a</td>');
  expect(html).toContain('<p class="note">&quot;499&quot;</p>');
  expect(html).not.toContain('<nav');
});

test('a formula is shown as what it came to', async () => {
  const book = new Workbook();
  // The number has no format of its own and is written as `General`; the failed formula has an
  // object as its result, from which the `error` text is taken.
  const formulas = [
    { formula: '6*2', result: 12 },
    { formula: '1/0', result: { error: '#DIV/0!' } },
  ];
  book.addWorksheet('A').addRow(formulas);
  const [sheet] = await readXlsxSheets(new Uint8Array(await book.xlsx.writeBuffer()));
  expect(sheet?.rows).toEqual([['12', '#DIV/0!']]);
});

test('only a workbook has a preview', () => {
  // The type goes before the name and the case of neither matters. With no type the ending
  // decides, and with neither the file is not taken for a PDF.
  const files = [
    { mime: 'application/PDF', fileName: 'a.xlsx' },
    { mime: null, fileName: 'a.PDF' },
    { mime: null, fileName: null },
  ];
  expect(files.map(isPdfFile)).toEqual([true, true, false]);
});
