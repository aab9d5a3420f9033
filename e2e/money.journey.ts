import { expect, test } from 'vitest';

import { testPhone as testApi } from '../dev/server/testPhone';
import { enter } from './enter';
import { testPhone } from './phone';
import { useEverything } from './useEverything';

const phone = testPhone();
const AMOUNT = 987_654_321;
const SLIPPED = { net_iqd: AMOUNT, sales: { amount: AMOUNT, currency: 'IQD' } };

test.each([
  [1003, '07701000103'],
  [1002, '07701000102'],
])('%i sees no money on any page that the servers slip into their answers', async (employee, mobile) => {
  const { page } = await phone.open();
  await enter(page, mobile);
  phone.server.controls.fail({ path: '*', method: 'GET', times: 0, merge: SLIPPED });
  const shown: string[] = [];
  await useEverything(page, phone.server.state, employee, async (path) => {
    if (/987[,٬]?654/.test((await page.locator('body').textContent()) ?? '')) shown.push(path);
  });
  const { text } = await testApi(phone.server, employee).ask('GET', '/bootstrap');
  expect([text.includes(String(AMOUNT)), shown]).toEqual([true, []]);
});
