import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const NAME = 'صيدلية نبع الفرات';

test('a pharmacy is added offline, noted and visited, and arrives once although an answer is lost', async () => {
  const { page, context } = await phone.open();
  const posts = (end: string) =>
    phone.server.controls.requests().filter(({ method, path }) => method === 'POST' && path.endsWith(end));
  async function photograph(accuracy: number): Promise<void> {
    await page.evaluate(`tarvoLocation.set({ accuracy: ${accuracy} })`);
    await press(page, 'افتح الكاميرا');
    await press(page, 'صوّر');
  }
  await enter(page, '07701000103');
  await page.evaluate(`tarvoRouter.push('/clients')`);
  await press(page, 'زبون جديد');
  await page.getByRole('radio', { name: 'صيدلية' }).click();
  await page.getByRole('textbox', { name: 'الاسم بالعربي' }).fill('صيدليه الشفاء');
  await page.getByText('نفس الاسم').first().waitFor();
  await press(page, 'ضيف الزبون');
  await page.getByText('هذا الزبون موجود').waitFor();
  await page.keyboard.press('Escape');
  await photograph(180);
  await page.getByText('دقته أسوأ من 100 م').waitFor();

  await context.setOffline(true);
  await page.getByRole('textbox', { name: 'الاسم بالعربي' }).fill(NAME);
  await photograph(9);
  await page.getByRole('button', { name: 'صوّر مرة ثانية' }).waitFor();
  await press(page, 'ضيف الزبون');
  await press(page, 'افتح الملف');
  await press(page, 'ضيف ملاحظة');
  await page.getByRole('dialog').getByRole('textbox').fill('يفتح بعد العصر');
  await press(page, 'احفظ الملاحظة');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByText('يفتح بعد العصر').waitFor();
  const file = new URL(page.url()).pathname;
  await page.getByRole('button', { name: 'ابدأ الزيارة' }).dblclick();
  await page.getByRole('button', { name: 'ابدأ الزيارة' }).waitFor({ state: 'hidden' });

  phone.server.controls.fail({ path: '/field/clients/new', drop: 'after' });
  await context.setOffline(false);
  await expect
    .poll(() => posts('/notes').length > 0 && posts('/field/visits').length > 0, { timeout: 45_000 })
    .toBe(true);
  expect(posts('/clients/new')).toHaveLength(2);
  await page.goto(phone.url + file);
  await page.getByRole('button', { name: 'كمّل الزيارة' }).waitFor();
  await page.getByText(/سارة.*اليوم/).waitFor();
  await page.evaluate(`tarvoRouter.push('/clients')`);
  await page.getByRole('textbox', { name: 'دوّر بقائمتك' }).fill(NAME);
  await expect.poll(() => page.getByRole('button', { name: new RegExp(NAME) }).count()).toBe(1);
});
