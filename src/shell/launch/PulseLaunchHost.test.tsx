import { act, fireEvent, render, screen } from '@testing-library/react';
import { useSyncExternalStore } from 'react';
import { SafeAreaFrameContext, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';

import { createLaunchMachine, type LaunchMachine } from '@/core/launch/launchMachine';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { PulseLaunchHost } from './PulseLaunchHost';

function Launch({ machine }: { machine: LaunchMachine }) {
  const state = useSyncExternalStore(machine.subscribe, machine.state);
  return (
    <SafeAreaFrameContext value={{ x: 0, y: 0, width: 390, height: 844 }}>
      <SafeAreaInsetsContext value={{ top: 24, bottom: 0, left: 0, right: 0 }}>
        <PulseLaunchHost machine={machine} state={state} />
      </SafeAreaInsetsContext>
    </SafeAreaFrameContext>
  );
}

test('the animation is there only while it plays, and a tap ends it', () => {
  const clock = createFakeClock();
  const onLaunchDone = vi.fn();
  const machine = createLaunchMachine({
    now: clock.now,
    setTimer: clock.after,
    reduceMotion: () => false,
    hideSplash: () => undefined,
    onLaunchDone,
  });
  const { container } = render(<Launch machine={machine} />);
  act(() => machine.coldStart('gate'));
  expect(container.innerHTML).toBe('');

  act(machine.routedIntoApp);
  const blurs = [...container.querySelectorAll('filter')].map(({ id }) => id);
  expect(blurs).toEqual([0, 1, 2, 3, 4].map((i) => `riseBlur${i}`));
  expect(screen.queryByRole('button')).toBeNull();

  fireEvent.click(container.querySelector('[tabindex]') as Element);
  expect(container.innerHTML).toBe('');
  expect(onLaunchDone).toHaveBeenCalledOnce();
});
