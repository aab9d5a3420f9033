import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';
import { openLeavePage, startLeave } from './startLeave';

const phone = testPhone();
const FORTY_DAYS = 40 * 86_400_000;
const leaves = () => phone.server.controls.writes().filter(({ type }) => type === 'leave.create').length;

async function typePassword(page: Page): Promise<void> {
  await page.getByText('تسجيل دخولك انتهى').waitFor();
  await page.getByRole('textbox', { name: 'كلمة المرور' }).fill('tarvo-2026');
  await press(page, 'افتح');
}

test('a session that the server has forgotten goes on with the password, and loses nothing', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000103');
  await openLeavePage(page);
  await context.setOffline(true);
  await startLeave(page, /^سنوية/, /^الأحد/);
  await press(page, 'إرسال الطلب');
  await press(page, 'تم');
  await page.evaluate("tarvoRouter.navigate('/me/feedback')");
  const idea = page.getByRole('textbox', { name: 'احچيلنا عنها' });
  await idea.fill('الخريطة تتأخر من');

  phone.server.controls.reset();
  await context.setOffline(false);
  await typePassword(page);
  await expect.poll(leaves, { timeout: 20_000 }).toBe(1);
  expect(await idea.inputValue()).toBe('الخريطة تتأخر من');

  phone.server.controls.reset();
  phone.server.controls.setClock({ offsetMs: FORTY_DAYS });
  await page.clock.setSystemTime(Date.now() + FORTY_DAYS);
  await page.goto(phone.url); // the days of grace are over as well
  await typePassword(page);
  await page.getByRole('tab', { name: 'اليوم' }).waitFor();
  expect(leaves()).toBe(0);
});
