import { type Json, perState } from '../area';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';

interface Device {
  readonly device_id: string;
  readonly employee: string;
  readonly runtime_version: string;
  readonly push_token: string | null;
}

export const devicesOf = perState(() => new Map<string, Device>());
/** Receipts that a verdict handed out, each with the phone's proof once it came. */
export const receiptsOf = perState(() => new Map<string, Json | null>());

export const deviceRoutes = [
  signedIn('POST', '/devices/register', ({ state, body, caller: { person } }) => {
    const { device_id, platform, runtime_version, push_token } = body;
    const sound =
      typeof device_id === 'string' &&
      platform === 'android' &&
      typeof runtime_version === 'string' &&
      (push_token === null || typeof push_token === 'string');
    if (!sound) return refuse(400, 'bad_request');
    devicesOf(state).set(device_id, { device_id, employee: person.id, runtime_version, push_token });
    return { body: {} };
  }),
  open('POST', '/devices/wiped', ({ state, body }) => {
    const receipt = String(body['wipe_receipt']);
    if (!receiptsOf(state).has(receipt)) return refuse(400, 'bad_request', {}, 'unknown receipt');
    receiptsOf(state).set(receipt, body);
    return { body: {} };
  }),
];
