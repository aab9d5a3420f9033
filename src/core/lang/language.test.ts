import { beforeEach, expect, test } from 'vitest';

import { createCredentialLock } from '@/core/session/tokens/credentialLock';
import { memoryKv } from '@/core/storage/memoryKv';
import type { KvMode } from '@/core/storage/stores';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createDirection } from '@/platform/direction/direction.node';
import { reporter } from '@/platform/reporter/reporter.node';

import { createLanguage } from './language';

beforeEach(() => void (reporter.reports.length = 0));
const events = () => reporter.reports.flatMap((report) => (report.kind === 'breadcrumb' ? [report.message] : []));
const HUNG = () => new Promise<boolean>(() => undefined);

/** A phone whose layout follows the app's flags, unless `keeps` says that it never does. */
function createPhone({ isRTL = true, deviceRTL = false, keeps = false } = {}) {
  const general = memoryKv();
  const boot = memoryKv();
  const direction = createDirection(isRTL, deviceRTL);
  const texts: string[] = [];
  let clock = createFakeClock();
  let restarts = 0;
  return {
    general,
    boot,
    advance: (ms: number) => clock.advance(ms),
    direction,
    texts,
    restarts: () => restarts,
    start({ kvMode = 'encrypted', restart }: { kvMode?: KvMode; restart?: () => Promise<boolean> } = {}) {
      clock = createFakeClock(clock.now()); // the timers of the process before are gone with it
      const lock = createCredentialLock(clock);
      const language = createLanguage({
        general,
        boot,
        clock,
        direction,
        kvMode: () => kvMode,
        showTexts: async (lang) => texts.push(lang),
        restart:
          restart ??
          (async () => {
            restarts++;
            if (!keeps) direction.restart();
            return true;
          }),
        whenCredentialIdle: lock.reloadWhenCredentialIdle,
        frames: { next: (callback) => void clock.after(16, callback), idle: () => undefined },
      });
      return { ...language, lock };
    },
  };
}

test('a change of language shows the texts at once and mirrors the layout by one restart', async () => {
  const phone = createPhone();
  const app = phone.start();
  expect(await app.setAppLanguage('ar')).toBe('unchanged');
  await phone.advance(500);
  const answer = app.setAppLanguage('en');
  const second = app.setAppLanguage('en');
  await phone.advance(1499);
  expect([phone.texts, app.reloadBlank.get()]).toEqual([['ar', 'en', 'en'], false]);
  await phone.advance(1);
  expect([app.reloadBlank.get(), phone.restarts()]).toEqual([true, 0]);
  await phone.advance(1600);
  expect([await answer, await second, phone.restarts(), phone.direction.isRTL()]).toEqual([
    'reloading',
    'ignored',
    1,
    false,
  ]);
  expect(events()).toContain('language.direction_deferred_to_next_launch');

  const next = phone.start();
  await next.coldBootRtlCheck();
  expect([next.directionReady.fired(), phone.restarts()]).toEqual([true, 1]);
  expect(await next.setAppLanguage('en')).toBe('unchanged');
});

test('a restart waits for a sign-in that is under way, but not for ever', async () => {
  const phone = createPhone();
  const app = phone.start();
  await phone.advance(5000);
  await app.lock.acquireCredentialLock();
  void app.setAppLanguage('en');
  await phone.advance(7999);
  expect(app.reloadBlank.get()).toBe(false);
  await phone.advance(2000);
  expect(phone.restarts()).toBe(1);
});

test('the first start mirrors the layout before anything is drawn', async () => {
  const phone = createPhone({ isRTL: false });
  const first = phone.start();
  const check = first.coldBootRtlCheck();
  await phone.advance(4000);
  await check;
  expect([phone.restarts(), first.directionReady.fired()]).toEqual([1, false]);
  const second = phone.start();
  await second.coldBootRtlCheck();
  expect([phone.restarts(), second.directionReady.fired()]).toEqual([1, true]);
});

test('a phone that keeps its direction is asked once, and the app starts all the same', async () => {
  const phone = createPhone({ isRTL: false, keeps: true });
  void phone.start().coldBootRtlCheck();
  await phone.advance(4000);
  for (const pause of [5000, 60_000, 60_000]) {
    await phone.advance(pause);
    const app = phone.start();
    await app.coldBootRtlCheck();
    expect([app.directionReady.fired(), app.reloadBlank.get()]).toEqual([true, false]);
  }
  expect(phone.restarts()).toBe(1);
  expect(events().filter((event) => event === 'reload.direction_unfixable')).toHaveLength(1);
});

test.each<[string, () => Promise<boolean>, string]>([
  ['hangs', HUNG, 'reload.hung'],
  ['is refused', async () => false, 'reload.not_triggered'],
  ['fails', () => Promise.reject(new Error('no')), 'reload.failed'],
])('when the restart %s, the screen comes back and the next start tries again if it may', async (_, restart, event) => {
  const phone = createPhone({ isRTL: false });
  const app = phone.start({ restart });
  void app.coldBootRtlCheck();
  await phone.advance(15_000);
  expect([app.directionReady.fired(), app.reloadBlank.get()]).toEqual([true, false]);
  expect(events()).toContain(event);
  expect(await app.requestRuntimeRestart('update')).toBe('ignored');

  const next = phone.start();
  void next.coldBootRtlCheck();
  await phone.advance(15_000);
  expect(phone.restarts()).toBe(restart === HUNG ? 0 : 1);

  // the flags took effect at last: what a hung restart left behind is forgotten
  phone.direction.restart();
  await phone.start().coldBootRtlCheck();
  expect(phone.boot.getString('tarvo-layout-reload') ?? '').not.toMatch('open');
});

test('locked storage says nothing about the language, so nothing is restarted', async () => {
  const phone = createPhone({ isRTL: false });
  const app = phone.start({ kvMode: 'memory' });
  await app.coldBootRtlCheck();
  expect([app.directionReady.fired(), events()]).toEqual([true, ['reload.direction_skipped_storage_locked']]);
});
