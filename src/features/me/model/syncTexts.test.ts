/*
 * Checks sizes and last-sync texts at their edges: rounding, tiny or invalid sizes, the turn of
 * the day, and a time that is ahead, missing or unreadable.
 */
import { expect, test } from 'vitest';

import { keyContext } from '../testing/keyContext';
import { lastSyncText, megabytes } from './syncTexts';

const MIB = 1_048_576;

test.each([
  [0, '0'],
  [1, '0.1'],
  [1.5 * MIB, '1.5'],
  [2 * MIB, '2'],
  [9.95 * MIB, '10'],
  [10.5 * MIB, '11'],
  [Number.NaN, '0'],
])('%d bytes are %s MB', (bytes, text) => {
  expect(megabytes(bytes)).toBe(text);
});

test.each([
  ['2026-03-05T06:05:00Z', 'me.size_saved_last_sync 3 09:05', 'me.sync_now_last_sync_time 09:05'],
  ['2026-03-04T20:50:00Z', 'me.size_saved_last_sync_yesterday 3 23:50', 'me.sync_now_last_sync_yesterday 23:50'],
  [
    '2026-02-01T06:00:00Z',
    'me.size_saved_last_sync_date 3 1 common.month_2',
    'me.sync_now_last_sync_date 1 common.month_2',
  ],
  ['2026-03-09T06:00:00Z', 'me.size_saved_last_sync 3 09:00', 'me.sync_now_last_sync_time 09:00'],
  [null, 'me.not_synced_yet', 'me.sync_now'],
  ['soon', 'me.not_synced_yet', 'me.sync_now'],
])('a sync at %s', (at, saved, sync) => {
  // half past midnight in Baghdad
  const ctx = keyContext({ now: Date.parse('2026-03-04T21:30:00Z') });
  // Both calls get a size, but just 'saved' shows it. 20:50Z is 23:50 in Baghdad, so it counts as
  // yesterday though 40 minutes have passed.
  expect([lastSyncText(ctx, 'saved', at, '3'), lastSyncText(ctx, 'sync', at, '3')]).toEqual([saved, sync]);
  // Without the month's name there is no text, rather than a date with a gap.
  expect(lastSyncText(keyContext({ missing: 'common.month_2' }), 'sync', '2026-02-01T06:00:00Z')).toBeNull();
});
