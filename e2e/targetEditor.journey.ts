import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';
import { putAway } from './putAway';

const phone = testPhone();

test('a notice opens the targets that are missing; what is typed outlasts the lock and a lost answer, and counts for all', async () => {
  const { page } = await phone.open();
  const { controls } = phone.server;
  await enter(page, '07701000101');
  await page.getByRole('tab', { name: /الوارد/ }).click();
  await page
    .getByRole('button', { name: /ديرمالين/ })
    .first()
    .click();
  const pieces = page.getByRole('textbox', { name: 'ديرمالين 15' });
  await pieces.fill('٤٠٠');
  await page.getByRole('textbox', { name: 'ديرمالين 30' }).fill('350');

  // behind the lock the form stays, and the newest answer that follows takes nothing from it
  await page.evaluate("tarvoBiometrics.answer = 'user_cancel'");
  await putAway(page, 5);
  await page.waitForURL('**/lock');
  await press(page, 'استخدم كلمة المرور');
  await page.getByRole('textbox', { name: 'كلمة المرور' }).fill('tarvo-2026');
  await press(page, 'افتح');
  await page.waitForURL('**/targets/brand/**');
  await expect.poll(() => controls.requests({ path: '/sales/targets/brand/b-dermalin' }).length).toBeGreaterThan(1);
  expect(await pieces.inputValue()).toBe('400');

  controls.fail({ path: '/sales/targets/brand', method: 'POST', cut: true, times: 2 });
  await press(page, 'احفظه للكل');
  await page.getByText(/ما وصل رد/).waitFor();
  await press(page, 'احفظه للكل');
  await page.waitForURL('**/inbox');

  await page.evaluate('tarvoRouter.navigate("/targets/history?brand_id=b-dermalin")');
  await page.getByText(/ديرمالين 15.*400/).waitFor();
});
