import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a manager finds who loses pay over the last month, and a month that the phone lacks never shows the other one', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000101');
  await press(page, /^قواعد شهر الكل/);
  const months = page.getByRole('tablist').filter({ hasText: 'لحد هسه' }).getByRole('tab');
  const tally = page.getByLabel(/^خصم \d/);
  await tally.waitFor();

  await context.setOffline(true);
  await months.last().click();
  await page.getByText('بعده مو بتلفونك').waitFor();
  expect(await tally.count()).toBe(0);
  await months.first().click();
  await tally.waitFor();

  await context.setOffline(false);
  await months.last().click();
  await page.getByText('الشهر انغلق').waitFor();
  await press(page, /^⁨علي فاضل/);
  await page.getByLabel(/^المبيعات من الهدف.*على الأقل.*انخصم$/).waitFor();
  await press(page, /^ملاحظات مهمة على الزيارات/);
  await page.getByText('بدأت بعيد عن الزبون', { exact: true }).first().waitFor();
  expect(new URL(page.url()).pathname).toBe('/kpi/strong-visits');
});
