import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const CLIENT = 'صيدلية النهرين';

test('free goods are asked for once although their items fail at first, and a manager approves them', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000103');
  await page.evaluate("tarvoRouter.push('/services')");
  await press(page, /^طلبات البونص/);
  await press(page, /^طلب جديد/);
  await page.getByRole('radio', { name: 'كارديفا' }).click();
  await page.getByRole('radio', { name: 'صيدلية' }).click();
  await press(page, 'التالي');
  await page.getByRole('textbox', { name: 'اسم الزبون' }).fill(CLIENT);
  await press(page, 'التالي');
  await press(page, 'زيد Cardeva 10');
  await press(page, 'زيد Cardeva 10');
  await press(page, 'التالي');
  await press(page, 'افتح الكاميرا');
  await press(page, 'صوّر');
  await page.getByRole('img', { name: 'صورة 1' }).waitFor();

  phone.server.controls.fail({ path: '/rest/v1/bonus_request_items', method: 'POST', status: 500 });
  await press(page, 'أرسل الطلب');
  await page.getByText('الطلب وصل، ومواده بعدها ما تأكدت.').waitFor();
  await press(page, 'أرسل الطلب');
  await page.getByRole('heading', { name: CLIENT }).waitFor();
  await page
    .getByText(/كارديفا .*10/)
    .last()
    .waitFor();
  const address = new URL(page.url()).pathname;
  await press(page, 'رجوع');
  expect(await page.getByRole('button', { name: CLIENT }).count()).toBe(1);

  const manager = await phone.open();
  await enter(manager.page, '07701000101');
  await manager.page.evaluate(`tarvoRouter.push('${address}')`);
  await press(manager.page, 'اقبل');
  await manager.page.getByText('تقبل كل المواد بالكميات المطلوبة؟').waitFor();
  await press(manager.page, 'اقبل');
  await manager.page.getByText('المقبول: 2').waitFor();
});
