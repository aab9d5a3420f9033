import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test("the country manager's day has the teams' sales; a year that fails shows no other figures, and comes with the network", async () => {
  const { page, context } = await phone.open();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last().click();
  const failed = page.getByRole('heading', { name: 'أرقام المبيعات ما وصلت' });
  const net = page.getByLabel(/صافي المبيعات لغاية/);
  await enter(page, '07701000101');
  await net.waitFor();
  const quarter = await net.innerText();

  await context.setOffline(true);
  await tab('سنة');
  await failed.waitFor();
  expect(await net.count()).toBe(0);
  await tab('ربع');
  expect(await net.innerText()).toBe(quarter);

  await tab('سنة');
  await failed.waitFor();
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).search));
  await context.setOffline(false);
  await net.waitFor();
  expect(await net.innerText()).not.toBe(quarter);
  expect(asked.filter((query) => query.includes('YTD'))).toHaveLength(2); // one of each source

  await press(page, /^.?كارديفا.?، .*%/);
  await page.waitForURL((url) => url.searchParams.get('brand_id') === 'b-cardeva'); // it follows the page
});
