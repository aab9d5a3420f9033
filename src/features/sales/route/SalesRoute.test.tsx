/*
 * Renders the route guard and the wrapper for older sessions under several session kinds, gates
 * and capabilities. The real session store and a spied router stand around them, so each row
 * checks both the text on the screen and the place that the user is sent to.
 */
import { render } from '@testing-library/react';
import { router } from 'expo-router';
import { afterEach, expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { useAuthStore } from '@/core/session/sessionStore';

import { SalesEnvContext } from '../session/salesEnv';
import { createSalesSource } from '../source';
import { SalesRoute } from './SalesRoute';
import { withLegacySalesOnly } from './withLegacySalesOnly';

/**
 * The session store outlives a single test, so its first kind is kept here and put back after each
 * row.
 */
const { sessionKind } = useAuthStore.getState();
afterEach(() => {
  vi.restoreAllMocks();
  useAuthStore.setState({ sessionKind });
});

const Older = () => 'older';
const OnlyOlder = withLegacySalesOnly(Older);

test.each([
  ['card', 'open', 'sales.reports', 'page', null],
  ['card', 'open', 'sales.vendaro', '', '/'],
  // behind the lock nobody is known, and nobody is sent away
  ['card', 'app_lock', 'sales.reports', '', null],
  ['legacy', 'app_lock', '', 'older', null],
] as const)('%s session, %s, served "%s": "%s"', (kind, gate, listed, shown, leftFor) => {
  // With nothing to dismiss, leaving goes through router.replace, which the next line watches.
  vi.spyOn(router, 'canDismiss').mockReturnValue(false);
  const leave = vi.spyOn(router, 'replace').mockReturnValue();
  useAuthStore.setState({ sessionKind: kind });
  const body = { employee: { is_owner: true }, served_capabilities: [listed] };
  const env = { source: createSalesSource(fakeReadPorts({ body, gate: () => gate })) };
  const { container } = render(
    <SalesEnvContext value={env}>
      <SalesRoute cap={['sales.export', 'sales.reports']} legacy={Older}>
        page
      </SalesRoute>
    </SalesEnvContext>,
  );
  // The spy has to be read before the next render: in a card session OnlyOlder leaves for home
  // too, and would add its own call.
  expect([container.textContent, leave.mock.lastCall?.[0] ?? null]).toEqual([shown, leftFor]);
  expect(render(<OnlyOlder />).container.textContent).toBe(kind === 'legacy' ? 'older' : '');
});
