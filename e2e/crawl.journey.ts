import { type Browser, chromium } from 'playwright-core';
import { afterAll, beforeAll, describe, test, type TestContext } from 'vitest';

import { startServer } from '../dev/server/createServer';
import { personOf } from '../dev/server/people';
import { MOVE_DATE } from '../dev/testTime';
import { matchRoute } from '../src/core/nav/resolveUrl';
import { ROUTE_MANIFEST } from '../src/core/nav/routeManifest';
import { loadPages, shareOut, visitsOf } from './areaPages';
import { barriersOf, unspokenOf } from './barriersOf';
import { LAUNCH, PHONE_ENGINE, SCREEN } from './device';
import { FIRST_PAGE } from './enter';
import { faultsOf } from './faultsOf';
import { followRequests, goTo } from './followRequests';
import { putAway } from './putAway';
import { serveApp } from './serveApp';

const SETUP = ['language', 'notifications', 'biometrics', 'library', 'tour'];
const WORDS = {
  ar: {
    phone: 'رقم الهاتف',
    password: 'كلمة المرور',
    signIn: 'دخول',
    go: /^(كمّل|فعّل البصمة|يلّا نبدأ)$/,
    retry: /^[^·]*مرة ثانية/,
  },
  en: {
    phone: 'Phone number',
    password: 'Password',
    signIn: 'Sign in',
    go: /^(Continue|Turn on .*|Let.s .*)$/,
    retry: /^Try again/,
  },
};
const HOUR_MS = 3_600_000;

/** For every later start: nobody puts a finger on the sensor, and there is no network. */
const LEFT_ALONE = `
  Object.defineProperty(window, 'tarvoBiometrics', { set: (sensor) => (sensor.answer = 'user_cancel') });
  Object.defineProperty(navigator, 'onLine', { value: false });
  const ask = fetch;
  window.fetch = (to, ...rest) => (String(to).includes('/servers/') ? Promise.reject(new TypeError()) : ask(to, ...rest));
`;

/** Pages to a phone: more would keep one worker busy while the others are done. */
const SHARE = 40;

/** From `npm run crawl -- <area>`. */
const only = process.env['AREAS']?.split(' ').filter(Boolean) ?? [];
const areas = await loadPages(only);
// any area may ask while another's pages are open
const mayRefuse = (await loadPages()).flatMap((area) => area.mayRefuse ?? []);
const planner = await startServer({ port: 0 });
const shares = shareOut(areas, planner.state).flatMap(({ employee, sorts }) =>
  Array.from({ length: Math.ceil(sorts.length / SHARE) }, (_, at) => ({
    employee,
    sorts: sorts.slice(at * SHARE, (at + 1) * SHARE),
  })),
);
await planner.close();

const opened = new Set<string | undefined>(areas.flatMap(({ noPage = [] }) => noPage));
let browser: Browser;
beforeAll(async () => {
  browser = await chromium.launch(LAUNCH);
});
afterAll(() => browser.close());

