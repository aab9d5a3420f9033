import { beforeEach, expect, test, vi } from 'vitest';

import { collectionForMutation, itemDate } from './collections';
import { createMemoryVault } from './memoryVault';
import { createVaultFiles } from './vaultFiles';
import { createVaultItems } from './vaultItems';

let phone: ReturnType<typeof createMemoryVault>;
let items: ReturnType<typeof createVaultItems>;
beforeEach(() => {
  phone = createMemoryVault();
  items = createVaultItems(phone.vault);
});

const day = (n: number) => new Date(Date.UTC(2026, 0, n)).toISOString();
const idsOf = (owner = '7') => items.listVaultItems('inbox', owner).map(({ id }) => id);

test('a collection is the same list until something in it changes, and then only that is read again', () => {
  items.upsertVaultItems(
    'inbox',
    [1, 2, 3].map((n) => ({ id: `i${n}`, version: n, updated_at: day(n), data: { n } })),
    '7',
  );
  items.upsertVaultItems('inbox', [{ id: 'undated' }], '7');
  items.upsertVaultItems('news', [{ id: 'n' }], '7');
  const first = items.listVaultItems('inbox', '7');
  expect(first.map(({ id }) => id)).toEqual(['i3', 'i2', 'i1', 'undated']);
  expect(first[3]).toEqual({ id: 'undated', version: 0, updated_at: null, data: null });
  items.upsertVaultItems('news', [{ id: 'n2' }], '7');
  items.applySyncPage('inbox', '7', { items: [], next_cursor: 'c' });
  expect(items.listVaultItems('inbox', '7')).toBe(first);

  const all = vi.spyOn(phone.db, 'all');
  items.upsertVaultItems('inbox', [{ id: 'i1', updated_at: day(9) }], '7');
  items.deleteVaultItem('inbox', 'i2');
  expect(idsOf()).toEqual(['i1', 'i3', 'undated']);
  expect(all.mock.calls.map(([, params]) => params)).toEqual([['7', 'inbox', '["i1","i2"]']]);
  expect(items.listVaultItems('inbox', '7')[1]).toBe(first[0]);
});

test('a list never shows another owner, or a change that was undone', () => {
  items.upsertVaultItems('inbox', [{ id: 'mine' }], '7');
  items.upsertVaultItems('inbox', [{ id: 'theirs' }], '8');
  expect([idsOf(), idsOf('8'), idsOf()]).toEqual([['mine'], ['theirs'], ['mine']]);
  expect(() =>
    phone.db.transaction(() => {
      items.upsertVaultItems('inbox', [{ id: 'undone' }], '7');
      expect(idsOf()).toEqual(['mine', 'undone']);
      throw new Error('no');
    }),
  ).toThrow('no');
  expect(idsOf()).toEqual(['mine']);
});

test('a page changes items, cursor and epoch together or not at all', () => {
  const told = vi.fn();
  items.onItemsPulled(told);
  items.applySyncPage('inbox', '7', { items: [] });
  expect(told).not.toHaveBeenCalled();
  items.applySyncPage('inbox', '7', { items: [{ id: 'a' }, { id: 'b' }], next_cursor: 'c1', epoch: 3 });
  expect(told).toHaveBeenCalledOnce();
  expect(items.getCollectionState('inbox', '7')).toEqual({
    cursor: 'c1',
    epoch: 3,
    lastPulledAt: new Date(phone.clock.now()).toISOString(),
  });
  const broken = { items: [{ id: 'c' }, { id: null as never }], tombstones: [{ id: 'a' }] };
  expect(() => items.applySyncPage('inbox', '7', broken)).toThrow();
  expect([idsOf(), items.getCollectionState('inbox', '7').cursor]).toEqual([['a', 'b'], 'c1']);

  items.applySyncPage('inbox', '7', { tombstones: [{ id: 'a' }, { id: 'unknown' }] });
  expect([idsOf(), items.getCollectionState('inbox', '7')]).toMatchObject([['b'], { cursor: null, epoch: null }]);
  items.resetCollection('inbox', '7', 4);
  expect([idsOf(), items.getCollectionState('inbox', '7')]).toEqual([
    [],
    { cursor: null, epoch: 4, lastPulledAt: null },
  ]);
});

