import { Workbook } from 'exceljs';
import { expect, test } from 'vitest';

import { idOf } from '../dev/server/people';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('the country manager takes the workbook of all representatives: none while one is missing, then the whole', async () => {
  const { page } = await phone.open();
  const files: string[] = [];
  page.on('download', (file) => files.push(file.suggestedFilename()));
  await enter(page, '07701000101');
  await page.evaluate('tarvoRouter.navigate("/sales?tab=reps")');
  await page
    .getByRole('button', { name: /عمر ناصر/ })
    .last()
    .waitFor();

  phone.server.controls.fail({ path: `/sales/delegate/${idOf(1003)}`, status: 500 });
  await press(page, 'إكسل');
  await page.getByText(/ما كدرنا نسوي الملف/).waitFor();
  expect(files).toEqual([]);

  const [file] = await Promise.all([page.waitForEvent('download'), press(page, 'إكسل')]);
  const { worksheets } = await new Workbook().xlsx.readFile(await file.path());
  expect(worksheets.map(({ name }) => name)).toContain('سارة حسن');
  expect(worksheets[0]?.rowCount).toBe(worksheets.length);
  expect(await page.getByText(/ما كدرنا نسوي الملف/).count()).toBe(0);
});
