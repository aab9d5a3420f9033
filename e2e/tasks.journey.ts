import { expect, test } from 'vitest';

import { samplePdf } from '../dev/server/core/samplePdf';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const reports = () => phone.server.controls.writes().filter(({ type }) => type === 'task.done');

test('a report that is refused keeps its proof, waits for the line, and arrives once', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000103');
  await press(page, /^المهام/);
  await press(page, /بروشورات كارديفا/);
  await press(page, 'ضيف إثبات');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'اختر ملف PDF أو إكسل')]);
  await chooser.setFiles({ name: 'clinics.pdf', mimeType: 'application/pdf', buffer: samplePdf('Clinics') });

  phone.server.controls.fail({ path: '/mutations', status: 403, body: { error: 'forbidden' } });
  await press(page, 'أرسل التقرير');
  await page.getByText('ما عندك صلاحية لهذا').waitFor();

  await context.setOffline(true);
  await press(page, 'أرسل التقرير');
  await page.getByText('انحفظ بتلفونك، وينرسل وحده').waitFor({ timeout: 20_000 });
  expect([reports(), await page.getByRole('button', { name: 'أرسل التقرير' }).count()]).toEqual([[], 0]);
  await context.setOffline(false);
  await page.getByText('تقريرك وصل وينتظر المراجعة').waitFor();
  expect(reports().map(({ payload }) => payload['file_ids'])).toEqual([[expect.any(String)]]);
});
