import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';
import { openLeavePage, startLeave } from './startLeave';

const phone = testPhone();
const leaves = () => phone.server.controls.writes().filter(({ type }) => type === 'leave.create');

async function fileLeave(page: Page, kind: RegExp, weekday: RegExp, attach: () => Promise<void>): Promise<void> {
  await startLeave(page, kind, weekday);
  await attach();
  await page.getByRole('textbox', { name: 'ملاحظتك' }).fill('بأربيل');
  await press(page, 'إرسال الطلب');
  await press(page, 'تم');
}

async function pick(page: Page, source: string, file: { name: string; mimeType: string; buffer: Buffer }) {
  const button = page.getByRole('dialog').getByRole('button', { name: source });
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button.click()]);
  await chooser.setFiles(file);
}

test('what was filed offline with its papers arrives once and in order, though the app was closed on the way', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000103');
  await openLeavePage(page);

  await context.setOffline(true);
  await fileLeave(page, /^مرضية/, /^الأحد/, async () => {
    await press(page, 'إضافة ملف');
    await pick(page, 'اختر ملف PDF', { name: 'r.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  });
  const photo = await page.screenshot({ type: 'jpeg' });
  await fileLeave(page, /^عمل/, /^الاثنين/, async () => {
    await press(page, 'إضافة صور');
    await pick(page, 'اختر صورة من التلفون', { name: 'p.jpg', mimeType: 'image/jpeg', buffer: photo });
    await page.getByRole('img', { name: 'الصورة 1 من 1' }).waitFor();
  });

  phone.server.controls.fail({ path: '/mutations', drop: 'after', times: 0 });
  await context.setOffline(false);
  await expect.poll(leaves, { timeout: 20_000 }).toHaveLength(1); // the phone does not know it yet
  await page.close();
  phone.server.controls.clearFaults();

  const next = await context.newPage();
  await next.goto(`${phone.url}/leave`);
  const row = (name: RegExp) => next.getByRole('button', { name });
  await row(/^إجازة مرضية.*عند مديرك/).waitFor();
  await row(/^إجازة عمل.*عند مديرك/)
    .first()
    .waitFor();
  expect(leaves().map(({ payload }) => payload)).toMatchObject([
    { special_reason: 'sickness', medical_report_file_id: expect.any(String) },
    { leave_type: 'work_leave', file_ids: [expect.any(String)] },
  ]);
});
