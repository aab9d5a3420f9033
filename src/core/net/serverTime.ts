import { clock } from '@/platform/clock/clock';

/** How far the servers' clock is ahead of the phone's, which anybody can set. */
let aheadMs = 0;

export function noteServerTime(headers: Headers): void {
  const at = Date.parse(headers.get('x-server-time') ?? headers.get('date') ?? '');
  if (at > 0) aheadMs = at - clock.now();
}

/** Epoch milliseconds, to be compared with the times of the servers' records. */
export const serverNow = (): number => clock.now() + aheadMs;
