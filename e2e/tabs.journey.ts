import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { testPhone } from './phone';

const phone = testPhone();

/** Signs in on a new phone and goes through the first set-up as quickly as it can be done. */
async function enter(page: Page): Promise<void> {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  await page.getByRole('textbox', { name: 'رقم الهاتف' }).fill('07701000103');
  await page.getByRole('textbox', { name: 'كلمة المرور' }).fill('tarvo-2026');
  await press('دخول');
  for (const [step, go] of [
    ['language', 'كمّل'],
    ['notifications', 'كمّل'],
    ['biometrics', 'فعّل البصمة'],
    ['library', 'كمّل'],
    ['tour', 'يلّا نبدأ'],
  ] as const) {
    await page.waitForURL(`**/setup/${step}`);
    await press(go);
  }
  await page.waitForURL('**/guide/27'); // shown once
  await page.goBack();
}

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

test('the dock makes room for reading, keeps every place, and counts what was read at once', async () => {
  const { fill: fillUp } = phone.server.controls;
  fillUp({ collection: 'inbox', employee: '1003', count: 60 });
  const { page } = await phone.open();
  await enter(page);
  await tab(page, 'الوارد، 64').click();
  await page
    .getByRole('button', { name: /ما مقروء/ })
    .first()
    .click();
  await tab(page, 'الوارد، 63').click();

  await page.mouse.move(195, 400);
  for (const _ of [1, 2, 3, 4]) await page.mouse.wheel(0, 150);
  const dock = page.getByRole('tablist', { includeHidden: true });
  await expect.poll(() => dock.getAttribute('aria-hidden')).toBe('true');
  await page.mouse.wheel(0, -60);
  await expect.poll(() => dock.getAttribute('aria-hidden')).toBeNull();

  await tab(page, 'أنا').click();
  await page.getByRole('button', { name: /دليل تارفو/ }).click();
  await page.waitForURL('**/me/guide');
  await tab(page, 'اليوم').click();
  await tab(page, 'أنا').click();
  expect(new URL(page.url()).pathname).toBe('/me/guide');
  await tab(page, 'أنا').click();
  await page.waitForURL('**/me');

  await page.goto(`${phone.url}/a/link/from/elsewhere`);
  await page.waitForURL((url) => url.pathname === '/');
});
