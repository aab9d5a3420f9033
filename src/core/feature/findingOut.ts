import { clock } from '@/platform/clock/clock';

import type { createSender, OnlineWrite, SendEnd } from './onlineWrite';
import { employeeTurn } from './perOwner';

const PAUSE_MS = 1500;
/** Whoever has waited longer than that hears at once that nobody knows. */
const PATIENCE_MS = 6000;

/** Mostly it is one answer that is lost: the form finds out by itself, once, before it asks for another press. */
export function findingOut(send: ReturnType<typeof createSender>): typeof send {
  async function findOut<Body extends object>(write: OnlineWrite<Body>): Promise<SendEnd> {
    const [turn, began] = [employeeTurn(), clock.now()];
    const end = await send(write);
    if (end.kind !== 'unsure' || end.isUntold || clock.now() - began > PATIENCE_MS) return end;
    await new Promise<void>((resolve) => void clock.after(PAUSE_MS, resolve));
    if (turn !== employeeTurn()) return end;
    const found = await send(write, true);
    if (write.repeat !== 'harmless') return found;
    // a decision that has counted is refused the second time
    return found.kind === 'done' ? { ...found, isRepeat: true } : end;
  }
  return async ({ after, ...write }) => {
    const turn = employeeTurn();
    const end = await findOut(write);
    // not before: a list that is read again takes a decided row away, and with it the one who asks
    if (end.kind !== 'offline' && turn === employeeTurn()) after?.(end);
    return end;
  };
}