test('with a payslip go its stored body and its file', () => {
  const files = createVaultFiles(phone.vault, phone.files);
  const add = (sourceRef: string, purpose = 'library') => {
    const { id } = files.createFileRow({ owner: '7', purpose, state: 'complete', sourceKind: 'payslips', sourceRef });
    files.appendChunk(id, 0, new Uint8Array(3));
    phone.db.run("INSERT OR IGNORE INTO vault_payslips (id, owner_id, body) VALUES (?, '7', '{}')", [sourceRef]);
  };
  for (const id of ['gone', 'old', 'kept']) add(id);
  items.applySyncPage('payslips', '7', {
    items: [
      { id: 'old', updated_at: day(1), data: { period: '2020-01' } },
      { id: 'kept', updated_at: '2020-01-01', data: { period: '2026-03' } },
      { id: 'undated' },
    ],
    tombstones: [{ id: 'gone' }],
  });
  expect([items.pruneCollection('payslips', '7'), items.pruneCollection('directory', '7')]).toEqual([1, 0]);
  expect(items.listVaultItems('payslips', '7').map(({ id }) => id)).toEqual(['kept', 'undated']);
  expect(phone.db.all('SELECT source_ref AS id FROM vault_files')).toEqual([{ id: 'kept' }]);
  expect(phone.db.all('SELECT id FROM vault_payslips')).toEqual([{ id: 'kept' }]);
  expect(phone.db.first('SELECT count(*) AS n FROM vault_file_chunks')).toEqual({ n: 1 });
});

test('a change is remembered for the database that it was made in', () => {
  let state = {};
  items = createVaultItems({ ...phone.vault, databaseState: () => state });
  items.markCollectionMutated('inbox');
  expect(items.collectionMutatedAt('inbox')).toBe(phone.vault.now());
  state = {}; // another employee has the phone now
  expect(items.collectionMutatedAt('inbox')).toBeNull();
});

test('without a writable vault or an owner nothing is kept, and nothing fails', () => {
  phone.db.run("INSERT INTO vault_items (collection, id, owner_id, data) VALUES ('inbox', 'cut', '7', '{\"n\"')");
  expect([idsOf(), items.getVaultItemData('inbox', 'cut', '7')]).toEqual([['cut'], null]);
  expect(items.upsertVaultItems('inbox', [{ id: 'a' }], '')).toBe(0);
  phone.state.isOpen = false;
  expect(items.upsertVaultItems('inbox', [{ id: 'a' }], '7')).toBe(0);
  items.applySyncPage('inbox', '7', { items: [{ id: 'a' }] });
  items.resetCollection('inbox', '7');
  expect([items.listVaultItems('inbox', null), idsOf()]).toEqual([[], ['cut']]);
});

test.each([
  ['leave.create', 'requests'],
  ['reimbursement.create', 'requests'],
  ['reimbursement.cancel', null],
  ['outside_invoice.cancel', 'requests'],
  ['approval.decide', 'approvals'],
  ['news.mark_read', null],
  ['news.create', 'news'],
  ['visit_flag.review', 'visit_flags'],
  ['prefs.update', null],
])('the answer to %s belongs to %s', (type, collection) => expect(collectionForMutation(type)).toBe(collection));

test.each([
  ['requests', { submitted_at: day(2), created_at: day(3) }, day(4), day(2)],
  ['requests', { created_at: day(3) }, day(4), day(4)],
  ['payslips', { period: '2026-01' }, day(4), day(1)],
  ['payslips', { period: 'January' }, day(4), day(4)],
  ['inbox', { created_at: day(3) }, null, day(3)],
  ['inbox', null, 'never', null],
] as const)('the date of %s %j', (collection, data, updatedAt, date) =>
  expect(itemDate(collection, data, updatedAt)).toBe(date && Date.parse(date)),
);
