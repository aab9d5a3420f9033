import { type Browser, chromium, type Page } from 'playwright-core';
import { afterAll, beforeAll, describe, test, type TestContext } from 'vitest';

import { startServer } from '../dev/server/createServer';
import { personOf } from '../dev/server/people';
import { MOVE_DATE } from '../dev/testTime';
import { textsOf } from '../src/core/lang/testing/lendTexts';
import { resolveUrl } from '../src/core/nav/resolveUrl';
import { loadPages, shareOut, visitsOf } from './areaPages';
import { LAUNCH, PHONE_ENGINE, SCREEN } from './device';
import { enter } from './enter';
import { followRequests, goTo } from './followRequests';
import { serveApp } from './serveApp';

const DAY_MS = 86_400_000;
/** Pages to a phone. */
const SHARE = 30;
const FEW = 10;

const only = process.env['AREAS']?.split(' ').filter(Boolean) ?? [];
const areas = await loadPages(only);
const keptRoutes = new Set<string | undefined>(areas.flatMap((area) => area.kept ?? []));
const planner = await startServer();
const all = shareOut(areas, planner.state).toSorted((a, b) => b.sorts.length - a.sorts.length);
/** `npm run reads` opens every page. Among the other journeys there is time for a few, of those who have most. */
const shares = process.env['ALL_PAGES']
  ? all.flatMap(({ employee, sorts }) =>
      Array.from({ length: Math.ceil(sorts.length / SHARE) }, (_, at) => ({
        employee,
        sorts: sorts.slice(at * SHARE, (at + 1) * SHARE),
      })),
    )
  : all.slice(0, 3).map(({ employee, sorts }) => ({
      employee,
      sorts: sorts.filter((_, at) => at % Math.ceil(sorts.length / FEW) === 0),
    }));
await planner.close();

/** Three days before the end of this month, at ten: five days later it is the next. */
function nearMonthEnd(): number {
  const [year = 0, month = 1] = new Date(Date.now() + 3 * 3_600_000).toISOString().split('-').map(Number);
  return Date.UTC(year, month, 1, 7) - 4 * DAY_MS;
}
const skew = nearMonthEnd() - Date.now();
const now = () => Date.now() + skew;

const later = new Date(now() + 5 * DAY_MS + 3 * 3_600_000);
const month = later.toISOString().slice(5, 7);
/** The day of the second visit, in the ways in which the app writes days. */
const TODAY = new RegExp(
  String.raw`(?<!\d)${later.getUTCDate()} ${textsOf('ar')[`common.month_${Number(month)}`]}|${later.toISOString().slice(8, 10)}/${month}/`,
);

/** Without the marks that keep a name or a figure in its own direction. */
const bare = (text: string) => text.replaceAll(/[\u2066-\u2069]/g, '').trim();
const WORDS: ReadonlySet<string> = new Set(
  (['ar', 'en'] as const).flatMap((language) => Object.values(textsOf(language)).map(bare)),
);
const AGE = /تحديث|تحدّث/;
const FIGURE = /\d[\d,.]{3}/;
const RETRY = /مرة ثانية/;
/** "Until", before the day up to which a figure was counted. */
const UP_TO = /لحد|لغاية/;

let browser: Browser;
beforeAll(async () => {
  browser = await chromium.launch(LAUNCH);
});
afterAll(() => browser.close());

/** While the mark is set there is no way to the servers, also after a restart. */
const NETWORK = `
  Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('offline') });
  const ask = fetch;
  window.fetch = (to, ...rest) =>
    localStorage.getItem('offline') && String(to).includes('/servers/') ? Promise.reject(new TypeError('Failed to fetch')) : ask(to, ...rest);
`;

