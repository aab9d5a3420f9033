import { expect, test } from 'vitest';

import { createPushLinks, isCrmPushKind, linkToRef, manifestResolves, type PushOptions } from './links';
import { oneShot } from './oneShot';
import { parsePushData } from './pushData';
import { createTapRouter } from './tapRouter';

const options: PushOptions = {
  crmActive: true,
  isFounder: false,
  sessionKind: 'card',
  serves: () => false,
  resolves: (path) => path !== '/not-built',
};

test('a notification leads where its area says, and else to the inbox', () => {
  const { addPushLinks, pushRoute } = createPushLinks();
  addPushLinks({ 'news.*': linkToRef('news', '/news'), 'news.old': () => '/not-built?a=1' });
  addPushLinks({ 'campaign:*': () => '/campaign', 'visit.done': () => '/visit' });
  const route = (kind: string, more: object = {}, who: Partial<PushOptions> = {}) =>
    pushRoute({ kind, ...more }, { ...options, ...who });
  expect(route('news.published', { entity_ref: 'news:a/b' })).toBe('/news/a%2Fb');
  expect(route('news.published', { entity_ref: 'campaign:1' })).toBe('/campaign');
  expect([route('news.published'), route('news.old'), route('unknown')]).toEqual(['/inbox', '/inbox', '/inbox']);
  expect([route('visit.done'), route('visit.done', {}, { crmActive: false })]).toEqual(['/visit', null]);
  const silent = [route('session.revoked'), route('visit.done', { silent: 'true' }), pushRoute('x', options)];
  expect(silent).toEqual([null, null, null]);
});

test('field work is told by whole words', () => {
  const kinds = [
    'shift',
    'Visit.close_reminder',
    'crm-x',
    'anomaly:1',
    'shifts',
    'visitor.new',
    'field.client_reminder',
  ];
  expect(kinds.filter(isCrmPushKind)).toEqual(kinds.slice(0, 4));
});

test('what the push service hands over is read leniently', () => {
  expect(parsePushData({ kind: 'a', id: 7, month: '', brand_id: 'b', other: 1 })).toEqual({
    kind: 'a',
    id: '7',
    brand_id: 'b',
    silent: false,
  });
  expect([parsePushData(null), parsePushData({ kind: 7 })]).toEqual([null, null]);
});

test('a tap opens its screen once, after the launch', () => {
  const launchDone = oneShot();
  const opened: string[] = [];
  const route = (data: unknown) => (typeof data === 'string' ? data : null);
  const { tap } = createTapRouter({ launchDone, route, navigate: (path) => opened.push(path) });
  for (const id of ['1', '1', '', '']) tap(id, `/${id}`);
  tap('2', {});
  expect(opened).toEqual([]);
  launchDone.fire();
  tap('1', '/again');
  tap('3', '/3');
  expect(opened).toEqual(['/1', '/', '/', '/3']);
});

test('a guarded screen opens from outside only where that is allowed', () => {
  const resolve = (path: string) => (path === '/a' ? { guarded: true } : null);
  expect([manifestResolves('/a', false, resolve), manifestResolves('/a', true, resolve)]).toEqual([false, true]);
  expect(manifestResolves('/b', true, resolve)).toBe(false);
});
