/*
 * Renders SocialGate with a faked capability answer and a read status, then checks both what is
 * drawn and where the router was sent. A separate case loads a path straight through the source
 * and looks into the read cache afterwards.
 */
import { render } from '@testing-library/react';
import { router } from 'expo-router';
import { afterEach, expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';

import { BRANDS_READ } from '../data/apiPaths';
import { SocialEnvContext } from '../data/socialEnv';
import { createSocialSource } from '../data/socialSource';
import { SocialGate } from './SocialGate';

afterEach(() => void vi.restoreAllMocks());

const sourceFor = (capability: string) =>
  createSocialSource(fakeReadPorts({ body: { served_capabilities: [capability] } }));

// Columns: the capability served, the read's status, the text drawn, the path left for. The last
// two rows each fail one condition of the gate.
test.each([
  ['social.studio', 'ready', 'desk', null],
  ['news.post', 'ready', '', '/'],
  ['social.studio', 'forbidden', '', '/'],
] as const)('served "%s", with a read that is %s: "%s"', (capability, status, shown, leftFor) => {
  vi.spyOn(router, 'canDismiss').mockReturnValue(false);
  const leave = vi.spyOn(router, 'replace').mockReturnValue();
  const { container } = render(
    <SocialEnvContext value={{ source: sourceFor(capability) }}>
      <SocialGate read={{ status }}>desk</SocialGate>
    </SocialEnvContext>,
  );
  // With no call to `replace`, `lastCall` is undefined and becomes null, which the first row
  // expects.
  expect([container.textContent, leave.mock.lastCall?.[0] ?? null]).toEqual([shown, leftFor]);
});

test('no answer of the desk is kept on the phone', async () => {
  const ports = fakeReadPorts({ body: { served_capabilities: ['social.studio'] } });
  // The load must succeed first, or an empty cache would prove nothing.
  expect((await createSocialSource(ports).load(BRANDS_READ)).kind).toBe('fresh');
  expect(ports.readCached('1003', BRANDS_READ)?.body ?? null).toBeNull();
});