/** What a page says, without the tabs below it. */
const wordsOn = async (page: Page): Promise<Set<string>> =>
  new Set(
    (
      await page.evaluate(() => {
        const found: string[] = [];
        const walker = document.createTreeWalker(document.querySelector('#root') ?? document, NodeFilter.SHOW_TEXT);
        for (let node = walker.nextNode(); node; node = walker.nextNode()) {
          const around = node.parentElement;
          const isShown = around?.checkVisibility() && !around.closest('[aria-hidden=true], [role=tablist]');
          if (isShown && node.textContent) found.push(node.textContent);
        }
        return found;
      })
    )
      .map(bare)
      .filter(Boolean),
  );

async function newPhone({ onTestFinished }: TestContext, employee: number) {
  const server = await startServer({ now });
  const app = await serveApp(server.url);
  const context = await browser.newContext({
    ...SCREEN,
    viewport: { width: 390, height: 1600 },
    deviceScaleFactor: 1,
    reducedMotion: 'reduce',
  });
  onTestFinished(async () => {
    await context.close();
    await app.close();
    await server.close();
  });
  await context.addInitScript(MOVE_DATE + PHONE_ENGINE);
  await context.addInitScript(NETWORK);
  const page = await context.newPage();
  const answered = followRequests(page);
  await page.clock.setSystemTime(now());

  async function setOnline(isOnline: boolean): Promise<void> {
    await page.evaluate((is) => {
      if (is) localStorage.removeItem('offline');
      else localStorage.setItem('offline', 'yes');
      dispatchEvent(new Event(is ? 'online' : 'offline'));
    }, isOnline);
  }
  return {
    server,
    page,
    answered,
    setOnline,
    async enter(): Promise<void> {
      const person = personOf(server.state, employee);
      person.language = 'ar';
      await page.goto(app.url);
      await enter(page, person.phone);
      // the second part of the first sync
      await page.waitForTimeout(5000);
      await answered();
    },
    async restart(at: number): Promise<void> {
      // an answer that is still on its way would count as one of that day
      await answered();
      await page.clock.setSystemTime(at);
      await page.goto(app.url);
      await page.waitForFunction('!!window.tarvoRouter');
      await page.waitForTimeout(3000);
    },
    /** The page's words, once they are as they should be; after a while as they are. None when it has led elsewhere. */
    async look(address: string | null, isRight = (_words: ReadonlySet<string>) => true): Promise<Set<string>> {
      if (address) await goTo(page, address);
      const since = Date.now();
      let before = '';
      for (;;) {
        await answered();
        const isThere = !address || new URL(page.url()).pathname === new URL(address, app.url).pathname;
        const words = isThere ? await wordsOn(page) : new Set<string>();
        const drawn = [...words].join('\n');
        // what the phone holds is drawn without a request, in several steps
        if ((isRight(words) && drawn === before) || Date.now() - since > 8000) return words;
        before = drawn;
      }
    },
  };
}

/** A name or a figure, and no counter, year or age. */
const isData = (text: string) =>
  !WORDS.has(text) && /\p{L}{2}|\d{3}/u.test(text) && !/^20\d\d$/.test(text) && !AGE.test(text);
const hasRetry = (words: ReadonlySet<string>) => [...words].some((text) => RETRY.test(text));
/** What the app asks for by itself, whatever page is open. */
const ITS_OWN = ['/bootstrap', '/sync/*', '/functions/v1/app-auth/*', '/app-update.json', '/devices/*'];
/** Some pages show a picture of the same person in several places, and each asks for it. */
const MOST_ASKS = 5;

