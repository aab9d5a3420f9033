import { chromium } from 'playwright-core';

import { LAUNCH, SCREEN } from '../../../e2e/device';
import { enter, press } from '../../../e2e/enter';
import { serveApp } from '../../../e2e/serveApp';
import { ownAccounts, rowsOf } from '../../server/collect/accounts';
import { startServer } from '../../server/createServer';
import { personOf } from '../../server/people';
import { type Figure, median, pair } from '../measure';

const ROUNDS = 6;

/** Runs in the page: the time from the tap on a collector until the first of his accounts is laid out. */
async function open(row: HTMLElement, name: string): Promise<number> {
  const start = performance.now();
  row.click();
  while (!document.body.textContent.includes(name)) {
    if (performance.now() - start > 10_000) throw new Error(`no row in: ${document.body.innerText.slice(-300)}`);
    await new Promise(requestAnimationFrame);
  }
  document.body.getBoundingClientRect();
  return performance.now() - start;
}

export async function figures(): Promise<Figure[]> {
  const server = await startServer();
  const app = await serveApp(server.url, process.env['BUILD'] ?? 'dist/bench/app');
  const browser = await chromium.launch(LAUNCH);
  const answer = (path: string, body: object) => server.controls.fail({ path, method: 'GET', status: 200, body });
  const samples = rowsOf(server.state, ownAccounts(server.state, personOf(server.state, 1041)));
  const lists = [40, 2000].map((count) => ({ count, times: [] as number[] }));
  // another collector each time, so that no stored copy answers
  const members = Array.from({ length: ROUNDS * lists.length }, (_, n) => ({
    salesman_no: 100 + n,
    name: `collector-${100 + n}`,
    open_iqd: 0,
    overdue_iqd: 0,
    accounts: 0,
  }));
  try {
    const page = await browser.newPage(SCREEN);
    answer('/collect/team', { members, blacklist: [] });
    await page.goto(app.url);
    await enter(page, '07701000101');
    await page.goto(`${app.url}/collect/team`);
    let salesman = 100;
    for (let round = 0; round < ROUNDS; round++) {
      for (const { count, times } of lists) {
        const [row, name] = [page.getByRole('button', { name: `collector-${salesman}` }), `account-${salesman++}-`];
        await row.click({ trial: true });
        const accounts = Array.from({ length: count }, (_, n) =>
          Object.assign({}, samples[n % samples.length], { cust_acc: String(n + 1), name: name + n }),
        );
        answer('/collect/accounts', { as_of: new Date().toISOString(), accounts });
        times.push(await row.evaluate(open, name));
        await press(page, 'رجوع');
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
