import { expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';

import { parseMeBootstrap } from '../data/meBootstrap';
import { keyContext } from '../testing/keyContext';
import { type DetailsFacts, detailsVM, parseDetails } from './detailsVM';
import { languageVM } from './languageVM';

const ctx = keyContext({ missing: 'common.month_13' });
const boot = parseMeBootstrap({
  employee: { name: { ar: 'سارة', en: 'Sara' } },
  served_collections: ['my_details'],
  supported_mutations: ['hr_request.create'],
});
const view = (details: object | null, given: Partial<DetailsFacts> = {}) =>
  detailsVM(ctx, {
    boot,
    fallbackName: null,
    fetch: 'ready',
    details: details && parseDetails(details),
    online: true,
    ...given,
  });
const rows = (details: object) =>
  Object.fromEntries(
    view(details).rows.map(({ key, value, sub }) => [key, stripIsolates([value, sub].filter(Boolean).join(' | '))]),
  );
const NAME = { full_name: 'سارة' };

test.each<[object, object]>([
  [{}, {}],
  [
    { email: null, whatsapp: ' ' },
    { email: 'me.not_on_file', whatsapp: 'me.not_on_file' },
  ],
  [{ emergency_name: null, emergency_phone: '0780' }, { emergency: '0780' }],
  [{ emergency_name: '', emergency_phone: '0780' }, { emergency: '0780' }],
  [{ emergency_name: 'أم حسن', emergency_phone: '0780' }, { emergency: 'أم حسن | 0780' }],
  [{ emergency_name: null }, { emergency: 'me.not_on_file' }],
  [{ started_on: '2021-03-07' }, { started_on: 'me.day_month_year 7 common.month_3 2021' }],
  [{ started_on: '2021-13-07' }, { started_on: 'me.not_on_file' }],
])('of %j the card shows what HR keeps', (details, shown) => {
  expect(rows(details)).toEqual({ ...NAME, ...shown });
});

test('without the card there is the name, and an error only where the card was expected', () => {
  expect(view(null, { fetch: 'loading' })).toMatchObject({ pending: true, error: null, rows: [{ key: 'full_name' }] });
  expect(view(null, { fetch: 'error' }).error?.action).toBe('today.try_again');
  expect(view({ email: 'a@b' }, { fetch: 'error', online: false })).toMatchObject({
    error: null,
    offlineNote: 'me.offline_showing_saved',
  });
  expect(view({ email: 'a@b' }, { fetch: 'not_served' })).toMatchObject({ error: null, rows: [{ key: 'full_name' }] });
  expect(view(null, { boot: null, fallbackName: 'Sara', fetch: 'error' })).toMatchObject({
    error: null,
    correct: null,
  });
  expect(view(null, { boot: null }).state).toBe('loading');
});

test('a language is asked for by its own name', () => {
  const facts = { hrLang: 'en', appLang: 'ar', asking: 'en', failed: false } as const;
  const { rows: languages, confirm } = languageVM(ctx, facts);
  expect(languages).toMatchObject([
    { lang: 'ar', title: 'العربية', meta: null, selected: true },
    { lang: 'en', meta: 'me.from_your_hr_card', selected: false },
  ]);
  expect(confirm?.title).toBe('me.switch_language_q me.english');
  expect(languageVM(keyContext({ missing: 'me.english' }), facts).rows).toHaveLength(1);
  expect(languageVM(ctx, { ...facts, asking: null }).confirm).toBeNull();
});
