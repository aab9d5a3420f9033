import { Workbook } from 'exceljs';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a report is ordered, left, and found again after a restart; a file that does not arrive is not passed on', async () => {
  const { page } = await phone.open();
  const files: string[] = [];
  page.on('download', (file) => files.push(file.suggestedFilename()));
  await enter(page, '07701000101');
  await page.evaluate('tarvoRouter.navigate("/reports")');
  await press(page, /^مبيعات فيندارو/);
  await page.getByRole('tab', { name: 'ربع' }).click();
  await page.getByRole('checkbox', { name: 'ديرمالين' }).click();
  await press(page, 'جهّز ملف الإكسل');
  await page.getByText('تقريرك دا يتجهّز').waitFor();
  await press(page, 'ارجع');

  await page.reload();
  const row = page.getByRole('button', { name: /^مبيعات فيندارو، جاهز/ });
  await row.waitFor();
  phone.server.controls.fail({ path: '/storage/v1/download/*', status: 500 });
  await row.click();
  await page.getByText('ما كدرنا نشارك الملف').waitFor();
  expect(files).toEqual([]);

  const [file] = await Promise.all([page.waitForEvent('download'), row.click()]);
  const { worksheets } = await new Workbook().xlsx.readFile(await file.path());
  expect(worksheets.slice(0, 2).map(({ name }) => name)).toEqual(['عن الملف', 'الملخص']);
  expect(phone.server.controls.requests({ path: '/exports' }).filter(({ method }) => method === 'POST')).toHaveLength(
    1,
  );
});
