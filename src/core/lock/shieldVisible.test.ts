import { expect, test } from 'vitest';

import { type ShieldInputs, shieldVisible } from './shieldVisible';

const IN_USE: ShieldInputs = {
  signedIn: true,
  appState: 'active',
  appLocked: false,
  routedIntoApp: true,
  onLockModal: false,
  onAuthScreen: false,
};

test.each<[string, Partial<ShieldInputs>, boolean]>([
  ['in use', {}, false],
  ['in the list of open apps', { appState: 'inactive' }, true],
  ['in the background', { appState: 'background' }, true],
  ['in the background, signed out', { appState: 'background', signedIn: false }, false],
  ['in the background, on the unlock screen', { appState: 'background', appLocked: true, onLockModal: true }, true],
  ['locked, before the unlock screen is there', { appLocked: true }, true],
  ['locked, on the unlock screen', { appLocked: true, onLockModal: true }, false],
  ['locked, signing in as somebody else', { appLocked: true, onAuthScreen: true }, false],
  ['locked from the start', { appLocked: true, routedIntoApp: false }, false],
])('an app %s', (_name, part, expected) => {
  expect(shieldVisible({ ...IN_USE, ...part })).toBe(expected);
});
