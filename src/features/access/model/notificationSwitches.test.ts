import { expect, test } from 'vitest';

import {
  bootstrapEventsView,
  categoriesFor,
  initialSwitches,
  switchRows,
  visibleSwitches,
} from './notificationSwitches';

const EVENTS = { events_view: true };
const NO_EVENTS = { events_view: false };
const on = (categories: object) => Object.entries(categories).flatMap(([name, isOn]) => (isOn ? [name] : []));

test('events are offered to those whose server has them', () => {
  expect([null, { served_capabilities: ['events.view'] }, {}].map(bootstrapEventsView)).toEqual([
    null,
    EVENTS,
    NO_EVENTS,
  ]);
  const states = (...args: Parameters<typeof switchRows>) => switchRows(...args).map(({ state }) => state);
  expect(states(null, false)).toEqual(['shown', 'shown', 'shown', 'pending']);
  expect([states(NO_EVENTS, true).length, states(EVENTS, true).length, visibleSwitches(null).length]).toEqual([
    3, 4, 3,
  ]);
});

test('a switch turns its categories, and the system keeps its own', () => {
  const all = { approvals: true, payroll: true, news: true, events: true };
  const none = { approvals: false, payroll: false, news: false, events: false };
  expect(categoriesFor(initialSwitches(), EVENTS)).toEqual({
    hr: true,
    approvals: true,
    payroll: true,
    events: false,
    announcements: true,
    system: true,
  });
  expect([initialSwitches(none), initialSwitches({ news: 'no' })]).toEqual([none, initialSwitches()]);
  // on another phone
  const known = { announcements: false, hr: false, approvals: true, events: true };
  expect(initialSwitches({}, known)).toEqual({ approvals: true, payroll: true, news: false, events: false });
  expect(on(categoriesFor(none, EVENTS))).toEqual(['system']);
  expect([on(categoriesFor(all, EVENTS)).length, on(categoriesFor(all, NO_EVENTS)).includes('events')]).toEqual([
    6,
    false,
  ]);
});
