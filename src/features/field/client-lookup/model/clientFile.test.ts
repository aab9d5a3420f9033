import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { NOTHING_SERVED } from '../../reading/fieldServed';
import { viewerOf } from '../../reading/fieldViewer';
import { parseClientFile } from '../data/clientReports';
import { fileItems } from './clientItems';
import { clientPdfHtml, clientPdfName } from './clientPaper';
import { periodRange } from './clientPeriod';

beforeAll(() => lendTexts());
const ctx = () => viewContext(Date.parse('2026-03-06T09:00:00Z'), 'en');

test.each([
  ['2025-01-20T09:00:00Z', '2025-01-01', '2025-01-01', '2024-11-01'],
  ['2025-03-31T09:00:00Z', '2025-01-01', '2025-03-01', '2025-01-01'],
  ['2025-01-31T22:30:00Z', '2025-01-01', '2025-02-01', '2024-12-01'],
])('at %s the year begins on %s, the month on %s and three months on %s', (at, year, month, three) => {
  const from = (['year', 'month', 'months3', 'all'] as const).map((key) => periodRange(key, Date.parse(at)).from);
  expect(from).toEqual([year, month, three, null]);
});

const visit = (id: string, more: object) => ({ visit_id: id, employee_id: 's', name: 'Sara', ...more });
const FILE = {
  client: { client_id: 'A/B c#1', name: 'Al <Noor> & sons', kind: 'pharmacy' },
  summary: { visits: 2, flagged: 1 },
  months: [{ month: '2026-03', visits: 0 }],
  visits: [
    visit('night', { start_at: '2026-03-04T22:30:00Z', counted: false, not_counted_rule: 'FAR' }),
    visit('open', { date: '2026-03-05', start_at: '2026-03-05T09:00:00Z', open: true, counted: true }),
  ],
  visits_truncated: true,
  orders: { matched: true, orders: 1, pieces: 5, iqd: 9000, skus: [{ name: 'Drops', pieces: 5, iqd: 9000 }] },
};

function itemsOf(body: unknown) {
  const file = parseClientFile(body);
  if (!file) throw new Error('unreadable');
  return fileItems(ctx(), {
    served: NOTHING_SERVED,
    viewer: viewerOf(null),
    period: 'all',
    read: { state: 'ready', body: file },
  });
}

test('a visit after midnight stands on its day in Baghdad, and an open one is not judged', () => {
  const items = itemsOf(FILE);
  const row = (key: string) => items.find((item) => item.key === key);
  expect(row('visit:night:0')).toMatchObject({ vm: { title: expect.stringContaining('5'), target: null } });
  expect(row('visit:open:1')).toMatchObject({ vm: { pills: [], title: expect.stringContaining('5') } });
  expect(row('month:2026-03')).toMatchObject({ vm: { bar: 0, sub: null } });
  expect(items.map(({ key }) => key)).toEqual(expect.arrayContaining(['notes:none', 'visits:truncated']));
});

test('without amounts neither the page nor the paper has a place for them', () => {
  const paperOf = (body: unknown) => {
    const file = parseClientFile(body);
    return file ? clientPdfHtml({ ctx: ctx(), body: file, fonts: [] }) : '';
  };
  const { iqd: _, ...orders } = { ...FILE.orders, skus: [{ name: 'Drops', pieces: 5 }] };
  const bare = { ...FILE, orders };
  const texts = [FILE, bare].map((body) => JSON.stringify(itemsOf(body)) + paperOf(body));
  expect(texts.map((text) => [text.includes('9,000'), text.includes('>Value<')])).toEqual([
    [true, true],
    [false, false],
  ]);
  expect(texts[1]).toContain('Al &lt;Noor&gt; &amp; sons');
  expect(clientPdfName('A/B c#1', ctx().now)).toBe('Tarvo-client-ABc1-2026-03-06.pdf');
});

test('orders of a client that is not linked are one sentence', () => {
  const items = itemsOf({ ...FILE, orders: { matched: false } });
  expect(items.at(-1)).toMatchObject({ type: 'note', key: 'orders:unmatched' });
});
