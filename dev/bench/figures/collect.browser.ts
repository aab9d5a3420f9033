import { chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { ownAccounts, rowsOf } from '../../server/collect/accounts';
import { startServer } from '../../server/createServer';
import { personOf } from '../../server/people';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 6;

/** Runs in the page: the time from opening a collector's accounts until the first row is laid out. */
async function open({ salesman, name }: { salesman: number; name: string }): Promise<number> {
  const { tarvoRouter } = globalThis as unknown as { tarvoRouter: { navigate(path: string): void } };
  const start = performance.now();
  tarvoRouter.navigate(`/collect/accounts?salesman=${salesman}`);
  while (!document.body.textContent.includes(name)) {
    if (performance.now() - start > 30_000) throw new Error('no row was drawn');
    await new Promise(requestAnimationFrame);
  }
  document.body.getBoundingClientRect();
  return performance.now() - start;
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  const samples = rowsOf(server.state, ownAccounts(server.state, personOf(server.state, 1041)));
  const lists = [40, 2000].map((count) => ({ count, times: [] as number[] }));
  // another salesman each time, so that no stored copy answers
  let salesman = 100;
  try {
    const page = await browser.newPage(SCREEN);
    await page.goto(app.url);
    await enter(page, '07701000101');
    for (let round = 0; round < ROUNDS; round++) {
      for (const { count, times } of lists) {
        const name = `صيدلية ${++salesman}-`;
        const accounts = Array.from({ length: count }, (_, n) =>
          Object.assign({}, samples[n % samples.length], { cust_acc: String(n), name: name + n }),
        );
        server.controls.fail({ path: '/collect/accounts', status: 200, body: { as_of: null, accounts } });
        times.push(await page.evaluate(open, { salesman, name }));
        await page.evaluate('tarvoRouter.back()');
        await page.waitForTimeout(500);
      }
    }
  } finally {
    await Promise.all([browser.close(), app.close(), server.close()]);
  }
  return pair(
    'ms',
    ['first rows of 40 accounts', 'first rows of 2,000 accounts'],
    lists.map(({ times }) => median(times.slice(1))),
  );
}
