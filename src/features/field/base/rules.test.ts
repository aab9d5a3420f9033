import { expect, test } from 'vitest';

import { NoAnswerError } from '@/core/net/NoAnswerError';

import { changedAdoptionRows, nextPickedStage } from './adoptionPicks';
import { clientApi } from './crmBff';
import { formatDistance, nearestClientDistance } from './distance';
import { isFarStart, judgeGps } from './gpsRules';
import { orOffline, transientKind } from './requestErrors';
import { endWaitMs, formatCountdown, hasCompletedVisitToday } from './visitRules';

const HERE = { lat: 33.3, lng: 44.3 };
const north = (metres: number) => ({ lat: HERE.lat + metres / 111_195, lng: HERE.lng });
const NOW = Date.parse('2026-03-05T21:30:00Z'); // half past midnight in Baghdad
const ago = (ms: number) => new Date(NOW - ms).toISOString();

test.each([
  [150, 0, 1, undefined],
  [150.1, 0, 1, 'low_accuracy'],
  [null, 3000, 60_000, 'jump'],
  [10, 1200, 300_000, undefined],
  [10, 900, 1, undefined],
  [10, 90_000, 600_000, 'jump'],
  [10, 90_000, 600_001, undefined],
  [10, 90_000, 0, undefined],
])('a fix of %s m accuracy, %s m from where the phone was %s ms before: %s', (accuracy, metres, ms, reason) => {
  const verdict = judgeGps({ ...north(metres), accuracy, at: NOW }, { ...HERE, at: NOW - ms });
  expect(verdict).toEqual(reason ? { unavailable: true, reason } : { unavailable: false });
});

test('a located clinic hides the pin, and only a confirmed pin makes a start far', () => {
  expect(nearestClientDistance(HERE, { ...north(10), clinics: [north(900), north(500)] })).toBeCloseTo(500, 0);
  expect(nearestClientDistance(HERE, { ...north(10), clinics: [{ lat: null, lng: 1 }] })).toBeCloseTo(10, 0);
  expect(nearestClientDistance(HERE, {})).toBeNull();
  expect([isFarStart(200, false), isFarStart(200, true), isFarStart(150, true)]).toEqual([false, true, false]);
  expect([0, 999, 999.5, 1234, 12_600].map(formatDistance)).toEqual(['0 m', '999 m', '1.0 km', '1.2 km', '13 km']);
});

test('a visit lasts two minutes at least', () => {
  expect([ago(30_000), ago(121_000), ago(-5000), ago(-3_600_000), 'soon'].map((at) => endWaitMs(at, NOW))).toEqual([
    90_000, 0, 120_000, 0, 0,
  ]);
  expect([120_000, 61_000, 59_001, -1].map(formatCountdown)).toEqual(['2:00', '1:01', '1:00', '0:00']);
});

test.each([
  [{ status: 'completed' }, true],
  [{ ended_at: ago(0) }, true],
  [{ status: 'in-progress', ended_at: ago(0) }, false],
  [{ status: 'cancelled', ended_at: ago(0) }, false],
  [{ status: 'completed', client_id: 'other' }, false],
  [{ status: 'completed', started_at: ago(3_600_000) }, false],
])('%o is today’s visit: %s', (visit, counts) => {
  expect(hasCompletedVisitToday([{ started_at: ago(60_000), ...visit }], 'c', NOW)).toBe(counts);
});

test('stages', () => {
  expect([nextPickedStage(2, 3), nextPickedStage(1, 3), nextPickedStage(undefined, 1)]).toEqual([undefined, 2, 0]);
  const rows = ['a', 'b', 'c'].map((brand_id) => ({ brand_id, stage: 2 }));
  expect(changedAdoptionRows(rows, { a: 2, b: 0, c: null })).toEqual([{ brand_id: 'b', stage: 0 }]);
});

test('the phone answers for a missing answer, for a busy server when asked to, and never for a slip in the parser', async () => {
  const failures = [new NoAnswerError(), new Error('http_503'), new Error('http_404'), new Error('http_50')];
  expect(failures.map(transientKind)).toEqual(['net', 'busy', null, null]);
  const read = (failure: Error, alsoBusy: boolean) =>
    orOffline(Promise.reject(failure), String, () => 'kept', { alsoBusy }).catch(() => 'failed');
  expect(await Promise.all(failures.map((error) => read(error, false)))).toEqual([
    'kept',
    'failed',
    'failed',
    'failed',
  ]);
  expect(await Promise.all(failures.map((error) => read(error, true)))).toEqual(['kept', 'kept', 'failed', 'failed']);
  const slip = (body: unknown) => (body as { name: string }).name;
  await expect(orOffline(Promise.resolve(null), slip, () => 'kept')).rejects.toThrow(TypeError);
});

test('an id from a link stays one segment of the path', () => {
  expect(clientApi('../day?x', 'profile')).toBe('/field/clients/..%2Fday%3Fx/profile');
  expect(() => clientApi('..', 'profile')).toThrow('http_404');
});
