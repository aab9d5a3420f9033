import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { press, signIn } from './enter';
import { testPhone } from './phone';
import { putAway } from './putAway';

const phone = testPhone();

/** Whatever can still be opened of the employee's data. */
const remains = (page: Page): Promise<string[]> =>
  page.evaluate(() => Object.keys(localStorage).filter((name) => /vault|refresh_token/.test(name)));

test('a session that the office has ended takes its data along, also when the app is closed meanwhile', async () => {
  const { page, context } = await phone.open();
  await signIn(page, '07701000103');
  await page.waitForURL('**/setup/language');
  expect(await remains(page)).toContain('secure/tarvo_refresh_token_v2');

  const { revoke, wiped } = phone.server.controls;
  const remainedAtReport: string[][] = [];
  await context.route('**/devices/wiped', async (route) => {
    const found = await remains(route.request().frame().page()).catch(() => null);
    if (!found) return; // closed before it was sent
    remainedAtReport.push(found);
    await route.continue();
  });
  revoke({ employee: '1003' });
  const refused = page.waitForResponse((answer) => answer.status() === 401);
  await putAway(page, 4);
  await refused;
  await page.close();

  const next = await context.newPage();
  await next.goto(phone.url);
  await expect.poll(wiped, { timeout: 20_000 }).toMatchObject([{ wipe: 'session' }]);
  expect([remainedAtReport, await remains(next)]).toEqual([[[]], []]);

  await press(next, 'دخول'); // the notice says what has happened, and leads to the form
  await signIn(next, '07701000103');
  await next.waitForURL('**/setup/language');
});
