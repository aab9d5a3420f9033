import { chromium, type Page } from 'playwright-core';

import { isolate } from '@/core/format/bidi';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { startServer } from '../../server/createServer';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 7;

/** Runs in the page: from the tap on a course until its first lesson can be pressed. */
async function openCourse(title: string): Promise<number> {
  const button = (label: string) => document.querySelector<HTMLElement>(`[role="button"][aria-label^="${label}"]`);
  const start = performance.now();
  button(title)?.click();
  while (!button('الأشكال والجرعات')) {
    if (performance.now() - start > 20_000) throw new Error(`no lessons in ${title}`);
    await new Promise(requestAnimationFrame);
  }
  return performance.now() - start;
}

async function measure(page: Page, title: string): Promise<number> {
  const time = await page.evaluate(openCourse, title);
  await page.waitForTimeout(700);
  await page.goBack();
  await page.getByRole('button', { name: 'الأشكال والجرعات' }).first().waitFor({ state: 'detached' });
  await page.waitForTimeout(700);
  return time;
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  const courses = [10, 200].map((lessons, at) => ({
    lessons,
    title: `دورة ${isolate(String(5 + at))}`,
    times: [] as number[],
  }));
  const control = (name: string, body: object) =>
    fetch(`${server.url}/__control/training/${name}`, { method: 'POST', body: JSON.stringify(body) });
  try {
    for (const { lessons } of courses) await control('courses', { count: 1, lessons });
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000103');
    await page.goto(`${app.url}/training/courses?tab=explore`);
    await page.getByRole('button', { name: courses[1]!.title }).waitFor();
    await page.waitForTimeout(3000);
    for (let round = 0; round < ROUNDS; round++)
      for (const { title, times } of courses) times.push(await measure(page, title));
  } finally {
    await Promise.all([browser.close(), app.close(), server.close()]);
  }
  return pair(
    'ms',
    ['a course of 10 lessons, until the first can be taken', 'a course of 200'],
    courses.map(({ times }) => median(times)),
  );
}
