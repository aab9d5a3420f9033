import { expect, test } from 'vitest';

import { crmRouteRedirect, fieldRouteRedirect, hubShowsFieldRows } from './routeGuards';

test.each([
  ['rep', null, true],
  ['team_leader', null, true],
  ['owner', null, true],
  ['product_manager', '/', true],
  ['graphic_designer', '/', false],
  ['staff', '/', false],
] as const)('%s goes to %s from a field screen, and sees rows for field work: %s', (role, redirect, shows) => {
  expect([fieldRouteRedirect(role), hubShowsFieldRows(role)]).toEqual([redirect, shows]);
});

test('who is not known yet is not sent away, and an unknown role code is office work', () => {
  expect([fieldRouteRedirect(null), hubShowsFieldRows(null), hubShowsFieldRows('  ')]).toEqual([null, true, true]);
  expect(hubShowsFieldRows('warehouse_manager')).toBe(false);
});

test('only a real yes opens the CRM', () => {
  expect([true, false, null, 'true', undefined].map(crmRouteRedirect)).toEqual([null, '/', '/', '/', '/']);
});
