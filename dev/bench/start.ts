import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { chromium, type Page } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../e2e/device';
import { enter } from '../../e2e/enter';
import { serveApp } from '../../e2e/serveApp';
import { startServer } from '../server/createServer';
import { type Figure, median, pair } from './measure';

/** The first ones fill the browser's cache of compiled code: the phone, too, starts from code that is compiled. */
const WARM_UP = 3;
const ROUNDS = 9;

/** Runs in the page: has the browser tell when it has put this text on the screen. */
function watchFor(text: string): void {
  new MutationObserver((_, observer) => {
    const element = document.evaluate(`//*[@id="root"]//*[text()[contains(., "${text}")]]`, document).iterateNext();
    if (!(element instanceof Element)) return;
    observer.disconnect();
    element.setAttribute('elementtiming', 'shown');
  }).observe(document, { childList: true, subtree: true });
  new PerformanceObserver((list) => performance.mark('shown', { startTime: list.getEntries()[0]?.startTime })).observe({
    type: 'element',
  });
}

/** A browser profile of its own with a build in it. */
async function install(build: string, standIn: string, prepare?: (page: Page) => Promise<void>) {
  const profile = mkdtempSync(path.join(tmpdir(), 'tarvo-bench-'));
  const app = await serveApp(standIn, build);
  const context = await chromium.launchPersistentContext(profile, { ...LAUNCH, ...SCREEN });
  const first = await context.newPage();
  await first.goto(app.url);
  await prepare?.(first);
  await first.close();
  return {
    /** Milliseconds from opening a new page to a text on the screen. */
    async start(at: string, text: string): Promise<number> {
      const page = await context.newPage();
      await page.addInitScript(watchFor, text);
      await page.goto(app.url + at);
      const shown = await page.waitForFunction(() => performance.getEntriesByName('shown')[0]?.startTime);
      const time = (await shown.jsonValue()) ?? NaN;
      await page.waitForTimeout(300); // lets it put away what it has renewed
      await page.close();
      return time;
    },
    async remove() {
      await context.close();
      await app.close();
      rmSync(profile, { recursive: true, force: true, maxRetries: 3 });
    },
  };
}

/** The whole app in Chromium, from a store that has been filled before. */
export async function startFigures(): Promise<Figure[]> {
  const server = await startServer();
  const signIn = (mobile: string) => async (page: Page) => {
    await enter(page, mobile);
    await page.waitForTimeout(4000); // the second tier of pulls
  };
  const { fill: fillUp } = server.controls;
  fillUp({ collection: 'inbox', employee: '1002', count: 30 });
  fillUp({ collection: 'inbox', employee: '1004', count: 3000 });
  const [empty, few, many] = await Promise.all([
    install('dist/bench/empty', server.url),
    install('dist/bench/app', server.url, signIn('07701000102')),
    install('dist/bench/app', server.url, signIn('07701000104')),
  ]);
  const starts = [
    () => empty.start('/', 'مرحبا'),
    () => few.start('/', 'علي فاضل'),
    () => few.start('/inbox', 'تنتظر قرارك'),
    () => many.start('/inbox', 'تنتظر قرارك'),
  ].map((run) => ({ run, times: [] as number[] }));
  try {
    for (let round = 0; round < WARM_UP + ROUNDS; round++) for (const { run, times } of starts) times.push(await run());
  } finally {
    await Promise.all([empty, few, many].map(({ remove }) => remove()));
    await server.close();
  }
  const medians = starts.map(({ times }) => median(times.slice(WARM_UP)));
  return [
    ...pair('ms', ['start of the empty app', 'start to the first rows of Today'], medians),
    ...pair('ms', ['start into an inbox of 30', 'start into an inbox of 3,000'], medians.slice(2)),
  ];
}
