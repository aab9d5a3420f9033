import { beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { cardToClient } from '../../clientbook/crmClient';
import { ordersByMonth } from '../../clientbook/vendaroOrders';
import { type ClientTask, listedTasks, untickedTasks } from '../clientTasks';
import { contactLinks } from '../contactLinks';
import { bestTimeLabel } from '../profileKeys';
import { beginVisit, type RunningVisit, type StartPorts } from './beginVisit';
import { changesOf, NO_CHANGE } from './changeDraft';
import { filterWarehouses } from './filterWarehouses';
import { draftOf, editOf } from './profileDraft';
import { visitsOrdersVM } from './visitsOrders';

beforeAll(() => lendTexts());

const HERE = { id: 'v1', client_id: 'c1' };
const THERE = { id: 'v2', client_id: 'c2' };
const failing = (code: string) => () => Promise.reject(new Error(code));
const sameDay = async () => 'same_day' as const;

test.each<[string, Partial<StartPorts>, RunningVisit | null, object, string[]]>([
  ['opens the day first', {}, null, { kind: 'open', visit: HERE }, ['day', 'said', 'visit']],
  ['leaves an open day alone', { hasDayToday: () => true }, null, { kind: 'open' }, ['visit']],
  ['goes on without a day', { startDay: failing('x') }, null, { kind: 'open' }, ['visit']],
  ['returns to its open visit, also on the same day', { check: sameDay }, HERE, { kind: 'open', visit: HERE }, []],
  ['offers a visit that is open elsewhere', {}, THERE, { kind: 'elsewhere', visit: THERE }, []],
  ['makes no second visit in a day', { check: sameDay }, null, { kind: 'same_day' }, ['day', 'said']],
  ['tells location off', { check: failing('location_services_off') }, null, { kind: 'location_off' }, ['day', 'said']],
  [
    'tells a refusal',
    { start: failing('location_permission_denied') },
    null,
    { kind: 'location_refused' },
    ['day', 'said'],
  ],
  [
    'follows a visit opened meanwhile',
    { start: failing('visit_already_open:v2:c2') },
    null,
    { kind: 'open', visit: THERE },
    ['day', 'said'],
  ],
])('the start button %s', async (_, own, open, outcome, steps) => {
  const done: string[] = [];
  const ports: StartPorts = {
    hasDayToday: () => false,
    startDay: async () => done.push('day'),
    onDayStarted: () => void done.push('said'),
    check: vi.fn<StartPorts['check']>().mockResolvedValue('ok'),
    async start() {
      done.push('visit');
      return HERE;
    },
    ...own,
  };
  expect(await beginVisit(ports, 'c1', open)).toMatchObject(outcome);
  expect(done).toEqual(steps);
});

test.each([
  ['0770 123 4567', 'tel:+9647701234567', '9647701234567'],
  ['٠٧٧٠١٢٣٤٥٦٧', 'tel:+9647701234567', '9647701234567'],
  ['00964 770 123 4567', 'tel:+9647701234567', '9647701234567'],
  ['9647701234567', 'tel:+9647701234567', '9647701234567'],
  ['01 555 1234', 'tel:015551234', null],
  ['12345', null, null],
])('the phone %s is dialled as %s', (phone, tel, chat) => {
  const links = contactLinks({ phone });
  expect([links.tel, links.wa?.split('/').at(-1) ?? null]).toEqual([tel, chat]);
});

test('a profile edit holds what was changed and nothing else', () => {
  const nearest_pharmacy = { client_id: 'p1', name: 'دجلة' };
  const before = draftOf({ attrs: { cooperative: 'yes', best_time: '17:00', buys_from: ['a'], nearest_pharmacy } });
  expect(editOf(before, { ...before, nearest: { ...nearest_pharmacy }, warehouses: ['a'] })).toEqual({});
  const after = {
    answers: { ...before.answers, best_time: null },
    warehouses: [],
    nearest: { client_id: 'p2', name: 'النور' },
  };
  expect(editOf(before, after)).toEqual({
    best_time: null,
    buys_from: null,
    nearest_pharmacy: 'p2',
    nearestName: 'النور',
  });
});

test('a change is sent only when each ticked field is new, and a pin only with its photo', () => {
  const client = cardToClient({ id: 'c1', name: 'Dijla', phone: '0770' });
  const shot = { uri: 'x', lat: 33, lng: 44, accuracy: 5, mocked: false, takenAt: '' };
  const phone = '07801234567';
  for (const values of [{}, { phone: ' 0770 ' }, { phone: '0780' }, { phone, name: ' ' }, { phone, location: 'move' }])
    expect(changesOf(client, { ...NO_CHANGE, values })).toBeNull();
  expect(changesOf(client, { ...NO_CHANGE, shot, values: { phone, location: undefined } })).toEqual({ phone });
  expect(changesOf(client, { ...NO_CHANGE, shot, values: { location: 'clinic' } })).toEqual({
    location: { lat: 33, lng: 44, new_clinic: true },
  });
});

test('only open actions hold up a visit, and a done task shows for six hours', () => {
  const task = (id: string, kind: ClientTask['kind'], doneAt?: string): ClientTask => ({
    id,
    kind,
    title: '',
    due_date: null,
    status: doneAt ? 'done' : 'open',
    completed_at: doneAt ? `2026-03-05T${doneAt}:00Z` : null,
  });
  const tasks = [task('a', 'action'), task('b', 'visit'), task('c', 'action', '07:00'), task('d', 'action', '05:00')];
  expect(untickedTasks(tasks).map(({ id }) => id)).toEqual(['a']);
  expect(listedTasks(tasks, Date.parse('2026-03-05T12:00:00Z')).map(({ id }) => id)).toEqual(['a', 'b', 'c']);
});

test('hours, warehouses and months', () => {
  const { t } = viewContext(0, 'en');
  const labels = ['00:00', '12:00', '23:00', '24:00', '16:30'].map((value) => bestTimeLabel(value, t));
  expect(labels).toEqual(['12:00 am', '12:00 pm', '11:00 pm', '24:00', '16:30']);
  expect(filterWarehouses(['Babil', 'Al Ilaj', 'Shatt'], 'IL')).toEqual(['Al Ilaj', 'Babil']);
  const groups = ordersByMonth(
    ['2026-03-09', '2026-03-02', '2026-02-01', '2026-03-01', null].map((date) => ({ date })),
  );
  expect(groups.map(({ month, orders }) => `${month}:${orders.length}`)).toEqual([
    '2026-03:2',
    '2026-02:1',
    '2026-03:1',
    ':1',
  ]);
});

test('an order whose value the server withholds is not one of 0 dinars', () => {
  const events = [{ type: 'order', date: '2026-03-05' }, { type: 'order', value: 0 }, null, 'constructor'];
  const { events: rows } = visitsOrdersVM(viewContext(0, 'en'), { events }, false);
  expect(rows.map(({ title }) => title.includes('—'))).toEqual([true, false]);
});
