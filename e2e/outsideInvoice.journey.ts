import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { personOf } from '../dev/server/people';
import { decideAs } from '../dev/server/requests/decide';
import { requestsOf } from '../dev/server/requests/request';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const filed = () => phone.server.controls.writes().filter(({ type }) => type === 'outside_invoice.create');

async function addPhoto(page: Page): Promise<void> {
  await press(page, 'إضافة ملف');
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('dialog').getByRole('button', { name: 'اختر صورة من التلفون' }).click(),
  ]);
  await chooser.setFiles({
    name: 'invoice.jpg',
    mimeType: 'image/jpeg',
    buffer: await page.screenshot({ type: 'jpeg' }),
  });
  await page.getByRole('img', { name: 'صورة الفاتورة 1' }).waitFor();
}

test('an invoice whose answer was lost arrives once, and counts towards the target when it is approved', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000103');
  await page.goto(`${phone.url}/targets`);
  await press(page, 'أضف فاتورة خارجية');
  await page.getByRole('textbox', { name: 'قطع كارديفا 5' }).fill('٢٤');
  await press(page, /^الزبون/);
  await page.getByRole('textbox', { name: 'دوّر بالاسم' }).fill('الشفاء');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^صيدلية الشفاء/ })
    .first()
    .click();
  await press(page, /^تاريخ الفاتورة/);
  await page.getByRole('dialog').getByRole('radio', { disabled: false }).last().click();
  await addPhoto(page);

  phone.server.controls.fail({ path: '/mutations', drop: 'after' });
  await press(page, 'إرسال الطلب');
  await page.waitForURL('**/targets');
  await page.goto(`${phone.url}/requests`);
  await page.getByRole('button', { name: /فاتورة خارجية.*الشفاء.*عند المشرف/ }).waitFor();
  expect(filed().map(({ payload }) => payload)).toMatchObject([
    { crm_client_id: expect.any(String), lines: [{ sku_code: 'CARD-5', pieces: 24 }] },
  ]);

  const { state } = phone.server;
  const request = [...requestsOf(state).values()].at(-1);
  if (request) decideAs(state, request, personOf(state, 1002), 'approve', null);
  await page.goto(`${phone.url}/targets`);
  await page
    .getByText(/\+24.*خارج فيندارو/)
    .first()
    .waitFor();
  await press(page, 'الفواتير الخارجية');
  await page
    .getByText(/الشفاء/)
    .first()
    .waitFor();
});
