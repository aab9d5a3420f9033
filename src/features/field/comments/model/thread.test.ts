import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { threadKeyOf, threadReadPath } from '../data/threadKey';
import { addComment, canSend, setMark } from '../data/threadWrites';
import { parseVisitThread } from '../data/visitThread';
import { commentVMs, remindDay, threadHeaderVM } from './thread';

beforeAll(() => lendTexts());

const ID = 'E0000000-0000-4000-8000-00000000ABCD';
const id = ID.toLowerCase();
const VISIT = { source: 'app', visit_id: 'V 1', employee_id: ID, date: '2026-03-05' };

test.each([
  [{ mark: '7', ...VISIT }, null],
  [{ mark: ID, thread: 'x' }, `mark=${id}`],
  [{ thread: ID }, `thread=${id}`],
  [{ thread: 'x', ...VISIT }, null],
  [VISIT, `source=app&visit_id=V%201&employee_id=${id}&date=2026-03-05`],
  [{ ...VISIT, source: 'other' }, null],
  [{ ...VISIT, employee_id: '1003' }, null],
  [{ ...VISIT, date: '2026-3-5' }, null],
  [{}, null],
])('the link %o leads to %s', (params: Readonly<Record<string, string>>, query) => {
  const key = threadKeyOf((name) => params[name] ?? null);
  expect(key && threadReadPath(key)).toBe(query && `/field/visit-comments?${query}`);
});

const author = { employee_id: 's', name: 'Sara', name_ar: 'سارة' };
const BODY = {
  source: 'repzo',
  visit_id: 'v',
  date: '2026-03-05',
  start_at: '2026-03-05T06:05:00Z',
  rep: 'nobody',
  comments: [
    { id: '1', body: 'Night', at: '2026-03-05T20:30:00Z', is_rep: true, author },
    { id: '2', body: 'Later', at: '2026-03-05T21:30:00Z', mine: true, author },
    { id: '3', body: 'Without an author' },
  ],
  my_mark: { id: 'm', mark: 'unknown', remind_on: 'soon' },
};

test('what cannot be read of a thread is left out, and without its visit it is none', () => {
  const thread = parseVisitThread(BODY);
  expect(thread).toMatchObject({ rep: null, can_mark: false, my_mark: { mark: null, remind_on: null } });
  expect(thread?.comments).toHaveLength(2);
  expect(
    [
      { ...BODY, source: 'x' },
      { ...BODY, visit_id: '' },
      { ...BODY, date: 5 },
    ].map(parseVisitThread),
  ).toEqual([null, null, null]);
});

test('a bubble has its day, unless that is today in Baghdad, and the one on its way comes last', () => {
  const ctx = viewContext(Date.parse('2026-03-06T09:00:00Z'), 'en');
  const thread = parseVisitThread(BODY);
  if (!thread) throw new Error('unreadable');
  const plain = (text: string | null) => text?.replaceAll(/[\u2066-\u2069]/g, '');
  expect(
    commentVMs(ctx, thread, [{ key: 'p', body: 'New' }]).map(({ who, time, queued }) => [
      plain(who),
      plain(time),
      queued,
    ]),
  ).toEqual([
    ['Sara · the representative', '5/3 23:30', false],
    [undefined, '00:30', false],
    [undefined, 'Sending…', true],
  ]);
  expect(plain(threadHeaderVM(ctx, thread).meta)).toBe('5/3/2026 · 09:05');
  expect(addComment(thread, ' a ').body).toEqual({
    source: 'repzo',
    visit_id: 'v',
    employee_id: '',
    date: '2026-03-05',
    body: 'a',
  });
  expect(setMark(thread, { mark: null, note: '  ', remindOn: null }).body).toMatchObject({ note: null, mark: null });
});

test('a comment has 1 to 2000 characters, and a reminder a day of Baghdad', () => {
  expect(['  ', ` ${'a'.repeat(2000)} `, 'a'.repeat(2001)].map(canSend)).toEqual([false, true, false]);
  expect(remindDay(Date.parse('2024-12-31T22:00:00Z'), 1)).toBe('2025-01-02');
  expect(remindDay(Date.parse('2024-02-25T09:00:00Z'), 7)).toBe('2024-03-03');
  expect(remindDay(0, 0)).toBeNull();
});
