import { act, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test } from 'vitest';

import type { AppGate } from '@/core/feature/gate';
import { lendTexts, textsOf } from '@/core/lang/testing/lendTexts';
import { storage } from '@/core/storage/storage';

import { type MeEnv, MeEnvContext } from '../data/meEnv';
import { fakeMePorts } from '../testing/fakeMePorts';
import { GuideScreen } from './GuideScreen';
import { GUIDE_WATCHED_KEY } from './watchedVideos';

// without a title there is no video; other tests go by the names of the other texts
const guideTexts = Object.fromEntries(Object.entries(textsOf('ar')).filter(([key]) => key.startsWith('me.guide_')));
beforeAll(() => lendTexts({ ar: guideTexts, en: guideTexts }));

afterEach(() => storage.remove(GUIDE_WATCHED_KEY));

function open({ gate = 'open', body }: { gate?: AppGate; body?: object }) {
  const { ports, storeBootstrap } = fakeMePorts({ body, gate: () => gate });
  const env: MeEnv = { ports, now: () => 0, online: true, inert: true, board: {} };
  render(
    <SafeAreaInsetsContext value={{ top: 24, bottom: 0, left: 0, right: 0 }}>
      <MeEnvContext value={env}>
        <GuideScreen />
      </MeEnvContext>
    </SafeAreaInsetsContext>,
  );
  return { store: (next: object) => act(() => storeBootstrap(next, '2026-04-05T06:00:00Z')) };
}
const progress = () => screen.queryByRole('progressbar')?.getAttribute('aria-label') ?? null;

test('the list follows what the server says of the employee', () => {
  storage.set(GUIDE_WATCHED_KEY, '[1, 27]');
  const { store } = open({});
  expect(progress()).toBe('2 / 7');
  store({ employee: { role_code: 'medical_rep' }, served_capabilities: ['design.requests'] });
  expect(progress()).toBe('2 / 20');
});

test('behind a gate there is nothing of it', () => {
  open({ gate: 'app_lock', body: { employee: { role_code: 'medical_rep' } } });
  expect(document.body.textContent).toBe('');
});
