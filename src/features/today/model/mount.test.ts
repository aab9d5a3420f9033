/*
 * Runs `createTodayMount` on mocked ports to show that repeated layouts and measurements are
 * reported once.
 */
import { expect, test, vi } from 'vitest';

import { createTodayMount } from './mount';

const place = { x: 1, y: 2, width: 3, height: 4 };

test('the launch hears once of the first frame, and once whether it can end on the card', () => {
  const ports = { registerCard: vi.fn(), markFirstFrame: vi.fn(), scheduleIdle: vi.fn() };
  const mount = createTodayMount(ports);
  mount.onScreenLayout(true);
  mount.onScreenLayout(true);
  expect(mount.reported()).toEqual({ firstFrame: true, card: false });
  mount.onCardMeasured(place);
  // The changed `y` proves that the first measurement is the one kept.
  mount.onCardMeasured({ ...place, y: 9 });
  expect([ports.markFirstFrame, ports.scheduleIdle].map((port) => port.mock.calls.length)).toEqual([1, 1]);
  expect(ports.registerCard.mock.calls).toEqual([[place]]);

  // A new mount has its own flags but shares the mocks, hence `lastCall`.
  const later = createTodayMount(ports);
  later.onScreenLayout(false);
  later.onCardMeasured(place);
  expect(ports.registerCard.mock.lastCall).toEqual([null]);
});
