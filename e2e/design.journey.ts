import { expect, test } from 'vitest';

import { baghdadDay } from '../dev/server/sampleTime';
import { addDays, weekdayOf } from '../src/core/format/days';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a request whose day fills while it waits on the phone is corrected, and arrives once with its photo', async () => {
  const { page, context } = await phone.open();
  const freeDays = page.getByRole('button', { name: /^\S+ \S*\d+\S* (?!.*مو متاح)/ });
  await enter(page, '07701000125');
  await page.getByRole('tab', { name: /الخدمات/ }).click();
  await page
    .getByRole('button', { name: /طلبات التصميم/ })
    .last()
    .click();
  await press(page, 'طلب جديد');
  await page.getByRole('radio', { name: 'كارديفا' }).click();
  await page.getByRole('button', { name: /^نوع التصميم/ }).click();
  await press(page, 'لافتة');
  await page.getByRole('switch').click();
  await press(page, 'التالي');

  await page.getByRole('textbox', { name: 'الوصف' }).fill('لافتة لصيدلية النور بالكرادة');
  await page.getByRole('textbox', { name: /^العرض/ }).fill('٣٠٠');
  await page.getByRole('textbox', { name: /^الارتفاع/ }).fill('٨٠٫٥');
  await page.getByRole('button', { name: 'إضافة مرفق' }).first().click();
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'اختر صورة من التلفون')]);
  await chooser.setFiles({ name: 'site.jpg', mimeType: 'image/jpeg', buffer: await page.screenshot({ type: 'jpeg' }) });
  await page.getByText('site.jpg').waitFor();
  await press(page, 'التالي');
  await freeDays.first().click();

  await context.setOffline(true);
  await press(page, 'إرسال الطلب');
  await press(page, 'تمام');
  await page.getByText('ينتظر الإرسال').first().waitFor();
  const fortnight = Array.from({ length: 16 }, (_, at) => addDays(baghdadDay(Date.now()), at));
  for (const day of fortnight.filter((each) => weekdayOf(each) !== 5))
    await fetch(`${phone.server.url}/__control/design/fillDay`, { method: 'POST', body: JSON.stringify({ day }) });
  await context.setOffline(false);
  await page.reload();

  await page.getByRole('button', { name: /ما انرسل.*فريق التصميم محجوز/ }).click();
  await page
    .getByRole('button', { name: /مو متاح/ })
    .first()
    .waitFor();
  await freeDays.last().click();
  await press(page, 'إرسال الطلب');
  await page.waitForURL('**/design/request/*');
  await page.getByText(/ينتظر موافقة/).waitFor();
  const filed = phone.server.controls.writes().filter(({ type }) => type === 'design_request.create');
  expect(filed.map(({ payload }) => [payload['field_values'], payload['attachments']])).toEqual([
    [{ width_cm: 300, height_cm: 80.5 }, { site_photo: [expect.any(String)] }],
  ]);
});
