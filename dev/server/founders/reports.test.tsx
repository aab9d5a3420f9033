import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { useFlagFine } from '@/features/founders/reports/flagged/fine';
import { flagged } from '@/features/founders/reports/flagged/flaggedReport';
import { useReport } from '@/features/founders/reports/frame/useReport';
import { hr } from '@/features/founders/reports/hr/hrReport';
import { useDeleteSaved, useSavedReports } from '@/features/founders/reports/saved/savedReport';

import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';

let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(1090);
  await fetchBootstrap();
});
afterEach(async () => {
  cleanup();
  await act(() => app.stop());
  queryClient.clear();
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

test('a report adds up', async () => {
  const { result } = renderHook(() => useReport(hr, { filters: {}, period: null }));
  await waitFor(() => expect(result.current.data).toBeDefined());
  const { today, teams, period } = result.current.data!;
  expect((today?.working ?? 0) + (today?.on_leave ?? 0)).toBe(today?.staff);
  expect([teams.length, period?.rule]).toEqual([3, 'today']);
});

test('a saved report leaves the list at once, comes back when deleting fails, and stays out after a success', async () => {
  const { result } = renderHook(() => ({ list: useSavedReports(), removal: useDeleteSaved() }));
  await waitFor(() => expect(result.current.list.data).toHaveLength(1));
  const [saved] = result.current.list.data!;
  app.controls.fail({ path: '/founders/saved/*', status: 500, times: 2 });
  let removing: Promise<void> | undefined;
  act(() => void (removing = result.current.removal.run(saved!.id)));
  expect([...result.current.removal.gone]).toEqual([saved!.id]);
  await act(() => removing!);
  expect(result.current.removal).toMatchObject({ gone: new Set(), notice: expect.any(String), about: saved!.id });
  app.controls.fail({ path: '/founders/saved', method: 'GET', status: 500, times: 2 });
  await act(() => result.current.removal.run(saved!.id));
  // the list still names it, since it could not be read again
  expect(result.current.removal).toMatchObject({ gone: new Set([saved!.id]), notice: null });
  expect(result.current.list.data).toHaveLength(1);
});

test('a visit that is fined leaves at once; a fault brings it back, and the other founder does not', async () => {
  const asked = { filters: { rule_code: 'SHORT_VISIT' }, period: { rule: 'last_7_days' } } as const;
  const { result } = renderHook(() => {
    const { data } = useReport(flagged, asked);
    return { ids: data?.visits.map((visit) => visit.flag_id), fine: useFlagFine(data) };
  });
  await waitFor(() => expect(result.current.ids?.length).toBeGreaterThan(0));
  const id = result.current.ids![0]!;
  const path = `/founders/flags/${id}/fine`;

  app.controls.fail({ path, status: 500, times: 2 });
  let fining: Promise<void> | undefined;
  act(() => void (fining = result.current.fine.run(id)));
  expect([...result.current.fine.gone]).toEqual([id]);
  await act(() => fining!);
  expect([result.current.fine.gone.size, result.current.ids]).toEqual([0, expect.arrayContaining([id])]);
  // so that nobody fines what was changed meanwhile
  expect(app.controls.requests({ path })).toMatchObject([1, 2].map(() => ({ body: { version: expect.any(Number) } })));

  await testPhone(app, 1091).ask('POST', path, {});
  act(() => void (fining = result.current.fine.run(id)));
  await act(() => fining!);
  // there is nothing to try again
  expect([result.current.ids?.includes(id), result.current.fine.notice]).toEqual([false, null]);
});
