/*
 * Keeps the founders' reminders, one box for each state, until they fall due or are dropped.
 * `addReminder` checks a request, stores it and may hide the alert it is about until the same
 * moment. `settleReminders` takes out what is due, opens such an alert again and notifies the
 * recipients. Nothing here runs by a clock: a due reminder stays in the list until
 * `settleReminders` is called.
 */
import { oneOf, trimmedOf } from '../../../src/core/feature/parse';
import { type Json, type State, perState } from '../area';
import { fault, refuseFields } from '../http/refuse';
import { notify } from '../inbox/notify';
import { type Person, personOf } from '../people';
import { isoAt } from '../sampleTime';
import { foundAlert, keepAlert } from './alerts/alerts';
import { foundersOf, nameOf } from './founders';
import { taskById } from './tasks';

interface Reminder {
  readonly id: string;
  readonly alert_id: string | null;
  readonly task_id: string | null;
  readonly note: string | null;
  readonly remind_at: string;
  readonly recipients: readonly string[];
  readonly hide_alert: boolean;
}

const MAX_NOTE = 500;
const RECIPIENTS = ['me', 'other', 'both'] as const;

/**
 * `next` starts at 3 because the two samples hold the ids 1 and 2; a lower start would overwrite
 * them in the map.
 */
const boxOf = perState((state) => ({
  next: 3,
  open: new Map<string, Reminder>(
    [
      { id: 'reminder-1', note: 'أسأل مصطفى عن الشحنة', at: isoAt(state, 1, '09:00'), alert_id: 'stock-GAST-SUSP' },
      { id: 'reminder-2', note: 'اجتماع الميزانية', at: isoAt(state, 6, '09:00'), alert_id: null },
    ].map(({ at, ...rest }) => [
      rest.id,
      { ...rest, task_id: null, remind_at: at, recipients: foundersOf(state).map(({ id }) => id), hide_alert: false },
    ]),
  ),
}));

/**
 * A task's title comes before anything of the alert, whose item name, customer and brand are tried
 * in that order. Null if neither gives one.
 */
function titleOf(state: State, { alert_id: alert, task_id: task }: Reminder): string | null {
  if (task) return taskById(state, task)?.title ?? null;
  const facts = alert ? foundAlert(state, alert, 'ar')?.facts : undefined;
  return trimmedOf(facts?.['item_name'] ?? facts?.['customer'] ?? facts?.['brand']);
}

const wireOf = (state: State, reminder: Reminder): Json => ({
  ...reminder,
  recipients: reminder.recipients.map((id) => nameOf(personOf(state, id))),
  title_hint: titleOf(state, reminder),
});

/**
 * The times are sorted as text, which is the order of time as long as they share one ISO form.
 */
export const remindersOf = (state: State): Json[] =>
  [...boxOf(state).open.values()]
    .toSorted((a, b) => a.remind_at.localeCompare(b.remind_at))
    .map((reminder) => wireOf(state, reminder));

/** Those whose time has come: the recipients are told, and a hidden alert is back. */
export function settleReminders(state: State): void {
  const { open } = boxOf(state);
  for (const reminder of open.values()) {
    const { id, alert_id: alert, task_id: task, note, remind_at: at, recipients, hide_alert: hides } = reminder;
    if (Date.parse(at) > state.now()) continue;
    // Taken out before anybody is told, so a second call does not notify again. A Map allows
    // deleting the current entry while it is walked.
    open.delete(id);
    if (alert && hides) keepAlert(state, alert, { state: 'open', returned: true });
    const title = note ?? titleOf(state, reminder) ?? 'تذكير';
    const about = alert ? `founders_alert:${alert}` : task && `founders_task:${task}`;
    for (const recipient of recipients)
      notify(state, recipient, { kind: 'founders.reminder', category: 'system', entity_ref: about, params: { title } });
  }
}

export function addReminder(state: State, person: Person, body: Json): Json {
  const [alert, task, note] = [trimmedOf(body['alert_id']), trimmedOf(body['task_id']), trimmedOf(body['note'])];
  const at = Date.parse(String(body['remind_at']));
  const who = oneOf(body['recipients'], RECIPIENTS);
  // Written as `!(at > now)` so that an unreadable date, which parses to NaN, is refused like a
  // past one; `at <= now` would let it through.
  const faults = [
    ...fault(!(at > state.now()), 'remind_at', 'not_in_future'),
    ...fault(!who, 'recipients', 'invalid'),
    ...fault((note?.length ?? 0) > MAX_NOTE, 'note', 'too_long'),
    ...fault(alert && !foundAlert(state, alert, 'ar'), 'alert_id', 'unknown'),
  ];
  if (faults.length > 0) refuseFields(faults);
  // For `me` both sides must be true, which leaves the asker; for `other` both must be false,
  // which leaves the other founders.
  const isAsked = ({ id }: Person) => who === 'both' || (id === person.id) === (who === 'me');
  const box = boxOf(state);
  const reminder: Reminder = {
    id: `reminder-${box.next++}`,
    alert_id: alert,
    task_id: task,
    note,
    remind_at: new Date(at).toISOString(),
    recipients: foundersOf(state)
      .filter(isAsked)
      .map(({ id }) => id),
    hide_alert: Boolean(alert) && body['hide_alert'] === true,
  };
  box.open.set(reminder.id, reminder);
  // Hidden until the very time of the reminder, so alert and reminder come back together.
  if (alert && reminder.hide_alert) keepAlert(state, alert, { state: 'hidden', until: reminder.remind_at });
  return wireOf(state, reminder);
}

/**
 * False if no open reminder has this id. The state of its alert is not touched here.
 */
export const dropReminder = (state: State, id: string): boolean => boxOf(state).open.delete(id);
