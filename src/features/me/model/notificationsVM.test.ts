/*
 * Checks which categories an employee is offered, how a change is merged into stored preferences,
 * and what the page model holds for given facts. The expected texts are keys followed by their
 * values, so a change of wording leaves these tests alone. The page tests share one set of facts,
 * and each overrides just what its case is about.
 */
import { expect, test } from 'vitest';

import { parseMeBootstrap } from '../data/meBootstrap';
import { applyPrefs, DEFAULT_PREFS, DEFAULT_QUIET, parsePrefs, quietPayload } from '../data/notificationPrefs';
import { keyContext } from '../testing/keyContext';
import { type NotificationsFacts, notificationsVM, visibleCategories } from './notificationsVM';

const ctx = keyContext();

test('everybody chooses among what can concern them', () => {
  const offered = (employee: object, ...served: string[]) =>
    visibleCategories(parseMeBootstrap({ employee, served_capabilities: served })).join(' ');
  expect(offered({})).toBe('hr payroll announcements');
  // The result keeps the order of CATEGORIES, and `events.view` alone brings events but not
  // activities.
  expect(offered({ is_manager: true }, 'events.view')).toBe('approvals hr payroll announcements events');
  // Without a bootstrap the categories that have a condition drop out, and the rest stay.
  expect(visibleCategories(null)).toEqual(['hr', 'payroll', 'announcements']);
});

test('a change touches only what it names, and nothing chosen means on', () => {
  // 'no' is not a boolean and activities is missing, so both fall back to on; just the real false
  // of hr is kept.
  const prefs = parsePrefs({ categories: { hr: false, payroll: 'no' }, quiet_hours: { from: '23:00', to: '06:00' } });
  expect(prefs.categories).toMatchObject({ hr: false, payroll: true, activities: true });
  expect(applyPrefs(prefs, { categories: { events: false } })).toEqual({
    ...prefs,
    categories: { ...prefs.categories, events: false },
  });
  expect(applyPrefs(prefs, {})).toEqual(prefs);
  expect(applyPrefs(prefs, quietPayload(false)).quiet_hours).toBeNull();
  // Null stands for off, so switching on has to bring hours of its own.
  expect(applyPrefs(DEFAULT_PREFS, quietPayload(true)).quiet_hours).toEqual(DEFAULT_QUIET);
});

/**
 * A change is pending here while the phone is online, which must give no note.
 */
const facts: NotificationsFacts = {
  boot: null,
  prefs: DEFAULT_PREFS,
  osGranted: null,
  osAskable: false,
  training: { served: true, board: null },
  pending: true,
  online: true,
  failed: false,
};
const view = (given: Partial<NotificationsFacts> = {}) => notificationsVM(ctx, { ...facts, ...given });

test('the page warns only of what the employee can do something about', () => {
  expect(view()).toMatchObject({ osOff: null, pendingNote: null, error: null, training: null });
  expect(view({ online: false, failed: true })).toMatchObject({
    pendingNote: 'me.saved_applies_when_online',
    error: 'me.setting_couldnt_be_saved',
  });
  expect(view({ osGranted: false, osAskable: true }).osOff).toMatchObject({
    title: 'me.notifications_off_on_this_phone',
    body: null,
    ask: true,
  });
  expect(view({ osGranted: false }).osOff).toMatchObject({
    title: 'me.notifications_off_in_phone_settings',
    body: 'me.notifications_off_body',
    ask: false,
  });
});

test('quiet hours that are off show what the switch turns on; training has the switches that it is served', () => {
  expect(view().quiet).toMatchObject({ title: 'me.quiet_hours_from_to 22:00 07:00', on: false });
  // A board of false is a switch that is off; null would leave the row out.
  const training = { served: true, board: false };
  expect(view({ training, prefs: { ...DEFAULT_PREFS, training_streak: true } }).training?.rows).toMatchObject([
    { id: 'streak', on: true },
    { id: 'board', on: false },
  ]);
});
