import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { idOf } from '../dev/server/people';
import { enter, press, signIn } from './enter';
import { testPhone } from './phone';
import { putAway } from './putAway';
import { openLeavePage, startLeave } from './startLeave';

const phone = testPhone();

async function fileLeave(page: Page): Promise<void> {
  await openLeavePage(page);
  await startLeave(page, /^سنوية/, /^الأحد/);
  await press(page, 'إرسال الطلب');
  await page.getByRole('button', { name: /^إجازة سنوية.*ينتظر الإرسال/ }).waitFor();
}

test('a phone that was put down keeps what was half written, and goes clean to a colleague', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000103');
  await page.evaluate("tarvoBiometrics.answer = 'user_cancel'");
  await page.getByRole('tab', { name: 'أنا' }).click();
  await page.getByRole('button', { name: /^عندك فكرة/ }).click();
  const idea = page.getByRole('textbox', { name: 'احچيلنا عنها' });
  await idea.fill('الخريطة تتأخر من');

  await putAway(page, 5);
  await page.waitForURL('**/lock');
  await press(page, 'استخدم كلمة المرور');
  await page.getByRole('textbox', { name: 'كلمة المرور' }).fill('tarvo-2026');
  await press(page, 'افتح');
  await page.waitForURL('**/me/feedback');
  expect(await idea.inputValue()).toBe('الخريطة تتأخر من');

  phone.server.controls.fail({ path: '/mutations', drop: 'before', times: 0 });
  await fileLeave(page);
  await putAway(page, 5);
  await page.getByRole('button', { name: /^مو .سارة/ }).click();
  await page.waitForURL('**/login?mode=switch');
  await signIn(page, '07701000102');
  await page.getByText('باقي إجراء واحد ما انرسل، وراح يضيع').waitFor();
  await press(page, 'كمّل بحسابي');
  await page.waitForURL('**/setup/language');
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/سارة|07701000103|\W1003\W/);

  phone.server.controls.clearFaults();
  await press(page, 'كمّل');
  await page.waitForURL('**/setup/notifications');
  await press(page, 'كمّل');
  const authors = () => phone.server.controls.writes().map(({ employee, type }) => `${employee} ${type}`);
  await expect.poll(authors, { timeout: 20_000 }).toEqual([1003, 1002].map((no) => `${idOf(no)} prefs.update`));
});
