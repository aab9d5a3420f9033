import { clock } from '@/platform/clock/clock';

/** How far the servers' clock is ahead of the phone's, which anybody can set. */
let aheadMs = 0;
let heardAt: number | null = null;

export function noteServerTime(headers: Headers): void {
  const at = Date.parse(headers.get('x-server-time') ?? headers.get('date') ?? '');
  if (!(at > 0)) return;
  aheadMs = at - clock.now();
  heardAt = at;
}

/** Epoch milliseconds, to be compared with the times of the servers' records. */
export const serverNow = (): number => clock.now() + aheadMs;

/** What the servers' clock said in their last answer, whatever became of the phone's since. Null before the first. */
export const lastServerTime = (): number | null => heardAt;
