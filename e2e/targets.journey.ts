import { expect, test } from 'vitest';

import { targetHistoryOf, targetOf } from '../dev/server/company/targets';
import { idOf, personOf } from '../dev/server/people';
import { monthAt } from '../dev/server/sampleTime';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const targetNow = () => {
  const { state } = phone.server;
  return targetOf(state, personOf(state, 1003), 'CARD-5', monthAt(state))?.pieces;
};

test('targets that were changed offline outlast a restart, and a lost answer saves them once', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000101');
  await page.goto(`${phone.url}/targets`);
  await press(page, /سارة حسن.*منتجات/);
  const figure = page.getByRole('textbox', { name: /كارديفا 5/ });
  await figure.waitFor();

  await context.setOffline(true);
  await figure.fill('٣٠٠');
  await press(page, /كارديفا 10.*\+/);
  await page.getByText('تغييراتك تنتظرك هنا').waitFor();
  const address = page.url();
  await page.close();

  await context.setOffline(false);
  const next = await context.newPage();
  await next.goto(address);
  await next.getByRole('textbox', { name: /كارديفا 5/ }).waitFor();
  expect(await next.getByRole('textbox', { name: /كارديفا 5/ }).inputValue()).toBe('300');
  await press(next, 'راجع التغييرات');
  await next.waitForURL('**/targets/review?*');
  const total = next.getByText('مجموع الفريق').last().locator('..');
  const planned = await total.innerText();
  expect(planned).toMatch(/\d,\d{3}/);

  const before = targetHistoryOf(phone.server.state).length;
  phone.server.controls.fail({ path: '/sales/targets/bulk', drop: 'after', times: 0 });
  await press(next, 'احفظ الأهداف');
  await next.getByText(/^ما وصل رد/).waitFor();
  expect(targetNow()).toBe(300);
  const saved = targetHistoryOf(phone.server.state).length;
  expect(saved).toBeGreaterThan(before);
  // the board was read again, and the change must not be counted twice
  await expect.poll(() => total.innerText(), { timeout: 10_000 }).toBe(planned);
  phone.server.controls.clearFaults();

  await next.getByRole('button', { name: 'احفظ الأهداف' }).last().dblclick();
  await next.getByText('انحفظت الأهداف').first().waitFor();
  expect(targetHistoryOf(phone.server.state)).toHaveLength(saved);
  expect(targetHistoryOf(phone.server.state).at(-1)).toMatchObject({ holder: idOf(1003), by: idOf(1001) });

  // the page leads back to her figures, where nothing waits any more
  await next.getByText('غيّر رقم حتى تكمل').waitFor();
});
