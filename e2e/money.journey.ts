import { expect, test } from 'vitest';

import { testPhone as testApi } from '../dev/server/testPhone';
import { enter } from './enter';
import { testPhone } from './phone';
import { putAway } from './putAway';
import { readPhone } from './readPhone';
import { useEverything } from './useEverything';

const phone = testPhone();
const AMOUNT = 987_654_321;
const SLIPPED = { net_iqd: AMOUNT, sales: { amount: AMOUNT, currency: 'IQD' } };

test.each([
  [1003, '07701000103'],
  [1002, '07701000102'],
])('%i has no money that the servers slip into their answers, on no page and not in the store', async (no, mobile) => {
  const { page } = await phone.open();
  phone.server.controls.fail({ path: '*', method: 'GET', times: 0, merge: SLIPPED });
  await enter(page, mobile);
  const shown: string[] = [];
  await useEverything(page, phone.server.state, no, async (path) => {
    if (/987[,٬]?654/.test((await page.locator('body').textContent()) ?? '')) shown.push(path);
  });
  const { text } = await testApi(phone.server, no).ask('GET', '/bootstrap');
  expect([text.includes(String(AMOUNT)), shown]).toEqual([true, []]);

  await putAway(page, 0); // what is kept in memory is written when the app leaves the screen
  const places = Object.entries(await readPhone(page));
  const placesWith = (word: string) => places.flatMap(([place, stored]) => (stored.includes(word) ? [place] : []));
  expect([placesWith('/me/details'), placesWith(String(AMOUNT))]).toEqual([['rows'], []]);
});