describe.concurrent('every page on a bad day', () => {
  test.for(shares)('what $employee can reach', { timeout: 1_800_000 }, async ({ employee, sorts }, context) => {
    const phone = await newPhone(context, employee);
    const { controls } = phone.server;
    const visits = visitsOf(areas, phone.server.state, employee);
    const addresses = sorts.map((sort) => visits.find((visit) => visit[1] === sort)![0]);
    const pages = addresses.map((address) => ({
      address,
      isKept: keptRoutes.has(resolveUrl(address)?.url),
      /** Without a network, never opened before: what sync has brought. */
      synced: new Set<string>(),
      first: new Set<string>(),
      refused: new Set<string>(),
    }));
    const faults: string[] = [];
    const lap = (name: string) => console.log(new Date().toISOString(), employee, name, pages.length);
    /** Whatever a page asks for, also what it only asks for in place of something else. */
    const answerAll = (status: number, body: object) => {
      for (const path of ITS_OWN) controls.fail({ path, times: 0 });
      controls.fail({ path: '*', status, body, times: 0 });
    };
    await phone.enter();

    // opened without a network, which then returns
    for (const page of pages) {
      await phone.setOnline(false);
      page.synced = await phone.look(page.address);
      await phone.setOnline(true);
      page.first = await phone.look(null, (words) => !hasRetry(words));
      if (hasRetry(page.first)) {
        await phone.look('/services');
        page.first = await phone.look(page.address);
        // a form may ask for something "once more"
        if (!hasRetry(page.first)) faults.push(`${page.address} does not find back`);
      }
    }
    lap('first');

    // the next month, without a network
    await phone.setOnline(false);
    await phone.restart(now() + 5 * DAY_MS);
    for (const { address, isKept, first, synced } of pages) {
      const words = [...(await phone.look(address))];
      // names that sync has brought do not grow old
      const kept = words.filter((text) => first.has(text) && isData(text) && (!synced.has(text) || FIGURE.test(text)));
      if (!isKept && kept.length > 0 && !words.some((text) => AGE.test(text)))
        faults.push(`${address} does not say how old this is: ${kept.slice(0, 5).join(' | ')}`);
      const today = words.find((text) => UP_TO.test(text) && TODAY.test(text));
      if (today && kept.some((text) => FIGURE.test(text))) faults.push(`${address} has today's date: ${today}`);
    }
    lap('later');

    // everything is refused
    controls.setClock({ offsetMs: 5 * DAY_MS });
    answerAll(403, { error: 'forbidden' });
    await phone.setOnline(true);
    for (const page of pages) {
      const left = (words: ReadonlySet<string>) =>
        [...words].filter((text) => page.first.has(text) && !page.synced.has(text) && isData(text));
      page.refused = await phone.look(page.address, (words) => left(words).length > 0 === page.isKept);
      const kept = left(page.refused).slice(0, 5);
      if (page.isKept && kept.length === 0) faults.push(`${page.address} has lost what is kept`);
      if (!page.isKept && kept.length > 0) faults.push(`${page.address} keeps what was withdrawn: ${kept.join(' | ')}`);
    }
    lap('refused');
    await phone.setOnline(false);
    await phone.restart(now() + 5 * DAY_MS + 3_600_000);
    for (const { address, first, synced, refused } of pages) {
      const isBack = (text: string) => first.has(text) && !refused.has(text) && !synced.has(text) && isData(text);
      const back = [...(await phone.look(address))].filter(isBack);
      if (back.length > 0) faults.push(`${address} has back what was withdrawn: ${back.slice(0, 5).join(' | ')}`);
    }
    lap('after');

    // not served, while every bootstrap comes whole
    controls.clearFaults();
    controls.fail({ path: '/bootstrap', without: ['etag'], merge: { sent: 'whole' }, times: 0 });
    answerAll(404, { error: 'not_found', details: { reason: 'not_served' } });
    await phone.setOnline(true);
    for (const { address } of pages) {
      controls.forgetRequests();
      await phone.look(address);
      const asks = new Map<string, number>();
      for (const { path, query, status } of controls.requests({}))
        if (status === 404) asks.set(`${path}?${query}`, (asks.get(`${path}?${query}`) ?? 0) + 1);
      const most = [...asks].filter(([, count]) => count > MOST_ASKS);
      if (most.length > 0) faults.push(`${address} asks again and again: ${most.join(' | ')}`);
    }
    lap('not served');
    context.expect(faults).toEqual([]);
  });
});
