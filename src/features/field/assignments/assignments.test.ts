import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { createAssignmentsPort, waitingPath } from './data/assignmentsPort';
import { parseTeam, parseWaitingPage, teamWithout, withoutIds } from './data/waiting';
import { cmRepVMs, hitVM, lastVisitText } from './model/rows';

beforeAll(() => lendTexts());
const ctx = () => viewContext(Date.parse('2026-03-06T09:00:00Z'), 'en');
const plain = (text: string | null) => text?.replaceAll(/[\u2066-\u2069]/g, '');

test('ids go in slices of 500, one after another, and a failure stops them', async () => {
  const sent: number[] = [];
  let failsAt = Infinity;
  const port = createAssignmentsPort(async (_, options) => {
    const { ids } = (options?.body ?? {}) as { ids: number[] };
    if (sent.length === failsAt) throw new Error('refused');
    sent.push(ids.length);
    return { body: { changed: ids.length } };
  });
  const ids = Array.from({ length: 1234 }, (_, at) => at + 1);
  expect([await port.decideIds('approve', ids), await port.decideIds('approve', [])]).toEqual([1234, 0]);
  failsAt = 4;
  await expect(port.decideIds('approve', ids)).rejects.toThrow('refused');
  expect(sent).toEqual([500, 500, 234, 500]);
});

test('an unreadable list is an error, an unreadable move is not', async () => {
  const port = createAssignmentsPort(async () => ({ body: 'x' }));
  await expect(port.team()).rejects.toThrow('assignments_body');
  const none = { clients: 0, added: 0, alreadyHad: 0, removedFromOld: 0 };
  expect(await port.move({ from: 'a', to: 'b', mode: 'main', keepSource: true })).toEqual(none);
  expect(waitingPath('E 7')).toBe('/field/assignments/waiting?employee_id=E%207&limit=50&offset=0');
});

test('rows without an id are left out, and what is decided leaves the counts', () => {
  const page = parseWaitingPage({ employee_id: 'e', total: 3.9, items: [0, -1, 2.5, 1, 2, 3].map((id) => ({ id })) });
  expect(page && withoutIds(page, [2, 9])).toMatchObject({ total: 2, items: [{ id: 1 }, { id: 3 }] });
  const team = parseTeam({ reps: [{ employee_id: 'e', waiting: 2 }, { employee_id: 'f', waiting: '7' }, {}] });
  expect(team && teamWithout(team, 'e', 5).reps.map(({ waiting }) => waiting)).toEqual([0, 0]);
});

test('those who have left come first, and distances turn to kilometres', () => {
  const rep = (name: string, left = false) => ({ employee_id: name, name, team: null, left, main: 1, total: 2 });
  const names = cmRepVMs(ctx(), [rep('Omar'), rep('Ali'), rep('Zaid', true)], (id) => id).map(({ name }) =>
    plain(name),
  );
  expect(names).toEqual(['Zaid', 'Ali', 'Omar']);
  const hit = { client_id: 'c', name: 'A', kind: null, speciality: null, class: null, district_ar: null, area: null };
  const distance = (metres: number) => plain(hitVM(ctx(), { ...hit, holders: [], distance_m: metres }).distance);
  expect([999.6, 1000].map(distance)).toEqual(['1,000 m away', '1.0 km away']);
  expect(['2026-03-05T10:00:00Z', '2027-01-01T00:00:00Z', 'x'].map((at) => plain(lastVisitText(ctx(), at)))).toEqual([
    'Visited today',
    'Visited today',
    'Never visited',
  ]);
});
