import { expect, test } from 'vitest';

import { samplePhoto } from '../dev/server/core/samplePhoto';
import { testPhone as plainPhone } from '../dev/server/testPhone';
import { enter, press, pressNext } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const CAPTION = ' قلبك أولاً ويا Cardeva 10 ';

test('a carousel whose answer is lost is scheduled once, and a failed platform is published again', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000125');
  await page.getByRole('tab', { name: /الخدمات/ }).click();
  await press(page, /السوشيال ميديا/);
  await press(page, 'منشور جديد');
  await page.getByRole('radio', { name: /كارديفا/ }).click();
  await press(page, 'التالي');

  await page.getByText('كاروسيل').click();
  await press(page, 'إضافة');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'اختر صورة من التلفون')]);
  await chooser.setFiles([0, 1].map((n) => ({ name: `${n}.png`, mimeType: 'image/png', buffer: samplePhoto(n) })));
  await page.getByRole('textbox', { name: 'نص المنشور' }).fill(CAPTION);
  await expect.poll(() => page.getByRole('button', { name: /^حذف \S*\d/ }).count()).toBe(2);
  await pressNext(page, 'التالي');

  phone.server.controls.fail({ path: '/social/posts', method: 'POST', applied: true, status: 502 });
  await pressNext(page, 'جدولة المنشور');
  await page.waitForURL('**/social/post/*');
  const { body } = await plainPhone(phone.server, 1025).ask('GET', `/social/posts?q=${encodeURIComponent('قلبك أولاً')}`);
  expect(body.items).toMatchObject([{ caption: CAPTION, media_items: [{}, {}] }]);

  await fetch(`${phone.server.url}/__control/social/next`, {
    method: 'POST',
    body: JSON.stringify({ platform: 'instagram', outcome: 'failed' }),
  });
  await press(page, 'انشر هسه');
  await page.getByText(/ما اننشر على/).waitFor();
  await press(page, /جرّب مرة ثانية/);
  await page.getByRole('button', { name: 'افتحه على إنستغرام' }).waitFor();
});
