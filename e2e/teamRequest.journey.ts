import { expect, test } from 'vitest';

import { sampleSound } from '../dev/server/core/sound';
import { requestsOf } from '../dev/server/requests/request';
import { enter, press, pressNext } from './enter';
import { testPhone } from './phone';

const phone = testPhone();
const filed = () => phone.server.controls.writes().filter(({ type }) => type === 'team_request.create');

test('a gift that a supervisor asks for offline goes out once, without its voice note, and the manager decides', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000102');
  await page.goto(`${phone.url}/requests`);
  await press(page, /^طلب للفريق/);
  await press(page, /^يخص منو/);
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /علي فاضل/ })
    .click();
  await page.getByText('هذا الطلب ما يبين عند').waitFor();
  await page.getByRole('radio', { name: 'هدية' }).click();
  await page.getByRole('textbox', { name: 'المناسبة' }).fill('زواجه');
  await page.getByRole('textbox', { name: 'المبلغ بالدينار' }).fill('٢٥٠٠٠٠');
  await page.getByRole('textbox', { name: 'السبب' }).fill('وقف ويانا بالجرد');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'اختر ملف صوت')]);
  await chooser.setFiles({ name: 'note.wav', mimeType: 'audio/wav', buffer: sampleSound() });

  await context.setOffline(true);
  await page.getByText('بس بدون التسجيل الصوتي').waitFor();
  await press(page, 'إرسال الطلب');
  await page.getByText('التسجيل الصوتي يبقى وما ينرسل').waitFor();
  expect(filed()).toEqual([]);
  await press(page, 'شوف طلباتي');
  await context.setOffline(false);
  await page.getByRole('button', { name: /هدية.*عند مدير العراق/ }).waitFor();
  expect(filed().map(({ payload }) => payload)).toMatchObject([{ kind: 'gift', amount_iqd: 250_000 }]);

  const { page: manager } = await phone.open();
  await enter(manager, '07701000101');
  const request = [...requestsOf(phone.server.state).values()].at(-1);
  await manager.goto(`${phone.url}/approvals/team_request/${request?.id}`);
  await manager.getByText('يحتاج متابعة').waitFor();
  await press(manager, 'موافقة، عمر ناصر');
  await pressNext(manager, 'موافقة');
  await expect
    .poll(() => requestsOf(phone.server.state).get(request?.id ?? '')?.route[0]?.decided_by?.name.en)
    .toBe('Layla Sami');
});
