import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { currentQuestion } from '@/core/feature/ask';
import { localFailure } from '@/core/feature/failureOf';
import type { ScreenRead } from '@/core/feature/useScreenRead';
import { viewContext } from '@/core/format/viewContext';
import { biometrics } from '@/platform/biometrics/biometrics.node';

import { parsePayroll, type PayrollPage } from '../data/payrollPage';
import { payrollWrites } from '../data/payrollWrites';
import { useOwnerActions } from './useOwnerActions';

afterEach(() => {
  biometrics.answer = null;
  vi.restoreAllMocks();
});

test('whoever has found the phone open approves no pay', async () => {
  const via = vi.fn(async () => localFailure('conflict'));
  const { approve } = payrollWrites;
  vi.spyOn(payrollWrites, 'approve').mockImplementation((...month) => ({ ...approve(...month), via }));
  const data = parsePayroll({
    month: '2026-03',
    fingerprint: 'x',
    summary: { net: 1 },
    approval: { status: 'waiting' },
  })!;
  const read = { data, put: vi.fn(), reload: vi.fn() } as Partial<ScreenRead<PayrollPage>> as ScreenRead<PayrollPage>;
  const { result } = renderHook(() => useOwnerActions(viewContext(0, 'en'), read));
  async function approveAs(answer: string | null): Promise<number> {
    biometrics.answer = answer;
    await act(async () => {
      const approval = result.current.approveMonth(data);
      currentQuestion()?.answer('approve');
      await approval;
    });
    return via.mock.calls.length;
  }
  expect([await approveAs('user_cancel'), await approveAs(null)]).toEqual([0, 1]);
});
