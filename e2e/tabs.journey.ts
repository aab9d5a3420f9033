import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

test('the dock makes room for reading, every place is kept, back leads to it, and what was read counts at once', async () => {
  const { fill: fillUp } = phone.server.controls;
  fillUp({ collection: 'inbox', employee: 1003, count: 60 });
  const { page } = await phone.open();
  await enter(page, '07701000103');
  const unread = page.getByRole('tab', { name: /^الوارد، \d+/ });
  const countOf = async () => Number((await unread.getAttribute('aria-label'))?.replace(/\D/g, ''));
  await unread.click();
  const before = await countOf();
  await page
    .getByRole('button', { name: /ما مقروء/ })
    .first()
    .click();
  await expect.poll(countOf).toBe(before - 1);
  await unread.click();

  await page.mouse.move(195, 400);
  const dock = page.getByLabel('أقسام التطبيق');
  const readOn = async () => {
    await page.mouse.wheel(0, 150); // a page that has just been uncovered takes nothing for a moment
    return dock.getAttribute('aria-hidden');
  };
  await expect.poll(readOn).toBe('true');
  await page.mouse.wheel(0, -60);
  await expect.poll(() => dock.getAttribute('aria-hidden')).toBeNull();

  await tab(page, 'أنا').click();
  await page.getByRole('button', { name: /دليل تارفو/ }).click();
  await page.waitForURL('**/me/guide');

  // from a page of another tab, from a tab's first page, and by the browser's own button
  for (const [kind, opened, back] of [
    ['field.daily_summary', '/field/visits', () => press(page, 'رجوع')],
    ['unknown', '/inbox', () => page.evaluate('tarvoRouter.back()')],
    ['event.full', '/doctor-events', () => page.goBack()],
  ] as const) {
    await page.evaluate(`tarvoNotifications.tap('${kind}', { kind: '${kind}' })`);
    await page.waitForURL(`**${opened}`);
    await back();
    await page.waitForURL('**/me/guide');
  }

  await tab(page, 'اليوم').click();
  await tab(page, 'أنا').click();
  expect(new URL(page.url()).pathname).toBe('/me/guide');
  await tab(page, 'أنا').click();
  await page.waitForURL('**/me');

  await page.goto(`${phone.url}/a/link/from/elsewhere`);
  await page.waitForURL((url) => url.pathname === '/');

  // a name arrives as it was written, also one that looks like an address
  await page.goto(`${phone.url}/file/none?title=${encodeURIComponent('خصم 50%20')}`);
  await page.getByText('خصم 50%20').waitFor();
});

test('a link to a refused page leaves nothing behind in a tab that was never opened', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000111');
  for (const refused of ['/field/daily', '/erp']) {
    await page.goto(phone.url + refused);
    await page.waitForURL((url) => url.pathname === '/');
    await tab(page, 'الخدمات').click();
    await page.getByRole('heading', { name: 'الخدمات' }).waitFor();
    expect(new URL(page.url()).pathname).toBe('/services');
  }
});
