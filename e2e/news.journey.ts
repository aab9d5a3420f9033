import { expect, test } from 'vitest';

import { enter, press, pressNext } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const posts = () => phone.server.controls.writes().filter(({ type }) => type === 'news.create');

test('a post with photos is queued offline, corrected, and arrives once although its answer is lost', async () => {
  const { page, context } = await phone.open();
  const title = page.getByRole('textbox', { name: 'العنوان بالعربي' });
  await enter(page, '07701000102');
  await page.getByRole('tab', { name: 'الخدمات' }).click();
  await press(page, /منشوراتي/);
  await press(page, 'منشور جديد');
  await pressNext(page, 'التالي: المحتوى');
  await title.fill('صور المؤتمر');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'إضافة صور')]);
  const buffer = await page.screenshot({ type: 'jpeg' });
  await chooser.setFiles(['one.jpg', 'two.jpg'].map((name) => ({ name, mimeType: 'image/jpeg', buffer })));
  await page.getByRole('img', { name: 'صورة 2' }).waitFor();

  await context.setOffline(true);
  await pressNext(page, 'التالي: المعاينة');
  await pressNext(page, /^انشر/);
  await press(page, 'تمام');
  const card = page.getByLabel(/ينتظر الإرسال.*صور المؤتمر/).locator('..');
  await card.getByRole('button', { name: 'تعديل' }).click();
  await pressNext(page, 'التالي: المحتوى');
  await page.getByText('صورتين من قبل تبقى ويا المنشور.').waitFor();
  await title.fill('صور مؤتمر أربيل');
  await pressNext(page, 'التالي: المعاينة');
  await pressNext(page, /^انشر/);
  await press(page, 'شوف منشوراتي');

  phone.server.controls.fail({ path: '/mutations', drop: 'after' });
  await context.setOffline(false);
  await expect.poll(posts, { timeout: 20_000 }).toHaveLength(1);
  await page.getByRole('button', { name: /اننشر،.*صور مؤتمر أربيل/ }).click({ timeout: 45_000 });
  await page.getByRole('button', { name: 'صورة 2' }).waitFor();
  expect(posts().map(({ payload }) => payload['attachments'])).toEqual([[expect.any(String), expect.any(String)]]);
});
