import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press, signIn } from './enter';
import { testPhone } from './phone';
import { openLeavePage, startLeave } from './startLeave';

const phone = testPhone();
const VAULT_KEY = 'secure/tarvo.vault-key.v1';

/** Whatever can still be opened of the employee's data. */
const remains = (page: Page): Promise<string[]> =>
  page.evaluate(() => Object.keys(localStorage).filter((name) => /vault|refresh_token/.test(name)));

/** Nothing runs any more once this was deleted, until the process is killed. */
const hangAfterDeleting = (page: Page, entry: string): Promise<void> =>
  page.evaluate((name) => {
    const remove = Storage.prototype.removeItem;
    Storage.prototype.removeItem = function (key) {
      remove.call(this, key);
      if (key === name) for (;;) Date.now();
    };
  }, entry);

test('a session that the office has ended takes its data along, though the app is killed meanwhile', async () => {
  const { page, context } = await phone.open();
  await signIn(page, '07701000103');
  await page.waitForURL('**/setup/language');
  await press(page, 'كمّل');
  await page.waitForURL('**/setup/notifications');
  expect(await remains(page)).toContain(VAULT_KEY);

  await hangAfterDeleting(page, VAULT_KEY);
  const renderer = await context.newCDPSession(page);
  phone.server.controls.revoke({ employee: 1003 });
  const refused = page.waitForResponse((answer) => answer.status() === 401);
  const killed = page.waitForEvent('crash');
  press(page, 'كمّل').catch(() => undefined); // never gets an answer
  await refused;
  renderer.send('Page.crash').catch(() => undefined);
  await killed;
  await page.close();

  const next = await context.newPage();
  const remainedAtReport: string[][] = [];
  await next.route('**/devices/wiped', async (route) => {
    remainedAtReport.push(await remains(next));
    await route.continue();
  });
  await next.goto(phone.url);
  await expect.poll(phone.server.controls.wiped, { timeout: 20_000 }).toMatchObject([{ wipe: 'session' }]);
  expect([remainedAtReport, await remains(next)]).toEqual([[[]], []]);

  await press(next, 'دخول'); // the notice says what has happened, and leads to the form
  await signIn(next, '07701000103');
  await next.waitForURL('**/setup/language');
});

test('a dismissed employee’s phone is emptied as soon as it has a signal, and what waited on it is not sent', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000111');
  await openLeavePage(page);
  await context.setOffline(true);
  await startLeave(page, /^سنوية/, /^الأحد/);
  await press(page, 'إرسال الطلب');
  await press(page, 'تم');

  const { controls } = phone.server;
  controls.revoke({ employee: 1011, reason: 'terminated', wipe: 'all_local_data', blocked: true });
  await context.setOffline(false);
  await page.getByText('بيانات تارفو انحذفت من هذا التلفون').waitFor();
  await expect.poll(controls.wiped).toContainEqual(expect.objectContaining({ wipe: 'all_local_data' }));
  expect(await remains(page)).toEqual([]);
  expect(controls.writes().filter(({ type }) => type === 'leave.create')).toEqual([]);

  await page.goto(`${phone.url}/leave`);
  await page.waitForURL('**/login');
  expect(await page.locator('body').textContent()).not.toContain('نور');
  await signIn(page, '07701000111');
  await page.getByText('الإدارة سجّلت خروجك من هذا التلفون').waitFor();
  expect(await remains(page)).toEqual([]);
});
