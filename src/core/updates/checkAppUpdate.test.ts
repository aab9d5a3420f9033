import { expect, test, vi } from 'vitest';

import type { ReloadOutcome } from '@/core/lang/safeReload';
import { createUpdates } from '@/platform/updates/memoryUpdates';

import { createCheckAppUpdate } from './checkAppUpdate';
import { NOT_BLOCKED, type UpdateDecision } from './updateRules';

function setup({
  decision = NOT_BLOCKED,
  outcome = 'reloaded',
}: {
  decision?: UpdateDecision;
  outcome?: ReloadOutcome;
}) {
  const updates = createUpdates();
  const openLink = vi.fn(async () => false);
  const restart = vi.fn(async () => outcome);
  const overTheAir = { enabled: () => updates.enabled, check: () => updates.check(), fetch: () => updates.fetch() };
  const checkAppUpdate = createCheckAppUpdate({ check: async () => decision, openLink, overTheAir, restart });
  return { updates, openLink, restart, checkAppUpdate };
}

test('a build that is too old is sent to its page, whatever waits over the air', async () => {
  const { updates, openLink, restart, checkAppUpdate } = setup({
    decision: { blocked: true, url: 'https://download.example/', label: null },
  });
  updates.publish();
  expect(await checkAppUpdate()).toBe('store');
  expect(openLink).toHaveBeenCalledWith('https://download.example/');
  expect(restart).not.toHaveBeenCalled();
});

test('a newer bundle starts at once, and a restart that does not come is told', async () => {
  const { updates, restart, checkAppUpdate } = setup({ outcome: 'ignored' });
  const onNotRestarted = vi.fn();
  expect(await checkAppUpdate(onNotRestarted)).toBe('latest');
  updates.publish();
  expect(await checkAppUpdate(onNotRestarted)).toBe('restarting');
  expect(restart).toHaveBeenCalledWith('me-update-button');
  await vi.waitFor(() => expect(onNotRestarted).toHaveBeenCalledTimes(1));
});

test('without the service there is nothing newer, and its failure is one', async () => {
  const { updates, checkAppUpdate } = setup({});
  updates.check = () => Promise.reject(new Error('no network'));
  expect(await checkAppUpdate()).toBe('failed');
  updates.enabled = false;
  expect(await checkAppUpdate()).toBe('latest');
});
