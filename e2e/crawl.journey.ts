import { describe, type ExpectStatic, test } from 'vitest';

import { matchRoute } from '../src/core/nav/resolveUrl';
import { ROUTE_MANIFEST } from '../src/core/nav/routeManifest';
import { faultsOf } from './faultsOf';
import { testPhone } from './phone';
import { putAway } from './putAway';
import { reachablePages, signWhatWaits } from './reachablePages';

/** Owner, country manager, supervisor, representative, HR. */
const PEOPLE = ['1000', '1001', '1002', '1003', '1030'];
const SETUP = ['language', 'notifications', 'biometrics', 'library', 'tour'];
const WORDS = {
  ar: {
    phone: 'رقم الهاتف',
    password: 'كلمة المرور',
    signIn: 'دخول',
    go: /^(كمّل|فعّل البصمة|يلّا نبدأ)$/,
    retry: /مرة ثانية/,
  },
  en: {
    phone: 'Phone number',
    password: 'Password',
    signIn: 'Sign in',
    go: /^(Continue|Turn on .*|Let.s .*)$/,
    retry: /^Try again/,
  },
};
/** It only leads on to the form of a request that waits on the phone. */
const NO_PAGE = '/requests/edit/[rowId]';
const HOUR_MS = 3_600_000;

/** For every later start: nobody puts a finger on the sensor, and there is no network. */
const LEFT_ALONE = `
  Object.defineProperty(window, 'tarvoBiometrics', { set: (sensor) => (sensor.answer = 'user_cancel') });
  Object.defineProperty(navigator, 'onLine', { value: false });
  const ask = fetch;
  window.fetch = (to, ...rest) => (String(to).includes('/servers/') ? Promise.reject(new TypeError()) : ask(to, ...rest));
`;

describe.concurrent.each(['ar', 'en'] as const)('every page at 360 points, in %s', (language) => {
  const phone = testPhone();
  const words = WORDS[language];
  const routes = new Set<string | undefined>([NO_PAGE]);
  const sorts = new Set<string>();

  /** A narrow phone on which somebody has just given his password. `check` waits for a page and looks at it. */
  async function signIn(expect: ExpectStatic, employee: string, password = 'tarvo-2026') {
    const person = phone.server.state.people.get(employee)!;
    person.language = language;
    const { page } = await phone.open();
    await page.setViewportSize({ width: 360, height: 740 });
    const errors: string[] = [];
    page.on('pageerror', ({ message }) => errors.push(message));
    page.on('console', (line) => line.type() === 'error' && errors.push(`${line.text()} ${line.location().url}`));

    async function check(path: string, retryButtons = 0): Promise<void> {
      await page.waitForURL((url) => url.pathname === path, { waitUntil: 'networkidle' });
      await expect.poll(() => faultsOf(page), { timeout: 15_000, message: path }).toEqual([]);
      expect(await page.getByRole('button', { name: words.retry }).count(), `${path} has failed`).toBe(retryButtons);
      expect(new URL(page.url()).pathname).toBe(path);
      expect(errors.join('\n'), `the console on ${path}`).toBe('');
      routes.add(matchRoute(path)?.url);
    }

    if (language === 'en') await page.getByRole('button', { name: 'English' }).click();
    await page.waitForSelector(`#root [dir=${language === 'en' ? 'ltr' : 'rtl'}]`);
    await page.getByRole('textbox', { name: words.phone }).fill(person.phone);
    await page.getByRole('textbox', { name: words.password }).fill(password);
    await check('/login');
    await page.getByRole('button', { name: words.signIn, exact: true }).click();
    return { person, page, check };
  }

  async function enter(expect: ExpectStatic, employee: string) {
    const entered = await signIn(expect, employee);
    for (const step of SETUP) {
      await entered.check(`/setup/${step}`);
      await entered.page.getByRole('button', { name: words.go }).last().click();
    }
    await entered.check('/guide/27');
    return entered;
  }

  test.sequential.for(PEOPLE)('what %s can reach', { timeout: 240_000 }, async (employee, { expect }) => {
    signWhatWaits(phone.server.state, employee);
    const { person, page, check } = await enter(expect, employee);
    for (const [path, sort] of reachablePages(phone.server.state, person)) {
      if (sorts.has(sort)) continue;
      await page.goto(phone.url + path);
      await check(path);
      sorts.add(sort);
    }
  });

  test.sequential('the locks, and a password that has to be changed', async ({ expect }) => {
    await (await signIn(expect, '1061', 'HKTM-4W7R-PX29-QDNE')).check('/change-password');

    const { page, check } = await enter(expect, '1011');
    await page.evaluate("tarvoBiometrics.answer = 'user_cancel'");
    await putAway(page, 5);
    await check('/lock');

    await page.addInitScript(LEFT_ALONE);
    await page.clock.setSystemTime(Date.now() + HOUR_MS);
    await page.goto(phone.url);
    await check('/unlock');
    await page.clock.setSystemTime(Date.now() + 8 * 24 * HOUR_MS);
    await page.goto(phone.url);
    await check('/offline-too-long', 1);
  });

  test.sequential('no route was left out: a new one goes into reachablePages', ({ expect }) => {
    expect([...new Set(ROUTE_MANIFEST.map(({ url }) => url))].filter((url) => !routes.has(url))).toEqual([]);
  });
});
