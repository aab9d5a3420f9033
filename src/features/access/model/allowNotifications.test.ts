import { expect, test, vi } from 'vitest';

import { allowNotifications, type AllowPorts } from './allowNotifications';

const CATEGORIES = { payroll: true };
const fail = async () => {
  throw new Error('broken');
};

const phone = (changes: Partial<AllowPorts> = {}) => ({
  enqueue: vi.fn<AllowPorts['enqueue']>(),
  direct: fail,
  readPending: () => null,
  writePending: () => undefined,
  requestPermission: vi.fn(async () => true),
  pushToken: async () => 'token',
  registerDevice: vi.fn<AllowPorts['registerDevice']>(fail),
  ...changes,
});

test.each<[string, Partial<AllowPorts>, boolean, string | null]>([
  ['allowed', {}, true, 'token'],
  ['allowed without a push service', { pushToken: fail }, true, null],
  ['refused', { requestPermission: async () => false }, false, null],
  ['not asked at all', { requestPermission: fail }, false, null],
])('%s, the phone is registered', async (_, changes, granted, token) => {
  const ports = phone(changes);
  expect(await allowNotifications(CATEGORIES, ports)).toEqual({ granted });
  expect(ports.enqueue).toHaveBeenCalledWith({ categories: CATEGORIES });
  await vi.waitFor(() => expect(ports.registerDevice).toHaveBeenCalledWith(token));
});

test('nobody waits for the network, and nobody is asked before the choice is kept', async () => {
  const slow = phone({ pushToken: () => new Promise(() => undefined) });
  expect(await allowNotifications(CATEGORIES, slow)).toEqual({ granted: true });

  const full = phone({
    enqueue() {
      throw new Error('disk_full');
    },
  });
  await expect(allowNotifications(CATEGORIES, full)).rejects.toThrow('disk_full');
  expect(full.requestPermission).not.toHaveBeenCalled();
});
