import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a supervisor resolves a flag at the second try, and no day shows another day’s figures', async () => {
  const { page, context } = await phone.open();
  const preset = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  const tiles = page.getByLabel(/للانتباه$/);
  const card = page.getByRole('button', { name: /انتقل لمجمع الحارثية/ });
  await enter(page, '07701000102');
  await page.getByRole('tab', { name: /^الخدمات/ }).click();
  await press(page, /^التقرير اليومي/);

  await card.click();
  phone.server.controls.fail({ path: '/field/team/client-flags/cf-1003/resolve', status: 500 });
  await press(page, 'أشّرها محلولة');
  await page.getByText('ما كدرنا نأكدها').waitFor();
  const readAgain = page.waitForResponse(
    async (answer) =>
      answer.url().includes('/field/daily?') && answer.status() === 200 && !(await answer.text()).includes('cf-1003'),
  );
  await press(page, 'أشّرها محلولة');
  await card.waitFor({ state: 'hidden' });
  await readAgain;

  phone.server.controls.fail({ path: '/field/daily', method: 'GET', status: 500 });
  await preset('أمس');
  await page.getByRole('button', { name: 'جرّب مرة ثانية' }).waitFor();
  expect(await tiles.count()).toBe(0);
  await press(page, 'جرّب مرة ثانية');
  await tiles.waitFor();

  await context.setOffline(true);
  await press(page, 'اليوم السابق');
  await page.getByText('يطلع بس اللي تحمّل من قبل').waitFor();
  expect(await tiles.count()).toBe(0);
  await preset('اليوم');
  await tiles.waitFor();
  expect(await card.count()).toBe(0);
});
