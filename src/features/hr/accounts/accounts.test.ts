import { expect, test } from 'vitest';

import { accountOf, type RepAccount } from './data/account';
import { repsPath, searchCondition } from './data/accounts';
import { BLANK, changesOf, formOf, renewed, requestOf } from './model/accountForm';
import { aboutOf, initialOf } from './model/accountRow';
import { credentialsLink } from './model/credentialsMessage';
import { createRefusal } from './model/refusals';
import { summarizePermissions } from './model/summarizePermissions';

const account = (fields: object = {}) => accountOf({ id: 'a', username: 'sara', ...fields }) as RepAccount;

test('a search adds no condition of its own', () => {
  expect(searchCondition(String.raw`a,b)".50%\_`)).toBe(
    String.raw`(full_name.ilike."*a,b)\".50\\%\\\\\\_*",username.ilike."*a,b)\".50\\%\\\\\\_*")`,
  );
  const query = new URLSearchParams(repsPath({ search: '  ', managerId: 'unassigned', brandId: 'all' }).split('?')[1]);
  expect([query.get('or'), query.get('manager_id'), query.get('brand_scope')]).toEqual([null, 'is.null', null]);
});

test('an emptied field is cleared, and one that was never filled is left out', () => {
  const changes = changesOf('a', { ...formOf(account({ full_name: 'Sara', phone: '1' })), phone: ' ' });
  expect(changes).toMatchObject({ full_name: 'Sara', phone: null, is_active: true });
  expect(changesOf('a', { ...BLANK, full_name: ' ' })).toBeNull();
  const wanted = requestOf({ ...BLANK, username: ' Sara.H ', full_name: ' Sara ', role: 'rep' });
  expect(JSON.parse(JSON.stringify(wanted))).toEqual({
    username: 'sara.h',
    full_name: 'Sara',
    role_code: 'rep',
    language: 'ar',
  });
  expect(requestOf({ ...BLANK, username: 'sara h', full_name: 'Sara', role: 'rep' })).toBeNull();
});

test('an account that was read again changes only what nobody has typed', () => {
  const before = account({ full_name: 'Sara', phone: '1', email: 'a@b.c' });
  const typed = { ...formOf(before), full_name: 'Sara Ali' };
  const now = account({ full_name: 'Sara Omar', phone: '2', email: 'a@b.c' });
  expect(renewed(typed, before, now)).toEqual({ ...formOf(now), full_name: 'Sara Ali' });
});

test('a row tells what the role may do, and copes with one that has none', () => {
  const role = { id: 'r', permissions: ['sales.view', 'hr.view', 'sales.edit'] };
  const manager = { full_name: 'Omar Nasser' };
  expect(aboutOf(account({ role, manager, brand_scope: ['b'] }))).toEqual({
    access: '3 permissions · 2 modules',
    brands: '1 brand',
    manager: 'Omar',
  });
  expect(aboutOf(account())).toEqual({ access: null, brands: null, manager: null });
  expect(summarizePermissions(['a.b', '*'])).toEqual({ wildcard: true, modules: ['Full access'], count: -1 });
  expect([initialOf(account()), initialOf({ full_name: ' ', username: '' })]).toEqual(['S', '?']);
});

test('the message goes to the typed number, and never holds a password', () => {
  const link = credentialsLink('reset', { full_name: 'Sara Hassan', username: 'sara' }, '0770 123 4567');
  expect(link).toMatch(
    /\/9647701234567\?text=Hi%20Sara%20Hassan%2C%0A%0AYour%20Tarvo%20password%20has%20been%20reset\./,
  );
  expect(credentialsLink('created', account(), 'none')).toMatch(/\/\?text=Hi/);
  const refusals = ['username_taken', 'constructor'].map((code) => createRefusal({ code }));
  expect(refusals).toEqual(['That username is already taken.', null]);
});
