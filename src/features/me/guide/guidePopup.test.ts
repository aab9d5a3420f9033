import { expect, test, vi } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createNetwork } from '@/platform/network/network.node';

import { armGuidePopup, GUIDE_POPUP_DELAY_MS } from './guidePopup';

function setup() {
  const clock = createFakeClock();
  const network = createNetwork();
  const open = vi.fn();
  const kv = memoryKv();
  return { clock, network, open, arm: () => armGuidePopup({ clock, network, kv, open }) };
}

test('the video opens by itself once, and not before its time', async () => {
  const { clock, open, arm } = setup();
  arm();
  await clock.advance(GUIDE_POPUP_DELAY_MS - 1);
  expect(open).not.toHaveBeenCalled();
  await clock.advance(1);
  expect(open.mock.calls).toEqual([['/guide/27']]);
  arm();
  await clock.advance(GUIDE_POPUP_DELAY_MS);
  expect(open).toHaveBeenCalledTimes(1);
});

test('called off, offline or failing it stays due', async () => {
  const { clock, network, open, arm } = setup();
  const wait = () => clock.advance(GUIDE_POPUP_DELAY_MS);
  arm()();
  await wait();

  let answer = () => {};
  const { refresh } = network;
  network.refresh = () => new Promise((resolve) => (answer = () => resolve(refresh())));
  const callOff = arm();
  await wait();
  callOff(); // while the phone looks for its network
  answer();
  await clock.advance(0);
  network.refresh = refresh;

  network.change({ connected: false, type: 'none' });
  arm();
  await wait();
  expect(open).not.toHaveBeenCalled();

  network.change({ connected: false, type: 'unknown' }); // the phone does not know
  open.mockImplementationOnce(() => {
    throw new Error('no router');
  });
  arm();
  await wait();
  arm();
  await wait();
  expect(open).toHaveBeenCalledTimes(2);
});
