import { expect, test } from 'vitest';

import { createOriginTab, hrefInTab } from './originTab';
import { matchRoute, normalizeUrl, patternMatches, resolveUrl } from './resolveUrl';
import { routeEntry } from './routeEntry';

const copy = { alias: true };
const MANIFEST = [
  routeEntry('(app)/(today)/index'),
  routeEntry('(app)/(today)/approvals/[type]/[id]'),
  routeEntry('(app)/(services)/approvals/[type]/[id]', copy),
  routeEntry('(app)/(services)/po/task/[id]'),
  routeEntry('(app)/(services)/po/task/new'),
  routeEntry('(app)/(services)/po/[second]/[equal]'),
  routeEntry('(app)/(services)/po/[...rest]'),
  routeEntry('(app)/(inbox)/inbox'),
  routeEntry('(app)/(me)/me'),
];
const nameOf = (url: string) => resolveUrl(url, MANIFEST)?.name.replace('(app)/', '') ?? null;

test.each([
  [' tarvo://approvals/leave/7?from=push#top ', '/approvals/leave/7'],
  ['https://tarvo.iq/inbox', '/tarvo.iq/inbox'],
  ['//Inbox///7/', '/Inbox/7'],
  ['', '/'],
])('the path of %j is %s', (url, path) => {
  expect(normalizeUrl(url)).toBe(path);
});

test.each([
  ['/', '/', '/a'],
  ['/a/[id]', '/a/7', '/a'],
  ['/a/[...rest]', '/a/b/c', '/a'],
  ['/a/[...rest]/z', '/a/b', '/b/b'],
])('%s takes %s and not %s', (pattern, path, other) => {
  expect([patternMatches(pattern, path), patternMatches(pattern, other)]).toEqual([true, false]);
});

test('the most exact screen wins, and of equal ones the first', () => {
  const found = ['/po/task/new', '/po/task/42', '/po/a/b', '/po/a/b/c', '/po', '/PO/a'].map(nameOf);
  expect(found).toEqual([
    '(services)/po/task/new',
    '(services)/po/task/[id]',
    '(services)/po/[second]/[equal]',
    '(services)/po/[...rest]',
    null,
    null,
  ]);
  expect(matchRoute('/approvals/leave/7', MANIFEST)?.tab).toBe('today');
});

test('a link may name the tab in which a screen opens', () => {
  const found = ['/inbox/?a=1', '/(inbox)/inbox', '/(me)/inbox', '/(nobody)/inbox'].map(nameOf);
  expect(found).toEqual(['(inbox)/inbox', '(inbox)/inbox', null, '(inbox)/inbox']);
  expect(nameOf('/(app)/(services)/approvals/leave/7')).toBe('(services)/approvals/[type]/[id]');
});

test('a shared screen opens in the tab where the user is', () => {
  const { originHref, originTab, setOriginTab } = createOriginTab(MANIFEST);
  expect(originHref('/approvals/leave/7')).toBe('/(today)/approvals/leave/7');
  setOriginTab('(services)');
  const others = ['/(today)/approvals/leave/7', 'approvals/leave/7', '/inbox', '/nowhere'];
  expect(['/approvals/leave/7?a=/(x)#b', ...others].map(originHref)).toEqual([
    '/(services)/approvals/leave/7?a=/(x)#b',
    ...others,
  ]);
  setOriginTab('(myday)');
  expect([originTab(), originHref('/approvals/leave/7')]).toEqual(['(myday)', '/approvals/leave/7']);
  setOriginTab('elsewhere');
  expect(originTab()).toBe('(today)');
  expect(hrefInTab('/approvals/leave/7', '(elsewhere)', MANIFEST)).toBe('/approvals/leave/7');
});
