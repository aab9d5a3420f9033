/*
 * Checks when the page frame draws its children, when it sends the viewer home and when it does
 * neither. `show` renders the page with a few overridden parts and gives back two facts: whether
 * the children were drawn, and how often `router.replace` has been called so far. The cases share
 * one spy within the test, so their order matters.
 */
import { render } from '@testing-library/react';
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';

import { FieldPage } from './FieldPage';
import { NOTHING_SERVED } from './fieldServed';
import { viewerOf } from './fieldViewer';
import type { Base } from './useBase';

afterEach(() => void vi.restoreAllMocks());

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, bottom: 0, left: 0, right: 0 } };
const OPEN = {
  gated: false,
  owner: 'e',
  boot: null,
  served: NOTHING_SERVED,
  viewer: viewerOf(null),
  receivedAt: null,
} as const;

/**
 * `own` is spread last, so a case names just what differs from an open page that is served
 * `daily`.
 */
function show(own: Partial<Base>, reads?: ComponentProps<typeof FieldPage>['reads']) {
  // Spying again on a spied method gives the same spy, so the count runs on from one call of
  // `show` to the next.
  const replace = vi.spyOn(router, 'replace').mockReturnValue(undefined);
  const nav = { inert: true, open: vi.fn(), replace: vi.fn(), back: vi.fn() };
  const served = { ...NOTHING_SERVED, daily: true };
  const base: Base = {
    fc: OPEN,
    ctx: viewContext(0, 'en'),
    nav,
    boot: null,
    served,
    viewer: OPEN.viewer,
    level: null,
    ...own,
  };
  const { container } = render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <FieldPage base={base} needs="daily" reads={reads} title="Day">
        figures
      </FieldPage>
    </SafeAreaProvider>,
  );
  return [container.textContent?.includes('figures'), replace.mock.calls.length];
}

// The counts add up: 0 when drawn, 1 after the missing `daily`, 2 after the forbidden read. The
// gated page leaves it at 2, as it draws nothing and sends nobody away, although nothing is served
// there either.
test('a report is drawn for those who are served it, and others are sent home', () => {
  expect(show({})).toEqual([true, 0]);
  expect(show({ served: { ...NOTHING_SERVED, visits: true } })).toEqual([false, 1]);
  expect(show({}, [{ status: 'ready' }, { status: 'forbidden' }])).toEqual([false, 2]);
  expect(show({ fc: { gated: true }, served: NOTHING_SERVED })).toEqual([false, 2]);
});
