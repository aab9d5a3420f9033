import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('the country manager follows a province, and a period that fails shows no other figures in its place', async () => {
  const { page, context } = await phone.open();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last().click();
  const baghdad = page.getByRole('button', { name: /^بغداد،/ });
  // on the first morning of a year nothing has been sold in it yet
  const invoice = { method: 'POST', body: JSON.stringify({ source: 'erp' }) };
  await fetch(`${phone.server.url}/__control/company/invoice`, invoice);
  await enter(page, '07701000101');
  await page.getByRole('tab', { name: /^الخدمات/ }).click();
  await press(page, /^مبيعات ألفا/);
  await page.getByText('أشهر الربع').waitFor();

  await tab('المحافظات');
  await tab('سنة');
  await baghdad.click();
  await press(page, /^افتح/);
  await page.getByText(/^المنتجات في/).waitFor();
  expect(await page.getByRole('tab', { name: 'سنة', exact: true }).last().getAttribute('aria-selected')).toBe('true');
  await page.goBack();
  await page.getByText(/^المنتجات في/).waitFor({ state: 'hidden' }); // both pages have the tabs

  await context.setOffline(true);
  await tab('شهر');
  await page.getByRole('button', { name: 'جرّب مرة ثانية' }).waitFor();
  expect(await baghdad.count()).toBe(0);
  await tab('سنة');
  await baghdad.waitFor();
  await page.getByText('ما عندك إنترنت. هذا آخر تحديث وصلك').waitFor();
});
