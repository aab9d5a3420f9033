import { readFileSync } from 'node:fs';

import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

test('samples are asked for on one phone, approved on another, and printed for signing', async () => {
  const { page: manager } = await phone.open();
  await enter(manager, '07701000101');
  await manager.goto(`${phone.url}/requests`);
  await manager.getByRole('button', { name: /^نماذج طبية مجانية/ }).click();
  await choose(manager, 'Gastera');
  await press(manager, 'اختيار المواد');
  await manager.getByRole('checkbox', { name: /^Gastera/ }).click();
  await press(manager, 'تم (1)');
  await manager.getByRole('textbox', { name: /^قطع/ }).fill('٣٠');
  await press(manager, 'إرسال الطلب');
  await manager.waitForURL(/\/requests\/fms\/\d+$/);

  const { page: owner } = await phone.open();
  await enter(owner, '07701000100');
  await owner.getByRole('button', { name: /ليلى سامي, نماذج.*Gastera/ }).click();
  await press(owner, 'موافقة');
  await owner.getByText('ورقة الموافقة').waitFor();
  const saved = owner.waitForEvent('download');
  await press(owner, 'مشاركة PDF');
  const download = await saved;
  expect(download.suggestedFilename()).toMatch(/^FMS_\d{4}_\d+\.pdf$/);
  expect(
    readFileSync(await download.path())
      .subarray(0, 5)
      .toString(),
  ).toBe('%PDF-');

  await manager.reload();
  await manager.getByText('ورقة الموافقة').waitFor();
}, 120_000);
