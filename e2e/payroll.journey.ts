import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('the owner deducts, is stopped by a change of HR, approves, and the payslip shows it', async () => {
  const { page } = await phone.open();
  const dialog = page.getByRole('dialog');
  await enter(page, '07701000100');
  await press(page, /^رواتب .*راجع واعتمد/);
  await press(page, /^فريق الكرخ/);
  await press(page, /^سارة حسن/);
  await dialog.getByRole('radio', { name: 'استقطع مبلغ' }).click();
  await dialog.getByRole('textbox', { name: /^مبلغ الاستقطاع/ }).fill('٥٠٠٠٠');
  await dialog.getByRole('textbox', { name: 'السبب' }).fill('سلفة');
  await press(page, 'احفظ التعديل');
  await page.getByText('انحفظ التعديل').waitFor();

  await fetch(`${phone.server.url}/__control/payroll/change`, { method: 'POST', body: '{"employee":1007}' });
  await press(page, 'اعتمد رواتب الشهر');
  await press(page, 'اعتمد');
  await page.getByText(/الأرقام تغيّرت/).waitFor();
  await page.getByRole('button', { name: /^علي فاضل.*1,030,000/ }).waitFor();
  await press(page, 'اعتمد رواتب الشهر');
  await press(page, 'اعتمد');
  await page.getByText('انعتمدت رواتب الشهر').waitFor();
  await press(page, 'رجوع');
  await expect.poll(() => page.getByRole('button', { name: /^رواتب .*راجع واعتمد/ }).count()).toBe(0);

  const { page: sara } = await phone.open();
  await enter(sara, '07701000103');
  await sara.evaluate('tarvoRouter.navigate("/payroll")');
  await press(sara, /955,000/);
  await sara.getByLabel(/استقطاع من المالك.*سلفة.*50,000/).waitFor();
  await press(sara, 'أكّد الاستلام');
  await sara.getByText(/أكّدت الاستلام/).waitFor();
});
