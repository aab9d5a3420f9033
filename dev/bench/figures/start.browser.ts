import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { chromium, type Page } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

/** The first ones fill the browser's cache of compiled code: the phone, too, starts from code that is compiled. */
const WARM_UP = 3;
const ROUNDS = 9;

/** Milliseconds since the page was opened. */
interface Start {
  /** The browser has painted the text, though something may lie over it. */
  drawn: number;
  /** Nothing lies over it any more: the launch animation has ended. */
  free: number;
}

/** Runs in the page, and reports by itself: asking a page runs a script in it, which would be timed too. */
function watchFor(text: string): void {
  new MutationObserver((_, observer) => {
    const element = document.evaluate(`//*[@id="root"]//*[text()[contains(., "${text}")]]`, document).iterateNext();
    if (!(element instanceof Element)) return;
    observer.disconnect();
    element.setAttribute('elementtiming', 'drawn');
    new PerformanceObserver((list) => {
      const drawn = list.getEntries()[0]?.startTime;
      requestAnimationFrame(function look(free) {
        const { x, y, width, height } = element.getBoundingClientRect();
        const onTop = document.elementFromPoint(x + width / 2, y + height / 2);
        if (element.contains(onTop)) console.debug(JSON.stringify({ drawn, free }));
        else requestAnimationFrame(look);
      });
    }).observe({ type: 'element' });
  }).observe(document, { childList: true, subtree: true });
}

/** A browser profile of its own with a build in it. */
async function install(build: string, standIn: string, prepare?: (page: Page) => Promise<void>) {
  const profile = mkdtempSync(path.join(tmpdir(), 'tarvo-bench-'));
  const app = await serveApp(standIn, build);
  const context = await chromium.launchPersistentContext(profile, { ...LAUNCH, ...SCREEN });
  const first = await context.newPage();
  await first.goto(app.url);
  await prepare?.(first);
  // for the second tier of pulls, and until the browser has noted which code to keep compiled
  await first.waitForTimeout(4000);
  await first.close();
  return {
    async start(at: string, text: string): Promise<Start> {
      const page = await context.newPage();
      await page.addInitScript(watchFor, text);
      const [report] = await Promise.all([
        page.waitForEvent('console', (message) => message.text().startsWith('{"drawn"')),
        page.goto(app.url + at),
      ]);
      await page.waitForTimeout(300); // lets it put away what it has renewed
      await page.close();
      return JSON.parse(report.text()) as Start;
    },
    async remove() {
      await context.close();
      await app.close();
      rmSync(profile, { recursive: true, force: true, maxRetries: 3 });
    },
  };
}

/** The whole app in Chromium, from a store that has been filled before. */
export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const signIn = (mobile: string) => (page: Page) => enter(page, mobile);
  const { fill: fillUp } = server.controls;
  fillUp({ collection: 'inbox', employee: 1002, count: 30 });
  fillUp({ collection: 'inbox', employee: 1004, count: 3000 });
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
  ].map((run) => ({ run, times: [] as Start[] }));
  try {
    for (let round = 0; round < WARM_UP + ROUNDS; round++) for (const { run, times } of starts) times.push(await run());
  } finally {
    await Promise.all([empty, few, many].map(({ remove }) => remove()));
    await server.close();
  }
  const medians = (moment: keyof Start) =>
    starts.map(({ times }) => median(times.slice(WARM_UP).map((start) => start[moment])));
  const drawn = medians('drawn');
  const [, free = NaN] = medians('free');
  return [
    ...pair('ms', ['start of the empty app', 'first rows of Today drawn, below the launch'], drawn),
    { label: 'the launch animation has left them', value: free, unit: 'ms' },
    ...pair('ms', ['an inbox of 30 drawn', 'an inbox of 3,000 drawn'], drawn.slice(2)),
  ];
}
