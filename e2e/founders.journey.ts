import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('an alert becomes a task once, though the answer is lost, and stays when it cannot be hidden', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000190');
  const alert = page.getByRole('button', { name: /^غاستيرا معلّق يخلص/ });
  await press(page, /^مخزون يخلص/);
  await alert.click();
  await press(page, 'كلّف');
  await page.getByText('مصطفى عادل').waitFor();
  phone.server.controls.fail({ path: '/founders/tasks', method: 'POST', applied: true, status: 502 });
  await press(page, 'سوّي المهمة');
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  await context.setOffline(true);
  await press(page, 'أخفِ');
  await page.getByText(/فما انرسل شي/).waitFor();
  expect(await alert.count()).toBe(1);
  await context.setOffline(false);

  await page.getByRole('tab', { name: 'المهام' }).click();
  await page.getByRole('button', { name: /^غاستيرا معلّق.*من تنبيه المخزون/ }).click();
  await press(page, 'خلصت المهمة');
  await page.getByText(/5. مهام مفتوحة/).waitFor();
  await page.getByRole('tab', { name: 'الخالصة' }).click();
  // one, since a second match would fail here
  await page.getByRole('button', { name: /^غاستيرا معلّق/ }).waitFor();
});

test('a founder lands in the area, leaves it without a network, stays out, and comes back by hand', async () => {
  const { page, context } = await phone.open();
  const other = page.getByText('عبد الله منير', { exact: true });
  await enter(page, '07701000190');
  await page.getByRole('tab', { name: 'أنا' }).click();
  await other.waitFor();

  await context.setOffline(true);
  await press(page, /^افتح التطبيق العادي/);
  await page.getByText('أنت بدون إنترنت، وشغلك محفوظ').waitFor();
  await page.getByRole('tab', { name: 'أنا' }).click();
  await press(page, /^المؤسسين/);
  await page.getByRole('tab', { name: 'أنا' }).click();
  await page.getByText('ما كدرنا نجيب الأسماء').waitFor();
  await context.setOffline(false);
  await other.waitFor();

  const body = JSON.stringify({ employee: 1090, founder: false });
  await fetch(`${phone.server.url}/__control/founders/set`, { method: 'POST', body });
  await page.reload();
  await page.waitForURL(/\d\/(guide\/27)?$/); // Today, or the video that soon covers it
});
