import { expect, test } from 'vitest';

import { decideRoute, type GateInputs, requiredGate, type RouteDecision } from './gateRoute';

const inside: GateInputs = {
  signedIn: true,
  sessionKind: 'card',
  mustChangePw: false,
  graceLocked: false,
  appLocked: false,
  firstRunVersion: 2,
};
const out = { signedIn: false };
const older = { sessionKind: 'legacy' } as const;
const password = { mustChangePw: true };
const offline = { graceLocked: true };
const locked = { appLocked: true };
const setup = { firstRunVersion: 1, setupStep: 'biometrics' } as const;

test('the gates come one after the other', () => {
  const due: Partial<GateInputs>[] = [out, older, password, offline, locked, setup];
  const gates = due.map((_, first) => requiredGate(Object.assign({}, inside, ...due.slice(first)) as GateInputs));
  expect(gates).toEqual([
    '/(auth)/login',
    '/(auth)/login?mode=migrate',
    '/(auth)/change-password',
    '/(auth)/offline-too-long',
    '/(auth)/unlock',
    '/setup/biometrics',
  ]);
  // neither a new password nor more time offline can be had before the employee has signed in again
  expect(requiredGate({ ...inside, ...password, ...offline, ...locked, passwordDue: true })).toBe('/(auth)/unlock');
  expect(requiredGate(inside)).toBeNull();
  expect(requiredGate({ ...inside, firstRunVersion: 0, setupStep: null })).toBe('/setup/language');
  expect(requiredGate({ ...inside, requiredFirstRunVersion: 3 })).toBe('/setup/language');
});

test.each<[string, Partial<GateInputs>, string, RouteDecision]>([
  ['nothing is due', {}, '/(app)/news', null],
  ['nothing is due', {}, '/lock', 'dismiss-lock'],
  ['nothing is due', {}, '/(auth)/login', '/'],
  ['nothing is due', {}, '/setup/tour', '/'],
  ['a colleague signs in', {}, '/(auth)/login?switch', null],
  ['a colleague signs in', locked, '/(auth)/login?switch', null],
  ['a colleague signs in', setup, '/(auth)/login?switch', null],
  ['a colleague signs in', out, '/(auth)/login?switch', null],
  ['not while the phone is offline for too long', offline, '/(auth)/login?switch', '/(auth)/offline-too-long'],
  ['signed out', out, '/(app)', '/(auth)/login'],
  ['signed out', out, '/(auth)/login', null],
  ['signed out', out, '/(auth)/login?migrate', '/(auth)/login'],
  ['an older session', older, '/(auth)/login', '/(auth)/login?mode=migrate'],
  ['an older session', older, '/(auth)/login?switch', '/(auth)/login?mode=migrate'],
  ['an older session', older, '/(auth)/login?migrate', null],
  ['an older session', older, '/(auth)/change-password?migrate', null],
  ['an older session', older, '/(auth)/change-password', '/(auth)/login?mode=migrate'],
  ['a password is due', password, '/(auth)/change-password', null],
  ['a password is due', password, '/(auth)/change-password?migrate', null],
  ['locked', locked, '/lock', null],
  ['locked', locked, '/(auth)/unlock', null],
  ['locked', locked, '/(app)/(today)', '/(auth)/unlock'],
  ['another gate than the unlock screen', out, '/lock', '/(auth)/login'],
  ['set-up is due', setup, '/setup/library', null],
  ['set-up is due', setup, '/(app)', '/setup/biometrics'],
  ['the router has no screen yet', out, '', '/(auth)/login'],
])('%s: %o at %s', (_, due, at, decision) => {
  const [path = '', mode = null] = at.split('?');
  expect(decideRoute({ ...inside, ...due, segments: path.split('/').slice(1), mode })).toBe(decision);
});
