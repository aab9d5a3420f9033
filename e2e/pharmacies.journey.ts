import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('Sara narrows her pharmacies, gets a page at the second try, and without a connection still has what she saw', async () => {
  const { page, context } = await phone.open();
  const row = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) }).first();
  const end = page.getByText('حصتنا هي نسبة برانداتنا');
  const again = page.getByRole('button', { name: 'ما تحمّل الباقي. جرّب مرة ثانية' });
  await enter(page, '07701000103');
  await page.getByRole('tab', { name: /^الخدمات/ }).click();
  await press(page, /^صيدلياتي/);

  await row('صيدلية الغدير').waitFor();
  phone.server.controls.fail({ path: '/field/pharmacies', method: 'GET', status: 500 });
  await page.mouse.move(195, 500);
  const readOn = async (wanted: typeof end) => {
    await page.mouse.wheel(0, 1500);
    return wanted.isVisible();
  };
  await expect.poll(() => readOn(again), { interval: 150, timeout: 20_000 }).toBe(true);
  await again.click();
  await again.waitFor({ state: 'hidden' });
  await expect.poll(() => readOn(end), { interval: 150, timeout: 20_000 }).toBe(true);

  await page.mouse.wheel(0, -50_000);
  await press(page, 'الحالة');
  await page.getByRole('radio', { name: 'بدون طلب من 60 يوم' }).click();
  await row('صيدلية الغدير').click();
  await page.getByText('منو يشتغل عليها').waitFor();
  await page.goBack();

  await context.setOffline(true);
  await row('صيدلية الغدير').click();
  await page.getByText('هذا آخر تحديث وصلك').last().waitFor();
  await page.getByText('منو يشتغل عليها').last().waitFor();
  await page.goBack();
  await press(page, 'المنطقة');
  await page.getByRole('radio', { name: 'المنصور' }).click();
  // the server cannot be asked, so it is said how far the phone has looked
  await page.getByText(/^دوّرنا بأول .?50.? صيدلية بس/).waitFor();
  await row('صيدلية الغدير').waitFor();
});
