import { beforeEach, expect, test, vi } from 'vitest';

import { APP_LANGUAGE_KEY } from '@/core/lang/appLanguage';
import type { Language } from '@/core/lang/i18n';
import type { Collection } from '@/core/storage/collections';
import { memoryKv } from '@/core/storage/memoryKv';
import { createVaultItems } from '@/core/storage/vaultItems';
import { createDirection } from '@/platform/direction/direction.node';

import { createNotifPrefs, PENDING_PREFS_KEY } from '../preferences/notifPrefs';
import { noteSentPrefs } from '../preferences/unknownPrefs';
import { createMemoryQueue } from '../testing/memoryQueue';
import { createApplyBootstrap } from './applyBootstrap';

const kv = memoryKv();
let phone: ReturnType<typeof createMemoryQueue>;
let items: ReturnType<typeof createVaultItems>;
const prefs = createNotifPrefs(kv);
let direction = createDirection();
const now = { viewing: false, pick: null as Language | null };
const told = { setEntitlements: vi.fn(), setMustChangePassword: vi.fn(), adoptLegacyOwnerRows: vi.fn() };
let apply: ReturnType<typeof createApplyBootstrap>;
beforeEach(() => {
  kv.clearAll();
  vi.resetAllMocks();
  Object.assign(now, { viewing: false, pick: null });
  phone = createMemoryQueue();
  direction = createDirection();
  items = createVaultItems(phone.vault);
  apply = createApplyBootstrap({
    ...phone,
    ...items,
    ...prefs,
    ...told,
    kv,
    direction,
    now: phone.clock.now,
    isViewingAs: () => now.viewing,
    languagePick: () => now.pick,
  });
});

const language = () => kv.getString(APP_LANGUAGE_KEY);
const change = (payload: object) => phone.enqueueMutation({ type: 'prefs.update', payload });
const SERVER = {
  employee: { employee_id: '7', preferred_language: 'ar', legacy_ids: ['old'] },
  notification_prefs: { categories: { news: true, events: true }, quiet_hours: { from: '22:00' }, sound: 'soft' },
};

test('what the employee has changed and the server does not know yet wins over its word', () => {
  apply('7', SERVER);
  expect([language(), prefs.readLocalNotifPrefs()]).toEqual(['ar', SERVER.notification_prefs]);
  direction.restart();
  expect(direction.isRTL()).toBe(true); // the layout goes with the language

  now.pick = 'en';
  apply('7', SERVER);
  expect(language()).toBe('en');
  now.pick = null;
  change({ language: 'en', categories: { news: false } });
  change({ categories: { hr: false }, quiet_hours: null });
  phone.updateOutboxStatus(change({ language: 'ar', training_streak: true }).id, 'failed');
  kv.set(PENDING_PREFS_KEY, JSON.stringify({ categories: { news: true }, training_streak: false }));
  apply('7', SERVER);
  expect([language(), prefs.readLocalNotifPrefs()]).toEqual([
    'en',
    { categories: { news: true, events: true, hr: false }, quiet_hours: null, training_streak: false, sound: 'soft' },
  ]);
});

test('a change that arrived while the bootstrap was on its way is not undone by it', async () => {
  const [first, last] = [change({ language: 'en' }), change({ language: 'ar', categories: { news: false } })];
  phone.updateOutboxStatus(first.id, 'done');
  phone.updateOutboxStatus(last.id, 'done');
  const late = { ...SERVER, employee: { preferred_language: 'en' } };
  apply('7', late);
  expect([language(), prefs.readLocalNotifPrefs()]).toMatchObject(['ar', { categories: { news: false } }]);

  await phone.clock.advance(60_000); // now it is the later word, from another phone
  apply('7', late);
  expect([language(), prefs.readLocalNotifPrefs()]).toEqual(['en', SERVER.notification_prefs]);
});

test('nor is one that went out past the outbox, right after the sign-in', async () => {
  noteSentPrefs({ employee: '9', at: phone.clock.now(), prefs: { language: 'en' } });
  apply('8', SERVER);
  expect(language()).toBe('ar');
  apply('9', SERVER);
  expect(language()).toBe('en');
  await phone.clock.advance(60_000);
  apply('9', SERVER);
  expect(language()).toBe('ar');
});

test('a change shows at once, and one that is not about notifications changes nothing', () => {
  prefs.saveLocalNotifPrefs({ language: 'en' });
  expect(prefs.readLocalNotifPrefs()).toBeNull();
  prefs.saveLocalNotifPrefs({ categories: { news: false } });
  prefs.saveLocalNotifPrefs({ quiet_hours: null, categories: { hr: true } });
  expect(prefs.readLocalNotifPrefs()).toEqual({ categories: { news: false, hr: true }, quiet_hours: null });
});

test('rights, the password that is due and older ids are taken over; what is missing stays as it was', () => {
  apply('7', { ...SERVER, entitlements: { crm: true }, session: { must_change_pw: true } });
  apply('7', {
    entitlements: null,
    session: 5,
    notification_prefs: [],
    employee: { employee_id: '8', legacy_ids: ['x'] },
  });
  expect(told.setEntitlements.mock.calls).toEqual([[{ crm: true }]]);
  expect(told.setMustChangePassword.mock.calls).toEqual([[true]]);
  expect(told.adoptLegacyOwnerRows.mock.calls).toEqual([['7', ['old']]]);
  expect([language(), prefs.readLocalNotifPrefs()]).toEqual(['ar', SERVER.notification_prefs]);
});

test("an owner who looks at somebody else's app keeps the own settings", () => {
  now.viewing = true;
  apply('7', { ...SERVER, entitlements: ['crm'], session: { must_change_pw: true } });
  expect([kv.getAllKeys(), told.setMustChangePassword.mock.calls]).toEqual([[], []]);
  expect(told.setEntitlements).toHaveBeenCalledWith(['crm']);
});

test('a collection that was pulled under another epoch starts again, whatever else fails', () => {
  told.adoptLegacyOwnerRows.mockImplementation(() => {
    throw new Error('disk full');
  });
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const pull = (collection: Collection, epoch: number) =>
    items.applySyncPage(collection, '7', { items: [{ id: 'a' }], next_cursor: 'c', epoch });
  pull('news', 1);
  pull('inbox', 2);
  apply('7', { ...SERVER, sync_epochs: { news: 2, inbox: 2, events: 5 } });
  const state = (collection: Collection) => [
    items.listVaultItems(collection, '7').length,
    items.getCollectionState(collection, '7').epoch,
  ];
  expect([state('news'), state('inbox'), state('events')]).toEqual([
    [0, 2],
    [1, 2],
    [0, null],
  ]);
  expect(warn).toHaveBeenCalledOnce();
  warn.mockRestore();
});
