import { quietly } from '@/core/async/quietly';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { dayOf, recordOf, textOf } from '@/core/feature/parse';
import { listQueued } from '@/core/feature/queued';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { isolate } from '@/core/format/bidi';
import { translate } from '@/core/lang/i18n';
import { queryClient } from '@/core/storage/queryCache';
import { newUuid } from '@/core/sync/outbox/outbox';

import { clientApi, crmBff } from '../../base/crmBff';
import { isUnsent } from '../../base/fieldQueue';
import { signedInId, useFieldUser } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import { pendingCreateOp } from '../../base/pendingCreateOp';
import { isQueued, sendOrQueue } from '../../base/sendOrQueue';
import { REMINDERS_KEY } from '../../clientbook/clientKeys';
import { baghdadToday, editPlan } from '../../workday/dayPlan';
import { MY_DAY_KEYS } from '../../workday/myDayKeys';
import { clock, readVisitTimes, setVisitTime } from '../../workday/visitTimes';

export interface Reminder {
  readonly date: string;
  readonly note: string | null;
}

const TIME_KEY = 'local-visit-time';

function reminderOf(value: unknown): Reminder | null {
  const { date, note } = recordOf(value);
  const day = dayOf(date);
  return day ? { date: day, note: textOf(note) } : null;
}

/** A change that is still queued is newer than any answer. */
export async function fetchReminder(clientId: string): Promise<Reminder | null> {
  const queued = listQueued().findLast(
    (row) => row.operation === 'crm_reminder_set' && isUnsent(row) && recordOf(row.payload)['clientId'] === clientId,
  );
  if (queued || pendingCreateOp(clientId)) return reminderOf(queued?.payload);
  return reminderOf(recordOf(await crmBff(clientApi(clientId, 'reminder')))['reminder']);
}

export const useReminder = (clientId: string): Reminder | null =>
  useQueryRead({ queryKey: [...REMINDERS_KEY, clientId], queryFn: () => fetchReminder(clientId), staleTime: 30_000 })
    .data ?? null;

const todayTime = (owner: string | null, clientId: string, day: string | undefined): number | null =>
  day === baghdadToday() ? (readVisitTimes(owner, day)[clientId]?.at ?? null) : null;

/** The client's time in today's plan, if the reminder is for today. */
export function useTodayTime(clientId: string, reminder: Reminder | null): number | null {
  const { id } = useFieldUser();
  const queryKey = [TIME_KEY, id, clientId, reminder?.date];
  const queryFn = () => todayTime(id, clientId, reminder?.date);
  return useQueryRead({ queryKey, queryFn, staleTime: 0, meta: { persist: false } }).data ?? null;
}

interface Wanted {
  readonly client: { readonly id: string; readonly name: string };
  readonly current: Reminder | null;
  /** Null clears the reminder. */
  readonly date: string | null;
  readonly note?: string;
  /** Today's, in epoch milliseconds. */
  readonly time?: number | null;
}

/** Nobody waits for the time or the plan, and their failure leaves the reminder alone. */
function setTime({ client, time = null }: Wanted, owner: string | null): void {
  const texts = {
    title: translate('myDay.visitTime.notifTitle', { name: isolate(client.name) }),
    body: translate('myDay.visitTime.notifBody', { time: clock(time ?? 0) }),
  };
  void quietly(() => setVisitTime(owner, baghdadToday(), client.id, time, texts).then(() => invalidate(TIME_KEY)));
  if (time !== null) void quietly(() => editPlan({ action: 'add', client_id: client.id }));
}

export function saveReminder(wanted: Wanted): OnlineWrite {
  const { client, current, date, note: typed = '', time = null } = wanted;
  const [owner, clientId] = [signedInId(), client.id];
  const hadTime = todayTime(owner, clientId, current?.date) !== null;
  const body = { date, note: date && (typed.trim() || (current?.note ?? null)) };
  return {
    method: 'POST',
    path: clientApi(clientId, 'reminder'),
    body,
    along: { client_uuid: newUuid() },
    repeat: 'harmless',
    ...sendOrQueue(
      (_, sent) => ({ entity: 'client_reminder', operation: 'crm_reminder_set', payload: { ...sent, clientId } }),
      clientId,
    ),
    after(end) {
      if (end.kind !== 'done') return;
      queryClient.setQueryData([...REMINDERS_KEY, clientId], reminderOf(body));
      if (!isQueued(end)) invalidate(MY_DAY_KEYS.plan);
      if (time !== null || hadTime) setTime(wanted, owner);
    },
  };
}
