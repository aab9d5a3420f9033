import { beforeEach, expect, test } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createRecorder, type Recorder } from '@/platform/reporter/recorder';

import { BLACKBOX_KEY, createBlackbox, MAX_EVENTS, reportBlackbox, troubleOf } from './blackbox';
import { isExpectedLoginColdStart } from './expectedColdStart';
import { createApiCallReports } from './reportApiCall';
import { createStallReports } from './stalls';

const HOUR = 3_600_000;
let to: Recorder;
beforeEach(() => {
  to = createRecorder();
});
const sent = () => to.reports.map((report) => (report.kind === 'message' ? report.text : report.kind));

test('an API call is reported by its route, once in a while, and a slow one only when it is not alone', () => {
  const report = createApiCallReports(to);
  const call = { method: 'get', path: '/people/0f9b-77/photo?q=Zainab', status: 200, ms: 90 };
  expect(report(call, 0)).toBe(false);
  expect(report({ ...call, status: 404 }, 0)).toBe(false);
  expect(report({ ...call, status: 502 }, 0)).toBe(true);
  expect(report({ ...call, path: '/people/8/photo', status: 500 }, HOUR / 4)).toBe(false);
  expect(report({ ...call, status: 500 }, HOUR)).toBe(true);
  expect(report({ ...call, status: 0, ms: 15_000, timedOut: true }, HOUR)).toBe(true);
  expect(sent()).toEqual([
    'api.server GET /people/:id/photo',
    'api.server GET /people/:id/photo',
    'api.timeout GET /people/:id/photo',
  ]);
  expect(JSON.stringify(to.reports)).not.toMatch(/Zainab|0f9b/);

  to.reports.length = 0;
  const slow = { method: 'GET', path: '/v1/bootstrap', status: 200, ms: 7000.4 };
  const answers = [0, 1, 2, 3, 4, 5].map((minute) => report(slow, minute * 60_000));
  expect(answers).toEqual([false, false, false, false, true, false]);
  expect(to.reports.at(-2)).toMatchObject({
    text: 'api.slow GET /v1/bootstrap',
    level: 'info',
    tags: { api_kind: 'slow', status: '200', ms_bucket: '5000-10000' },
    extra: { ms: 7000 },
  });
  const spread = [1, 2, 3, 4, 5, 6].map((hour) => report(slow, hour * HOUR));
  expect(spread).not.toContain(true);
});

test('the expected cold start of the sign-in function is no report, whatever else fails there is', () => {
  const event = (status_code: number, method: string, url: string, type = 'auto.http.client.fetch') => ({
    exception: { values: [{}, { mechanism: { type } }] },
    request: { method, url },
    contexts: { response: { status_code } },
  });
  const login = 'https://x.example/functions/v1/app-auth/login';
  expect(isExpectedLoginColdStart(event(503, 'post', `${login}?a=1`))).toBe(true);
  expect(isExpectedLoginColdStart(event(503, 'POST', `${login}#a`))).toBe(true);
  const others = [
    event(500, 'POST', login),
    event(503, 'GET', login),
    event(503, 'POST', login.replace('login', 'logout')),
    event(503, 'POST', `${login}s`),
    event(503, 'POST', login, 'generic'),
    {},
  ];
  expect(others.filter(isExpectedLoginColdStart)).toEqual([]);
});

