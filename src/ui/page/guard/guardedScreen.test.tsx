import { act, render, renderHook, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';

import { useFieldRedirect } from '@/core/nav/routeGuards';
import type { CardUser } from '@/core/session/cardUser';
import { setEntitlements } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';

import { CrmOnly } from './CrmOnly';
import { withFieldRouteGuard } from './guardedScreen';

afterEach(() =>
  act(() => {
    setEntitlements(null);
    useAuthStore.setState({ user: null });
  }),
);

test('a right that the server grants or takes back opens and closes an area at once', () => {
  useAuthStore.setState({ user: { id: '1045', role: 'graphic_designer' } as CardUser });
  const { result } = renderHook(useFieldRedirect);
  render(<CrmOnly>targets</CrmOnly>);
  const area = () => [result.current, screen.queryByText('targets') !== null];
  expect(area()).toEqual(['/', false]);
  act(() => setEntitlements(['crm']));
  expect(area()).toEqual([null, true]);
  act(() => setEntitlements({ crm: false }));
  expect(area()).toEqual(['/', false]);
});

test('a guarded screen gets its own props', () => {
  const Visits = ({ day }: { day: string }) => <p>{day}</p>;
  const Guarded = withFieldRouteGuard(Visits);
  render(<Guarded day="2026-04-05" />);
  expect(screen.getByText('2026-04-05')).toBeTruthy();
  expect(Guarded.displayName).toBe('withFieldRouteGuard(Visits)');
});
