/*
 * Times how long a tap takes to bring up the first row of the next page, for courses of 10 and 200
 * lessons and for boards of 25 and 500 people. `openPhone` prepares a server and a signed-in page,
 * and `compare` goes through the ways by turns, keeping the times of each apart. `measure` taps
 * inside the page and then goes back, so that the next round starts from the same place. The two
 * courses share one phone, while each board has its own.
 */
import { type Browser, chromium, type Page } from 'playwright-core';

import { isolate } from '@/core/format/bidi';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 7;

interface Way {
  /** What is pressed. */
  readonly tap: string;
  /** What can be pressed then. */
  readonly first: string;
}

/** Runs in the page: from the tap until the first row can be pressed. */
async function follow({ tap, first }: Way): Promise<number> {
  // Only the start of the label has to match, so whatever follows the name in it does not matter.
  const button = (label: string) => document.querySelector<HTMLElement>(`[role="button"][aria-label^="${label}"]`);
  const start = performance.now();
  // If there is no such button, nothing is pressed, and the loop below ends in its error after 20
  // seconds.
  button(tap)?.click();
  // Looks once a frame, so a time includes the wait for the frame in which the row is found.
  while (!button(first)) {
    if (performance.now() - start > 20_000) throw new Error(`${tap} shows no ${first}`);
    await new Promise(requestAnimationFrame);
  }
  return performance.now() - start;
}

async function measure(page: Page, way: Way): Promise<number> {
  const time = await page.evaluate(follow, way);
  await page.waitForTimeout(700);
  await page.goBack();
  // The row must be gone before the next tap: `follow` looks for it at once, and one left from
  // this round would stop the clock straight away.
  await page.getByRole('button', { name: way.first }).first().waitFor({ state: 'detached' });
  await page.waitForTimeout(700);
  return time;
}

/** A phone with a server of its own, on one of the pages of training. */
async function openPhone(browser: Browser, phone: string, path: string, added: Readonly<Record<string, object[]>>) {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  // Each body is a request of its own, sent after the one before has been answered, so what is
  // added keeps its order.
  for (const [name, bodies] of Object.entries(added))
    for (const body of bodies)
      await fetch(`${server.url}/__control/training/${name}`, { method: 'POST', body: JSON.stringify(body) });
  const page = await browser.newPage(SCREEN);
  await page.goto(app.url);
  await enter(page, phone);
  await page.goto(`${app.url}${path}`);
  await page.waitForTimeout(5000);
  return { page, close: () => Promise.all([page.close(), app.close(), server.close()]) };
}

/** By turns. */
async function compare(ways: readonly { readonly page: Page; readonly way: Way }[]): Promise<number[]> {
  const times = ways.map((): number[] => []);
  for (let round = 0; round < ROUNDS; round++)
    for (const [at, { page, way }] of ways.entries()) times[at]?.push(await measure(page, way));
  return times.map(median);
}

async function courses(browser: Browser): Promise<Figure[]> {
  const lengths = [10, 200];
  const added = { courses: lengths.map((lessons) => ({ count: 1, lessons })) };
  const { page, close } = await openPhone(browser, '07701000103', '/training/courses?tab=explore', added);
  const first = 'الأشكال والجرعات';
  // Depends on the order in which the courses were added: `at` 0 taps course 5, with 10 lessons,
  // and `at` 1 taps course 6, with 200.
  const ways = lengths.map((_, at) => ({ page, way: { tap: `دورة ${isolate(String(5 + at))}`, first } }));
  // `finally` closes the phone even when a round throws, and passes the times or the error on.
  const times = await compare(ways).finally(close);
  return pair('ms', ['a course of 10 lessons, until the first can be taken', 'a course of 200'], times);
}

async function boards(browser: Browser): Promise<Figure[]> {
  // Omar has six people already
  const phones = await Promise.all(
    [19, 494].map((count) => openPhone(browser, '07701000102', '/training', { people: [{ count }] })),
  );
  const ways = phones.map(({ page }) => ({ page, way: { tap: 'تدريب فريقي', first: 'ياسر حميد' } }));
  const times = await compare(ways).finally(() => Promise.all(phones.map(({ close }) => close())));
  return pair('ms', ['the board of 25 people, until the first can be opened', 'the board of 500'], times);
}

export async function figures(): Promise<Figure[]> {
  const browser = await chromium.launch(LAUNCH);
  try {
    return [...(await courses(browser)), ...(await boards(browser))];
  } finally {
    await browser.close();
  }
}
