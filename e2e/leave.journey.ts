import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';
import { openLeavePage, startLeave } from './startLeave';

const phone = testPhone();
const leaves = () => phone.server.controls.writes().filter(({ type }) => type === 'leave.create');
const row = (page: Page, name: RegExp) => page.getByRole('button', { name }).first();

async function attachPhotos(page: Page): Promise<void> {
  await press(page, 'إضافة صور');
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('dialog').getByRole('button', { name: 'اختر صورة من التلفون' }).click(),
  ]);
  const buffer = await page.screenshot({ type: 'jpeg' });
  const photo = (name: string) => ({ name, mimeType: 'image/jpeg', buffer });
  await chooser.setFiles([photo('one.jpg'), photo('two.jpg')]);
  await page.getByRole('img', { name: 'الصورة 2 من 2' }).waitFor();
}

test('a leave that was filed offline survives a reload, comes back with a reason, and arrives once', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000103');
  await openLeavePage(page);
  await startLeave(page, /^عمل/, /^الثلاثاء/);
  await attachPhotos(page);
  await page.getByRole('textbox', { name: 'ملاحظتك' }).fill('مؤتمر القلب بأربيل');

  await context.setOffline(true);
  await press(page, 'إرسال الطلب');
  await press(page, 'شوف طلباتي');
  await row(page, /إجازة عمل.*ينتظر الإرسال/).waitFor();
  const refusal = { error: 'validation_failed', details: { fields: [{ field: 'from', code: 'policy' }] } };
  phone.server.controls.fail({ path: '/mutations', status: 422, body: refusal });
  await context.setOffline(false);
  await page.reload();
  await row(page, /إجازة عمل.*ما انرسل/).click();
  await page.getByText('قواعد الإجازات ما تسمح بهذا').waitFor();
  expect(leaves()).toEqual([]);
  await press(page, 'تعديل');
  await page.getByRole('img', { name: 'الصورة 2 من 2' }).waitFor();
  await press(page, 'إرسال الطلب المعدّل');
  await page.waitForURL('**/requests');
  await row(page, /إجازة عمل.*عند مديرك/).click();
  const [leave, ...more] = leaves();
  expect([leave?.payload['file_ids'], more]).toEqual([[expect.any(String), expect.any(String)], []]);

  await press(page, 'سحب الطلب');
  await page.getByRole('dialog').getByRole('button', { name: 'سحب الطلب' }).click();
  await page.getByText('سحبت الطلب').waitFor();
});
