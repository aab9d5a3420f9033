import { expect, test } from 'vitest';

import { BffError } from '@/core/net/BffError';
import type { ExportPorts } from '@/ui/paper/exportPorts';

import { exportMessage, type ExportResult } from './exportResult';
import { parseFiles } from './foundersFile';
import { jobIdOf } from './job';
import { freshListedLink, runFoundersExcel, shareFoundersFile } from './shareFile';

const BYTES = new TextEncoder().encode('abc');
const READY = {
  status: 'ready',
  file: { sha256: 'AB12', name: 'تقرير.xlsx', mime: null },
  download: { url: 'https://files.example/1' },
};
const refused = (status: number, code = 'x', details = {}) =>
  new BffError({ kind: 'http', status, code, details } as never);

interface Server {
  readonly created?: unknown;
  /** The answers to the status reads; the last one repeats. */
  readonly jobs?: readonly unknown[];
  /** How often the screen is still there when it is asked. */
  readonly staysFor?: number;
}

function fakePorts({ created = { export_id: 'x' }, jobs = [READY], staysFor = Infinity }: Server = {}) {
  const log = { reads: 0, asked: 0, files: [] as string[], left: [] as string[] };
  const answer = async (body: unknown) => {
    if (body instanceof Error) throw body;
    return body;
  };
  const ports = {
    isOnline: () => true,
    uuid: () => 'u',
    post: () => answer(created),
    get: () => answer(jobs[Math.min(log.reads++, jobs.length - 1)]),
    download: async () => BYTES,
    sha256: async () => 'ab12',
    writeTemp: (_bytes: Uint8Array, name: string) => (log.files.push(name), log.left.push(name), name),
    share: async () => undefined,
    remove: (name: string) => void log.left.splice(log.left.indexOf(name), 1),
    sleep: async () => undefined,
    open: () => log.asked++ < staysFor,
  };
  return { log, ports: ports as unknown as ExportPorts };
}

const ORDER = { key: 'hr', filters: {}, period: null, lang: 'ar' } as const;

test.each<[string, Server, ExportResult, string | null]>([
  ['shared', {}, { kind: 'shared' }, null],
  [
    'too many',
    { created: refused(429, 'x', { retry_after_s: 12.2 }) },
    { kind: 'rate_limited', retryAfterS: 13 },
    'export_wait',
  ],
  ['not made here', { created: refused(400, 'not_served') }, { kind: 'not_served' }, 'export_not_served'],
  ['no job', { created: { export_id: '', id: 'y' } }, { kind: 'failed' }, 'export_failed'],
  ['gone', { jobs: [refused(410)] }, { kind: 'expired' }, 'file_expired'],
  ['no answer', { jobs: [new Error('lost'), READY] }, { kind: 'failed' }, 'export_failed'],
  ['without a digest', { jobs: [{ ...READY, file: {} }] }, { kind: 'failed' }, 'export_failed'],
  ['left while it was made', { jobs: [{ status: 'pending' }], staysFor: 2 }, { kind: 'closed' }, null],
  ['left while it was loaded', { staysFor: 1 }, { kind: 'closed' }, null],
])('a workbook: %s', async (_, server, result, message) => {
  const { ports, log } = fakePorts(server);
  expect(await runFoundersExcel(ports, ORDER)).toEqual(result);
  expect(exportMessage(result)).toEqual(message && expect.objectContaining({ key: `founders.${message}` }));
  expect([log.files, log.left]).toEqual([result.kind === 'shared' ? ['Tarvo-report.xlsx'] : [], []]);
});

test('a job that never ends is read for a minute', async () => {
  const { ports, log } = fakePorts({ jobs: [{ status: 'pending' }] });
  expect([await runFoundersExcel(ports, ORDER), log.reads]).toEqual([{ kind: 'timeout' }, 31]);
});

test('an order is known by the first id that is there', () => {
  expect([{ job: { id: 42 } }, { id: 'a', job: { id: 'b' } }, { export_id: '' }, 'x'].map(jobIdOf)).toEqual([
    '42',
    'a',
    null,
    null,
  ]);
});

const NOW = Date.parse('2026-02-01T10:00:00Z');
const listed = (seconds: number) => ({
  id: 7,
  name: 'Sales.XLSX',
  made_by: '',
  sha256: 'ab12',
  download: { url: 'https://files.example/2', expires_at: new Date(NOW + seconds * 1000).toISOString() },
});

test('a listed file goes out by its own link while that lasts, else its job is asked once', async () => {
  const [fresh, stale, ...others] = parseFiles({ files: [listed(25), listed(15), { name: 'no id' }] })!;
  expect(fresh).toMatchObject({ id: '7', format: 'xlsx', downloadable: true, made_by: { name: '' } });
  expect([freshListedLink(fresh!, NOW)?.url, freshListedLink(stale!, NOW), others]).toEqual([
    'https://files.example/2',
    null,
    [],
  ]);
  const { ports, log } = fakePorts({ jobs: [{ status: 'pending' }] });
  expect([await shareFoundersFile(ports, stale!, NOW), log.reads]).toEqual([{ kind: 'failed' }, 1]);
  expect(parseFiles({ files: {}, items: [] })).toBeNull();
});
