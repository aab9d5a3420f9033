/*
 * Runs `useWithdraw` against an in-memory queue and looks at what ends up in it. Each test opens
 * the sheet through `ask`, presses its buttons, and may then leave the screen.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';

import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';

import type { RequestDetailVM } from '../model/requestViews';
import { useWithdraw } from './useWithdraw';

const sheet = { title: '', body: '', confirm: '', cancel: '' };
const LEAVE = {
  id: '7',
  type: 'leave',
  withdraw: { label: '', hint: null, sheet, expectedVersion: 3 },
} as unknown as RequestDetailVM;

/**
 * With `isStored` false, `enqueue` throws, as a phone that cannot store the row would. The sheet
 * is already open when this returns.
 */
function ask(isStored = true) {
  const phone = createMemoryQueue();
  const outbox = {
    enqueue: isStored ? phone.enqueueMutation : () => expect.unreachable('vault_unavailable'),
    resubmit: phone.resubmit,
    discard: phone.discard,
    // Wrapped in a function, so that each call lists the queue as it is at that moment.
    outbox: () => phone.listOutbox(),
    statusOf: () => null,
    drainSoon: () => undefined,
  };
  const { result, unmount } = renderHook(() => useWithdraw(outbox, false));
  act(() => result.current.ask(LEAVE));
  const press = (name: 'confirm' | 'close' | 'closed') => act(() => result.current[name]());
  return { press, unmount, result, sent: () => phone.listOutbox().map(({ payload }) => payload) };
}

const CANCEL = { type: 'leave.cancel', expected_version: 3, body: { leave_id: '7' } };

test.each([
  ['when the sheet is gone', 'closed'],
  ['when the screen is left before that', 'unmount'],
] as const)('a confirmed withdrawal is sent once, %s', (_, end) => {
  const { press, unmount, sent } = ask();
  press('confirm');
  // Confirming alone queues nothing yet; it waits for the sheet to go.
  expect(sent()).toEqual([]);
  if (end === 'closed') press('closed');
  // After "closed" this settles a second time, which must not send a second row.
  unmount();
  expect(sent()).toEqual([CANCEL]);
});

test('a withdrawal that the phone cannot store is not passed off as done', () => {
  const { press, result } = ask(false);
  press('confirm');
  press('closed');
  expect(result.current.failed).toBe(true);
});

test('a request that the employee keeps stays as it is', () => {
  const { press, unmount, sent } = ask();
  press('close');
  press('closed');
  // Leaving settles too, but without a confirmation there is nothing to send.
  unmount();
  expect(sent()).toEqual([]);
});