/** A narrow phone with servers of its own. `check` waits for a page and looks at it. */
async function newPhone({ expect, onTestFinished }: TestContext, language: 'ar' | 'en', employee: number) {
  const words = WORDS[language];
  const server = await startServer({ port: 0 });
  const app = await serveApp(server.url);
  const context = await browser.newContext({
    ...SCREEN,
    viewport: { width: 360, height: 740 },
    deviceScaleFactor: 1,
    reducedMotion: 'reduce',
  });
  onTestFinished(async () => {
    await context.close();
    await app.close();
    await server.close();
  });
  await context.addInitScript(MOVE_DATE + PHONE_ENGINE);
  const page = await context.newPage();
  const answered = followRequests(page);
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  page.on('console', (line) => {
    const [text, { url }] = [line.text(), line.location()];
    const isRefusal = text.includes('403') && mayRefuse.some((end) => url.endsWith(end));
    if (line.type() === 'error' && !isRefusal) errors.push(`${text} ${url}`);
  });

  const pathNow = () => new URL(page.url()).pathname;
  async function check(address: string, retryButtons = 0): Promise<void> {
    const path = new URL(address, app.url).pathname;
    await expect.poll(pathNow, { timeout: 30_000 }).toBe(path);
    await answered();
    await expect.poll(() => faultsOf(page), { timeout: 15_000, message: address }).toEqual([]);
    const failed = await page.getByRole('button', { name: words.retry }).count();
    expect.soft(failed, `${address} has failed`).toBe(retryButtons);
    expect.soft(pathNow(), `${address} has led elsewhere`).toBe(path);
    expect.soft(errors.splice(0).join('\n'), `the console on ${address}`).toBe('');
    expect.soft(await unspokenOf(page), `labels on ${address}`).toEqual([]);
    // once is enough: roles and colours are the same in both languages
    if (language === 'ar') expect.soft(await barriersOf(page), `barriers on ${address}`).toEqual([]);
    opened.add(matchRoute(path)?.url);
  }

  /** With `look`, every page on the way is checked. */
  async function signIn(look: boolean, password = 'tarvo-2026'): Promise<void> {
    const person = personOf(server.state, employee);
    person.language = language;
    await page.goto(app.url);
    if (language === 'en') await page.getByRole('button', { name: 'English' }).click();
    await page.waitForSelector(`#root [dir=${language === 'en' ? 'ltr' : 'rtl'}]`);
    await page.getByRole('textbox', { name: words.phone }).fill(person.phone);
    await page.getByRole('textbox', { name: words.password }).fill(password);
    if (look) await check('/login');
    await page.getByRole('button', { name: words.signIn, exact: true }).click();
  }

  async function enter(look = false): Promise<void> {
    await signIn(look);
    for (const step of SETUP) {
      await (look ? check(`/setup/${step}`) : page.waitForURL(`**/setup/${step}`));
      await page.getByRole('button', { name: words.go }).last().click();
    }
    await (look ? check('/guide/27') : page.waitForURL(FIRST_PAGE));
  }
  return { state: server.state, url: app.url, page, check, signIn, enter };
}

const LANGUAGES = ['ar', 'en'] as const;
const longestFirst = shares
  .toSorted((a, b) => b.sorts.length - a.sorts.length)
  .flatMap(({ employee, sorts }) => LANGUAGES.map((language) => ({ language, employee, sorts })));

describe.concurrent('every page at 360 points', () => {
  test.for(longestFirst)(
    'what $employee can reach, in $language',
    { timeout: 600_000 },
    async ({ language, employee, sorts }, context) => {
      const { state, page, check, enter } = await newPhone(context, language, employee);
      const visits = visitsOf(areas, state, employee);
      await enter();
      for (const sort of sorts) {
        const [address] = visits.find((visit) => visit[1] === sort)!;
        await goTo(page, address);
        await check(address);
      }
    },
  );

  test.runIf(only.length === 0).for(LANGUAGES)('the way in, and the locks, in %s', async (language, context) => {
    const { url, page, check, enter } = await newPhone(context, language, 1011);
    await enter(true);
    await page.evaluate("tarvoBiometrics.answer = 'user_cancel'");
    await putAway(page, 5);
    await check('/lock');

    await page.addInitScript(LEFT_ALONE);
    await page.clock.setSystemTime(Date.now() + HOUR_MS);
    await page.goto(url);
    await check('/unlock');
    await page.clock.setSystemTime(Date.now() + 8 * 24 * HOUR_MS);
    await page.goto(url);
    await check('/offline-too-long', 1);
  });

  test.runIf(only.length === 0).for(LANGUAGES)(
    'a password that has to be changed, in %s',
    async (language, context) => {
      const { check, signIn } = await newPhone(context, language, 1061);
      await signIn(false, 'HKTM-4W7R-PX29-QDNE');
      await check('/change-password');
    },
  );
});

test.runIf(only.length === 0)('no route was left out: a new one goes into its area in e2e/pages', ({ expect }) => {
  expect([...new Set(ROUTE_MANIFEST.map(({ url }) => url))].filter((url) => !opened.has(url))).toEqual([]);
});
