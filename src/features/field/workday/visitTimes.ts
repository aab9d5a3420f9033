import { createFifo } from '@/core/async/fifo';
import { quietly } from '@/core/async/quietly';
import { numberOf, recordOf, textOf } from '@/core/feature/parse';
import { twoDigits } from '@/core/format/dates';
import { captureSession } from '@/core/session/sessionSnapshot';
import { isViewingAs, noteViewOnly } from '@/core/session/view-as/viewAs';
import { clock as time } from '@/platform/clock/clock';
import { notifications } from '@/platform/notifications/notifications';
import type { TimeOfDay } from '@/platform/time-picker/port';

import { generalJson } from './store/generalJson';

// The times that a representative gives the visits of a day's plan. They never leave the phone.

const REMIND_BEFORE_MS = 600_000;

/** By client. `at` is in epoch milliseconds, `notifId` names the reminder. */
export type VisitTimes = Readonly<Record<string, { readonly at: number; readonly notifId: string | null }>>;

type Owner = string | null | undefined;

const timesOf = (value: unknown): VisitTimes =>
  Object.fromEntries(
    Object.entries(recordOf(value)).flatMap(([clientId, entry]) => {
      const at = numberOf(recordOf(entry)['at']);
      return at === null ? [] : [[clientId, { at, notifId: textOf(recordOf(entry)['notifId']) }]];
    }),
  );
const stored = (owner: Owner, day: string) => generalJson(`tarvo-plan-times.${day}`, owner, timesOf);

export const readVisitTimes = (owner: Owner, day: string): VisitTimes => (owner && stored(owner, day).get()) || {};

/** "09:05" by the phone's own clock, as the employee has picked it. */
export function clock(ms: number): string {
  const date = new Date(ms);
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

/** Where the phone's clock opens: at the client's time, else in an hour, moved up to the next half. */
export function firstVisitTime(current: number | null, now = time.now()): TimeOfDay {
  const date = new Date(current ?? now);
  if (current === null) date.setHours(date.getHours() + 1, date.getMinutes() < 30 ? 30 : 60);
  return { hour: date.getHours(), minute: date.getMinutes() };
}

export const todayAt = ({ hour, minute }: TimeOfDay): number => new Date(time.now()).setHours(hour, minute, 0, 0);

const inTurn = createFifo();

/** Null removes the time. Gives the day's times afterwards. A time that is too near gets no reminder. */
export function setVisitTime(
  owner: Owner,
  day: string,
  clientId: string,
  at: number | null,
  texts: { readonly title: string; readonly body: string },
): Promise<VisitTimes> {
  const { gen } = captureSession();

  async function remind(ringAt: number): Promise<string | null> {
    if (ringAt <= time.now()) return null;
    const data = { kind: 'plan.visit_time', entity_ref: `client:${clientId}` };
    const id = await notifications.schedule({ ...texts, data }, ringAt);
    if (captureSession().gen === gen) return id;
    await notifications.cancel(id); // signed out meanwhile, and the wipe has not seen it
    return null;
  }

  return inTurn(async () => {
    const before = readVisitTimes(owner, day);
    if (isViewingAs()) {
      noteViewOnly();
      return before;
    }
    const { [clientId]: earlier, ...others } = before;
    const earlierId = earlier?.notifId;
    if (earlierId) await quietly(() => notifications.cancel(earlierId));
    const notifId = at === null ? null : await remind(at - REMIND_BEFORE_MS).catch(() => null);
    const times = at === null ? others : { ...others, [clientId]: { at, notifId } };
    stored(owner, day).set(times);
    return times;
  });
}
