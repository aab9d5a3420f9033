import { expect, test } from 'vitest';

import type { LibraryState } from '@/core/session/vaultStatus';

import { libraryProgress, type LibraryInputs, NO_INPUTS, readInputs } from './libraryProgress';

const AT = '2026-04-01T08:00:00.000Z';

test.each<[string, Partial<LibraryInputs>, string]>([
  ['nothing is known yet', { tier1: {} }, 'working'],
  ['one is still missing', { tier1: { inbox: AT, news: null } }, 'working'],
  ['all were pulled', { tier1: { inbox: AT, news: AT } }, 'done'],
  ['one is not served', { tier1: { inbox: AT, news: null }, unserved: ['news'] }, 'done'],
  ['none is served', { tier1: { news: null }, unserved: ['news'] }, 'done'],
  ['one failed', { tier1: { inbox: AT, news: null }, failed: ['news'] }, 'done'],
  [
    'all that are served failed',
    { tier1: { inbox: null, news: null }, unserved: ['inbox'], failed: ['news'] },
    'paused',
  ],
])('the history when %s', (_, inputs, expected) => {
  const { history, documents } = libraryProgress({ ...NO_INPUTS, ...inputs, library: 'idle' });
  expect([history, documents]).toEqual([expected, expected]);
});

test('the documents say first what holds them up', () => {
  const states: readonly LibraryState[] = ['waiting_wifi', 'storage_low', 'downloading'];
  const done = { ...NO_INPUTS, hasBootstrap: true, tier1: { inbox: AT } };
  expect(states.map((library) => libraryProgress({ ...done, library }).documents)).toEqual([
    'waiting_wifi',
    'paused',
    'working',
  ]);
});

test('a phone that holds nothing is at work', () => {
  const inputs = readInputs(null);
  expect(inputs).toMatchObject({ hasBootstrap: false, unserved: [], failed: [], tier1: { inbox: null } });
  expect(libraryProgress({ ...inputs, library: 'idle' })).toEqual({
    essentials: 'working',
    history: 'working',
    documents: 'working',
  });
});
