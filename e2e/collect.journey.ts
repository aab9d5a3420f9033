import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const button = (page: Page, name: RegExp) => page.getByRole('button', { name }).first();
const printJobs = (page: Page) => page.evaluate<number>('tarvoBluetooth.jobs.length');

test('a payment whose answer was lost is sent again, ends as one receipt, and is printed', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000140');
  await page.getByText('تحصيل اليوم').waitFor();
  await page.evaluate("tarvoRouter.navigate('/collect')");
  await page.getByRole('tab', { name: 'الحسابات' }).click();
  await button(page, /مذخر دجلة.*د\.ع/).click();
  await press(page, 'استلام دفعة');
  await page.getByRole('checkbox').nth(0).click();
  await page.getByRole('checkbox').nth(1).click();
  await page.getByRole('radio', { name: 'جزء' }).nth(1).click();
  await page.getByRole('textbox', { name: 'المبلغ المدفوع' }).fill('10000');
  await press(page, 'حصّل');
  await page.getByRole('textbox', { name: 'خصم %' }).fill('٢٫٥');

  phone.server.controls.fail({ path: '/collect/receipts', method: 'POST', applied: true, status: 502, times: 2 });
  await press(page, 'احفظ وأصدر الوصل');
  await page.getByText(/ما وصل رد/).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await press(page, 'حصّل');
  await button(page, /احفظ وأصدر الوصل/).dblclick();
  await page.waitForURL('**/collect/receipt/*');

  await press(page, 'طابعة الوصولات');
  await press(page, 'دوّر على طابعة');
  await press(page, 'Counter 80');
  await page.getByText(/انربطت/).waitFor();
  await page.goBack();
  await press(page, 'اطبع');
  await expect.poll(() => printJobs(page), { timeout: 20_000 }).toBe(1);
  await page.evaluate("tarvoRouter.navigate('/collect/account/41020')");
  await button(page, /PAY-/).waitFor();
  expect(await page.getByRole('button', { name: /PAY-/ }).count()).toBe(1);
});
