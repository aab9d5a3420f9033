/*
 * Checks how the state of a report follows its route and takes changes made on the screen. The
 * route is a variable that the mocked router reads at every render, so a test moves to another
 * route by setting it and rendering again.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';

import type { RouteParams } from '../../copy/period';
import type { ReportKey } from '../../report-wire/reportKeys';
import type { ReportKind } from './ReportKind';
import { useReportState } from './useReportState';

let route: RouteParams = {};
vi.mock('expo-router', () => {
  // A fresh copy at each call, so the hook cannot pass by comparing parameters by identity.
  const router = { useLocalSearchParams: () => ({ ...route }) };
  // as the test runner sees the package once it was bundled
  return { ...router, default: router };
});
beforeEach(() => void (route = {}));

const kindOf = (key: ReportKey) => ({ key, parse: () => null }) as unknown as ReportKind<never>;
const open = (key: ReportKey, params: RouteParams) => {
  // Has to be set before the first render, because the hook takes its starting state from it.
  route = params;
  return renderHook(() => useReportState(kindOf(key)));
};

test('a report begins with its route, and begins again when that changes', () => {
  // A repeated parameter counts by its first value, and an unknown period gives way to the default
  // of the report.
  const first = { store: ['20', '10'], period: 'never', compare: 'prev' };
  const { result, rerender } = open('sales', first);
  expect(result.current).toMatchObject({ filters: { store: '20' }, period: { rule: 'this_quarter' }, compare: true });
  act(() => {
    result.current.setFilter('store', '');
    result.current.setFilter('rep', 'x');
    result.current.setPeriod({ rule: 'this_year' });
  });
  rerender();
  expect(result.current).toMatchObject({ filters: {}, period: { rule: 'this_year' }, compare: true });
  route = { store: '10' };
  rerender();
  expect(result.current).toMatchObject({ filters: { store: '10' }, period: { rule: 'this_quarter' }, compare: false });
  // The same route as at the start, yet the filter removed there is back: choices do not outlive
  // their route.
  route = first;
  rerender();
  expect(result.current).toMatchObject({ filters: { store: '20' }, period: { rule: 'this_quarter' }, compare: true });
});

test('what a report cannot show changes nothing', () => {
  const { result } = open('targets', { period: 'this_year', compare: 'prev' });
  expect(result.current).toMatchObject({ period: { rule: 'this_year' }, compare: false });
  act(() => {
    result.current.setPeriod({ rule: 'today' });
    result.current.setCompare(true);
  });
  expect(result.current).toMatchObject({ period: { rule: 'this_year' }, compare: false });
  act(() => result.current.setPeriod(null));
  expect(result.current.period).toBeNull();
});
