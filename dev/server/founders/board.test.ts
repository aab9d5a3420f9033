/*
 * Checks the sample board against the company's own books on a Friday, a Saturday and the last day
 * of a month. It then hides an alert with a reminder and lets the clock run past it. Server
 * functions are called directly, without an app or HTTP.
 */
import { expect, test } from 'vitest';

import { DAY_MS } from '@/core/format/days';

import { areas } from '../areas';
import { sum } from '../company/by';
import { debtsOf, isOpen } from '../company/debts';
import { linesOf, total } from '../company/ledger';
import { createState } from '../createState';
import { idOf, personOf } from '../people';
import { alertsIn } from './alerts/alerts';
import { pulseOf } from './pulse';
import { addReminder, remindersOf, settleReminders } from './reminders';

test.each(['2026-03-06', '2026-03-07', '2026-03-31'])('on %s the board says what the company has', (day) => {
  let now = Date.parse(`${day}T10:00+03:00`);
  // The state reads the time through this function, so raising now later moves its clock as well.
  const state = createState(areas, () => now, 1);
  const alerts = alertsIn(state, 'open', 'en');
  expect(new Set(alerts.map(({ kind }) => kind)).size).toBe(7);

  const { sales_day: from, sales_yesterday: sales } = pulseOf(state) as {
    sales_day: string;
    sales_yesterday: Record<string, { iqd: number } | null>;
  };
  const sold = total(linesOf(state, { source: 'erp', from, to: from })).net;
  // A store without a figure is null and adds nothing.
  expect(sum(Object.values(sales), (store) => store?.iqd ?? 0)).toBe(sold);
  const owed = debtsOf(state).filter((debt) => isOpen(debt) && debt.daysPastDue >= 90);
  const debts = alerts.filter(({ kind }) => kind === 'debt_overdue');
  // Equal sums mean that the alerts leave out no money that is 90 or more days late.
  expect(sum(debts, (alert) => Number(alert['impact_iqd']))).toBe(sum(owed, ({ remaining }) => remaining));

  const id = String(debts[0]?.['id']);
  const remind_at = new Date(now + DAY_MS).toISOString();
  addReminder(state, personOf(state, 1090), { alert_id: id, remind_at, recipients: 'both', hide_alert: true });
  expect(alertsIn(state, 'hidden', 'en').map((alert) => alert['id'])).toContain(id);
  now += 2 * DAY_MS;
  // Time passing changes nothing by itself; the due reminder takes effect in this call.
  settleReminders(state);
  expect(alertsIn(state, 'open', 'en').find((alert) => alert['id'] === id)).toMatchObject({ returned: true });
  expect(remindersOf(state).map((reminder) => reminder['alert_id'])).not.toContain(id);
  const inbox = state.collections.list('inbox', idOf(1091));
  expect(JSON.stringify(inbox)).toContain(`founders_alert:${id}`);
});
