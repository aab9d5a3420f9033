import { expect, test } from 'vitest';

import { dockPlacement, focusedLeafKey, focusedRouteMeta, type NavRoute, routeTransition } from './focusedRoute';

const nameOf = (...routes: NavRoute[]) => focusedRouteMeta({ routes })?.name.replace('(app)/', '') ?? null;
const stack = (...names: string[]) => ({ routes: names.map((name) => ({ name, key: `${name}-1` })) });

test('the screen in view is found however much of the navigation is there yet', () => {
  expect([focusedRouteMeta(undefined), nameOf()]).toEqual([null, null]);
  expect([nameOf({ name: '(today)' }), nameOf({ name: '(me)' }), nameOf({ name: '(myday)' })]).toEqual([
    '(today)/index',
    '(me)/me',
    '(myday)/myday',
  ]);
  expect(nameOf({ name: '(me)', state: stack('me', 'me/view-as') })).toBe('(me)/me/view-as');
  expect(nameOf({ name: '(me)', state: { ...stack('me', 'me/view-as'), index: 0 } })).toBe('(me)/me');
  expect(nameOf({ name: '(me)', params: { screen: 'me/view-as', params: { id: 7 } } })).toBe('(me)/me/view-as');
  expect(nameOf({ name: '(me)', state: stack('me', 'nowhere') })).toBeNull();
  expect(focusedRouteMeta({ index: 1, ...stack('(today)', '(inbox)') })?.tab).toBe('inbox');
});

test('each visit of a screen has a key of its own', () => {
  const state = { index: 0, routes: [{ name: '(me)', state: stack('me', 'me/view-as') }, { name: '(inbox)' }] };
  expect([focusedLeafKey(state), focusedLeafKey({ ...state, index: 1 })]).toEqual(['me/view-as-1', '(inbox)']);
});

test('the dock goes with a screen that wants the whole height, and on unknown ones', () => {
  expect(dockPlacement(focusedRouteMeta({ routes: [{ name: '(today)' }] }))).toEqual({
    visible: true,
    mode: 'visible',
    tab: 'today',
  });
  expect(dockPlacement(null)).toEqual({ visible: false, mode: 'none', tab: null });
  const changes = [undefined, 'visible', 'task', 'none'].map((before) => [
    routeTransition(before, 'visible'),
    routeTransition(before, 'task'),
  ]);
  expect(changes).toEqual([
    [null, 'hide'],
    [null, 'hide'],
    ['show', null],
    ['show', null],
  ]);
});
