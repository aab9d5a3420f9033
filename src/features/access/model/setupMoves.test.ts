import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { buildCardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { readFirstRunDone } from '@/core/session/setup/firstRun';
import { readProgress, saveSetupStep, setupChoices } from '@/core/session/setup/setupProgress';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv, getVaultKv, storage } from '@/core/storage/storage';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack.node';

import { languagePorts } from '../languagePorts';
import { getStarted, goBack, goNext, navPorts } from './setupMoves';

const router = { canGoBack: vi.fn(() => false), back: vi.fn(), push: vi.fn(), replace: vi.fn() };
const ports = navPorts(router);
const saved = () => readProgress(getVaultKv(), '7');

beforeEach(() =>
  useAuthStore.getState().setSession({
    ...buildCardUser({ employeeId: '7', phone: null, mustChangePw: false, language: 'ar' }),
    accessToken: null,
    refreshToken: null,
    sessionKind: 'card',
  }),
);
afterEach(() => {
  useAuthStore.getState().logout();
  destroyVaultKv();
  deleteVaultKey();
  storage.clearAll();
  vi.clearAllMocks();
});

test('each move saves the step that it leads to', () => {
  saveSetupStep('biometrics', { biometrics: 'on' });
  expect(goNext('biometrics', ports)).toBe('library');
  expect(saved()).toMatchObject({ step: 'library', choices: { biometrics: 'on' } });
  expect([goNext('tour', ports), router.push.mock.calls]).toEqual([null, [['/setup/library']]]);

  expect([goBack('library', ports), saved()?.step]).toEqual(['replace', 'biometrics']);
  router.canGoBack.mockReturnValueOnce(true);
  expect([goBack('biometrics', ports), saved()?.step]).toEqual(['back', 'notifications']);
  expect([router.replace.mock.calls, router.back.mock.calls.length]).toEqual([[['/setup/biometrics']], 1]);
});

test('back from the first step leaves the app', () => {
  const { exits } = hardwareBack;
  expect([goBack('language', ports), hardwareBack.exits - exits, saved()]).toEqual(['background', 1, null]);
});

test('a language that restarts the app leads on to the next step', () => {
  useAuthStore.getState().setLanguagePick('en');
  expect(languagePorts().beforeApply).toBeUndefined();
  languagePorts({ setupNext: 'notifications', choices: { language: 'en' } }).beforeApply?.();
  expect([saved()?.step, setupChoices(), useAuthStore.getState().languagePick]).toEqual([
    'notifications',
    { language: 'en' },
    null,
  ]);
});

test('the end is remembered for the employee', () => {
  saveSetupStep('tour');
  getStarted(ports);
  const { firstRunVersion, setupCompletedThisSignIn } = useAuthStore.getState();
  expect([firstRunVersion, readFirstRunDone('7'), setupCompletedThisSignIn, saved()]).toEqual([2, 2, true, null]);
  expect(router.replace.mock.calls).toEqual([['/']]);

  useAuthStore.getState().logout();
  saveSetupStep('tour');
  expect(saved()).toBeNull();
});
