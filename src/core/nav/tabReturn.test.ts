import { expect, test } from 'vitest';

import { createTabReturn, noteTabLink } from './tabReturn';

function tabs() {
  const { see, forget } = createTabReturn();
  const at = (tab: string, services: number, me = 0) => see({ tab, depths: { today: 0, services, me } });
  at('today', 1);
  return { at, forget };
}

test('back from the page that a link opened returns to its tab, link by link', () => {
  const { at } = tabs();
  noteTabLink({ group: 'services', opensPage: true });
  expect([at('services', 1), at('services', 2), at('services', 3), at('services', 2)]).toEqual([
    null,
    null,
    null,
    null,
  ]);
  noteTabLink({ group: 'me', opensPage: true });
  expect([at('me', 2, 1), at('me', 2, 0), at('services', 2)]).toEqual([null, 'services', null]);
  expect([at('services', 1), at('today', 1)]).toEqual(['today', null]);
});

test('a tab that was chosen in the dock keeps the employee', () => {
  const { at, forget } = tabs();
  expect([at('services', 2), at('services', 1), at('today', 1)]).toEqual([null, null, null]);
  noteTabLink({ group: 'services', opensPage: true });
  at('services', 2);
  forget();
  expect(at('services', 0)).toBeNull();
});

test("pages that are opened from a tab's first page close onto it, also when a link has opened the tab", () => {
  const { at } = tabs();
  noteTabLink({ group: 'services', opensPage: false });
  expect([at('services', 0), at('services', 1), at('services', 0)]).toEqual([null, null, null]);
});

test('a linked page that lay open in its tab already leads back all the same', () => {
  const { at } = tabs();
  noteTabLink({ group: 'services', opensPage: true });
  expect([at('services', 1), at('services', 0)]).toEqual([null, 'today']);
});