test('the launch tape tells the next start how this one ended', () => {
  const kv = memoryKv();
  let now = 10 * HOUR;
  const start = () => createBlackbox(kv, () => now);

  const first = start();
  first.record('root.mount', { app: 'active', note: 'n'.repeat(200), list: [1], none: null });
  expect(first.events()).toEqual([{ t: now, e: 'root.mount', d: { app: 'active', note: 'n'.repeat(80) } }]);
  start().record('x'.repeat(100)); // continues the tape until somebody takes it
  const found = start().takePrevious();
  expect(found).toMatchObject({ reason: 'never_drew', events: [{ e: 'root.mount' }, { e: 'x'.repeat(60) }] });
  expect(start().takePrevious()).toBeNull();

  const stalls = [0, 5, 7].map((hours) => {
    now = (20 + hours) * HOUR;
    start().record('stall');
    return start().takePrevious()?.reason;
  });
  expect(stalls).toEqual(['stall', undefined, 'stall']);

  const long = start();
  for (let at = 0; at <= MAX_EVENTS; at++) long.record(`e${at}`);
  expect([long.events().length, long.events()[0]?.e]).toEqual([MAX_EVENTS, 'e1']);
  for (const damaged of ['{', '{"a":1}', '[1,null,{"e":2}]']) {
    kv.set(BLACKBOX_KEY, damaged);
    expect(start().takePrevious()).toBeNull();
  }
});

test.each<[string | null, ...string[]]>([
  [null],
  [null, 'app.active'],
  [null, 'root.mount'],
  [null, 'root.mount+', 'frame.settled'],
  ['never_drew', 'root.mount+'],
  ['never_drew', 'root.mount', 'app.active'],
  ['never_drew', 'root.mount+', 'frame.first', 'root.mount+'],
  ['root.remount_in_runtime_loop', 'root.remount_in_runtime_loop', 'stall', 'frame.first'],
  ['route.loop_breaker', 'stall', 'frame.first', 'route.loop_breaker'],
])('the trouble of a launch: %s', (reason, ...names) => {
  const events = names.map((name) =>
    name.endsWith('+') ? { t: 1, e: name.slice(0, -1), d: { app: 'active' } } : { t: 1, e: name },
  );
  expect(troubleOf(events)).toBe(reason);
});

test('the tape is sent with its times, and without the word that crash services blank', () => {
  const t = Date.UTC(2026, 3, 5);
  const events = [
    { t, e: 'route.cmd', d: { target: '/(Auth)/login' } },
    { t: t + 1234, e: 'frame.auth_first' },
  ];
  reportBlackbox('stall', events, to);
  expect(to.reports).toEqual([
    {
      kind: 'message',
      text: 'launch.blackbox',
      level: 'warning',
      tags: { blackbox: 'stall', events: '2' },
      contexts: {
        launch_tape: {
          started_at: '2026-04-05T00:00:00.000Z',
          l00: '+0.00s route.cmd {"target":"/(signin)/login"}',
          l01: '+1.23s frame.signin_first',
        },
      },
    },
  ]);
});

test('a blocked script thread is reported, but not the rest of an app that nobody sees', () => {
  const clock = createFakeClock(0);
  let now = 0;
  let tick = () => {};
  const frozen = { ...clock, now: () => now, every: (_ms: number, work: () => void) => ((tick = work), () => {}) };
  const stalls = createStallReports({ reporter: to, clock: frozen, record: () => undefined });
  let active = true;
  const watchdog = stalls.startJsStallWatchdog(() => active);
  stalls.setReporterScreen('today');
  const tickAfter = (ms: number) => {
    now += ms;
    tick();
    return sent().length;
  };
  expect(tickAfter(1100)).toBe(0);
  active = false;
  expect(tickAfter(60_000)).toBe(0);
  active = true;
  expect(tickAfter(60_000)).toBe(0);
  expect(tickAfter(4000)).toBe(1);
  expect(to.reports).toMatchObject([{ text: 'stall.js.blocked', extra: { ms_bucket: '2000-5000', screen: 'today' } }]);
  expect(tickAfter(4000)).toBe(1);
  now += HOUR;
  watchdog.resync();
  expect([tickAfter(9000), tickAfter(9000)]).toEqual([1, 2]); // the first after a return does not count

  to.reports.length = 0;
  stalls.reportResumeFirstFrame(300);
  stalls.reportResumeFirstFrame(2500.5);
  stalls.reportResumeFirstFrame(2500);
  expect(sent()).toEqual(['breadcrumb', 'breadcrumb', 'stall.resume.slow', 'breadcrumb']);
});
