import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { currentQuestion } from '@/core/feature/ask';
import { localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';
import { fakeScreen } from '@/core/feature/testing/fakeScreen';
import { useWrite } from '@/core/feature/useWrite';
import { translate } from '@/core/lang/i18n';
import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { useSyncStore } from '@/core/sync/syncStore';

import { PulseSheet } from './PulseSheet';

let answer: (outcome: WriteOutcome) => void;
let page: ReturnType<typeof fakeScreen>;
const onClose = vi.fn();

function Form() {
  const { busy, notice, send } = useWrite({ refusal: ({ code }) => (code === 'amount' ? 'Check the amount' : null) });
  const via = () => new Promise<WriteOutcome>((resolve) => (answer = resolve));
  const write = { method: 'POST', path: '/claims', body: {}, repeat: 'harmless', via } as const;
  return (
    <PulseSheet visible accessibilityLabel="Cash" onClose={onClose}>
      <Text onPress={() => void send(write)}>{busy ? 'sending' : 'send'}</Text>
      <Text>{notice}</Text>
    </PulseSheet>
  );
}
function open() {
  page = fakeScreen();
  return render(<Form />, { wrapper: page.Screen });
}
const close = () => fireEvent.keyDown(screen.getByRole('dialog'), { key: 'Escape' });
const end = (outcome: WriteOutcome) => act(async () => answer(outcome));
const REFUSED = { ...localFailure('invalid', 'amount'), status: 422 };

beforeEach(() => void onClose.mockClear());
afterEach(() => {
  act(() => currentQuestion()?.answer(null));
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('a sheet and its page stay while it sends, and then say why it was refused', async () => {
  open();
  fireEvent.click(screen.getByText('send'));
  close();
  expect([onClose.mock.calls.length, page.mayGo(), page.mayGo('REPLACE')]).toEqual([0, false, true]);
  expect(getComputedStyle(screen.getByText('sending').parentElement as Element).pointerEvents).toBe('none');
  await end(REFUSED);
  expect(screen.getByText('Check the amount')).toBeTruthy();
  close();
  expect([onClose.mock.calls.length, page.mayGo(), currentQuestion()]).toEqual([1, true, null]);
});

test('that the phone is offline is said for as long as it is', async () => {
  vi.spyOn(realReadPorts, 'isOnline').mockReturnValue(true); // it finds out while it sends
  useSyncStore.setState({ isOnline: false });
  open();
  fireEvent.click(screen.getByText('send'));
  await end(localFailure('offline'));
  expect(screen.queryByText(translate('sync.write_offline'))).toBeTruthy();
  act(() => useSyncStore.setState({ isOnline: true }));
  expect(screen.queryByText(translate('sync.write_offline'))).toBeNull();
});

test.each<[string, WriteOutcome, string | undefined]>([
  ['a refusal', REFUSED, 'Check the amount'],
  ['a lost answer', localFailure('offline', 'network', true), translate('sync.left_unsure_body')],
  ['a success', { kind: 'ok', body: null }, undefined],
])('whoever has gone elsewhere hears of %s', async (_what, outcome, told) => {
  vi.useFakeTimers();
  const { unmount } = open();
  fireEvent.click(screen.getByText('send'));
  unmount();
  await end(outcome);
  await act(() => vi.advanceTimersByTimeAsync(2000)); // it asks once more by itself
  await end(outcome);
  expect(currentQuestion()?.body ?? undefined).toBe(told);
});

test('a form that was locked away while it sent says itself what came of it, and nothing else does', async () => {
  open();
  fireEvent.click(screen.getByText('send'));
  act(() => useLockStore.setState({ appLocked: true }));
  act(page.turnAway);
  await end(REFUSED);
  act(() => useLockStore.setState(INITIAL_LOCK));
  await act(async () => page.comeBack());
  expect([screen.queryByText('Check the amount') !== null, currentQuestion()]).toEqual([true, null]);
});
