import { fireEvent, render, screen } from '@testing-library/react';
import { createRef, type ComponentProps } from 'react';
import { ScrollView, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';

import { hardwareBack } from '@/platform/hardware-back/hardwareBack';
import type { MemoryHardwareBack } from '@/platform/hardware-back/memoryHardwareBack';
import { useFinish } from '@/ui/theme/finish';

import { TaskFrame } from './TaskFrame';

function Finish() {
  const { flat, choice } = useFinish();
  return <Text>{`${flat ? 'flat' : 'raised'} ${choice}`}</Text>;
}

const frame = (props: Partial<ComponentProps<typeof TaskFrame>>, bottom = 0) => (
  <SafeAreaInsetsContext value={{ top: 24, bottom, left: 0, right: 0 }}>
    <TaskFrame title="Leave" {...props}>
      <Finish />
    </TaskFrame>
  </SafeAreaInsetsContext>
);

test('the body is flat in the given choice, and the title leads back', () => {
  const onBack = vi.fn();
  render(frame({ choice: 'claim', onBack, backLabel: 'Back' }));
  expect(screen.getByText('flat claim')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  expect(onBack).toHaveBeenCalledOnce();
  expect(screen.getByRole('heading', { name: 'Leave' })).toBeTruthy();
});

test("the arrow and the phone's own button go to the step before, and leave only from the first", () => {
  const [onBack, onStepBack] = [vi.fn(), vi.fn()];
  const phone = hardwareBack as MemoryHardwareBack;
  const { rerender } = render(frame({ onBack, onStepBack, backLabel: 'Back' }));
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  phone.press();
  expect([onStepBack.mock.calls.length, onBack.mock.calls.length, phone.exits]).toEqual([2, 0, 0]);
  rerender(frame({ onBack, onStepBack: null, backLabel: 'Back' }));
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  phone.press();
  expect([onStepBack.mock.calls.length, onBack.mock.calls.length, phone.exits]).toEqual([2, 1, 1]);
});

test.each([
  [0, '0px'],
  [34, '22px'],
])('over a screen edge of %i the bar keeps %s free', (inset, space) => {
  render(frame({ bar: <Text>send</Text> }, inset));
  expect(getComputedStyle(screen.getByText('send').parentElement as Element).paddingBottom).toBe(space);
});

test('another page starts at the top, once', () => {
  const scrollRef = createRef<ScrollView>();
  const { rerender } = render(frame({ scrollRef, page: 1 }));
  const scrollTo = vi.spyOn(scrollRef.current as ScrollView, 'scrollTo');
  rerender(frame({ scrollRef, page: 1, title: 'Claim' }));
  expect(scrollTo).not.toHaveBeenCalled();
  rerender(frame({ scrollRef, page: 2 }));
  rerender(frame({ scrollRef, page: 2, title: 'Claim' }));
  expect(scrollTo.mock.calls).toEqual([[{ y: 0, animated: false }]]);
});
