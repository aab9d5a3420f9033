import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a founder goes from the list to a brand, and keeps the report once though the answer is lost', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000190');
  await page.getByRole('tab', { name: 'التقارير' }).click();
  await press(page, 'الفترة');
  await press(page, 'الشهر الماضي');
  await page.keyboard.press('Escape');
  await press(page, /^المبيعات، بغداد/);

  // the period came along, and what a brand sold is what its products add up to
  await page.getByRole('button', { name: 'الشهر الماضي' }).waitFor();
  const brand = page.getByRole('button', { name: /^كارديفا/ });
  const sold = (await brand.getAttribute('aria-label'))?.match(/من هدف الشركة، \D*(\d+)/)?.[1];
  await brand.click({ button: 'left', delay: 600 });
  await press(page, 'منتجاته');
  await page
    .getByText(new RegExp(`^\\D*${sold}\\D*مليون$`))
    .first()
    .waitFor();
  await press(page, 'التقارير');

  phone.server.controls.fail({ path: '/founders/saved', method: 'POST', applied: true, status: 502 });
  await press(page, 'احفظ هذا التقرير');
  await page.getByRole('textbox', { name: 'الاسم' }).fill('اجتماع الأحد');
  await press(page, 'احفظ');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await press(page, 'التقارير');
  await page.getByRole('link', { name: 'التقارير المحفوظة' }).click();

  const saved = page.getByRole('button', { name: /^اجتماع الأحد/ });
  phone.server.controls.fail({ path: '/founders/saved/*', method: 'DELETE', status: 500, times: 2 });
  await press(page, 'احذف «اجتماع الأحد»');
  await press(page, 'احذف');
  await page.getByRole('alert').waitFor();
  await saved.click(); // one, since a second match would fail here
  await page.getByRole('button', { name: 'الشهر الماضي' }).waitFor();
  expect(new URL(page.url()).search).toContain('period=last_month');
});
