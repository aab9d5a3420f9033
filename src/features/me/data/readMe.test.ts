import { expect, test } from 'vitest';

import { fakeMePorts } from '../testing/fakeMePorts';
import type { MePorts } from './mePorts';
import { DEFAULT_PREFS } from './notificationPrefs';
import { readMe } from './readMe';

const fail = () => {
  throw new Error('locked');
};
const read = (given: Partial<MePorts> & { readonly body?: unknown }) => readMe(fakeMePorts(given).ports);

test('nothing of the employee is read behind a gate', () => {
  expect(read({ gate: () => 'vault_locked', owner: fail })).toEqual({ gated: true });
});

test('what the phone knows better wins over the bootstrap, and that over the defaults', () => {
  const body = { notification_prefs: { categories: { hr: false } } };
  const categories = (given: Parameters<typeof read>[0]) => {
    const me = read(given);
    return me.gated ? null : me.prefs.categories;
  };
  expect(categories({ body, localPrefs: () => ({ categories: { payroll: false } }) })).toMatchObject({
    hr: true,
    payroll: false,
  });
  expect(categories({ body })).toMatchObject({ hr: false, payroll: true });
  expect(categories({})).toEqual(DEFAULT_PREFS.categories);
});

test('a part that cannot be read leaves the others', () => {
  expect(read({ listOutbox: fail, library: fail, localPrefs: fail, body: 'odd' })).toMatchObject({
    outbox: [],
    library: null,
    prefs: DEFAULT_PREFS,
    boot: { supported_mutations: [], employee: { name: null } },
  });
  expect(read({ owner: () => null })).toMatchObject({ gated: false, boot: null, library: null });
});
