import type { Area, State } from '../area';
import { markRead } from '../core/markRead';
import { tablesOf } from '../hosted/tables';
import { idOf } from '../people';
import { waitingFor } from '../requests/request';
import { momentAt, monthAt } from '../sampleTime';
import { type Notice, notify } from './notify';

function seed(state: State): void {
  // the notifications of older sessions, of which the app only counts the unread ones
  const rows = [true, false, false].map((is_read, index) => ({ id: index + 1, employee_id: idOf(1062), is_read }));
  tablesOf(state).set('tg_notifications', { rows, shows: (row, person) => row['employee_id'] === person.id });
  const month = monthAt(state, -1);
  for (const { id, no, entitlements, permissions } of state.people.values()) {
    const tell = (notice: Notice, days: number, clock: string) =>
      notify(state, id, notice, momentAt(state, days, clock));
    tell(
      {
        kind: 'news.published',
        category: 'announcements',
        entity_ref: 'news:n-41',
        params: { news_kind: 'meeting', title: { ar: 'اجتماع الفريق الشهري', en: 'Monthly team meeting' } },
      },
      -1,
      '10:15',
    );
    if (permissions.includes('events.view'))
      tell(
        {
          kind: 'event.published',
          category: 'events',
          entity_ref: 'event:ev-7',
          params: { title: { ar: 'ندوة أمراض القلب', en: 'Cardiology evening' } },
        },
        -2,
        '12:30',
      );
    tell(
      {
        kind: 'payslip.ready',
        category: 'payroll',
        entity_ref: `payslip:ps-${no}-${month}`,
        params: { month, revision: 0 },
      },
      -3,
      '16:40',
    );
    tell(
      {
        kind: 'document.added',
        category: 'hr',
        entity_ref: `document:d-${no}-contract`,
        params: { category: 'contract', title: { ar: 'عقد العمل المحدّث', en: 'Updated work contract' } },
      },
      -8,
      '09:05',
    );
    if (entitlements.includes('crm'))
      tell({ kind: 'field.daily_summary', category: 'field', params: { to_review: 2, stopped: 1 } }, -1, '20:00');
  }
}

export const inboxArea: Area = {
  name: 'inbox',
  collections: () => ['inbox'],
  mutations: { 'inbox.mark_read': markRead('inbox') },
  bootstrap(person, state) {
    // these are counted as requests that wait
    const waiting = new Set(waitingFor(person, state).map(({ type, id }) => `${type}:${id}`));
    const unread = state.collections
      .list('inbox', person.id)
      .filter(({ data }) => !data['read_at'] && !waiting.has(String(data['entity_ref'])));
    return { counts: { inbox_unread: unread.length } };
  },
  seed,
  controls: {
    /** Sends a notification: {employee, kind, category, entity_ref?, params?}. */
    notify(state, options) {
      notify(state, String(options['employee']), options as unknown as Notice);
    },
  },
};
