import { readFileSync } from 'node:fs';

import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';

import { idOf } from '../dev/server/people';
import { signaturesOf } from '../dev/server/requests/signature';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();

test('samples are asked for on one phone, signed by the owner on another, and printed with his signature', async () => {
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
  await owner.getByRole('button', { name: /ليلى سامي، نماذج.*Gastera/ }).click();
  await owner.evaluate("tarvoBiometrics.answer = 'user_cancel'");
  await press(owner, 'موافقة');
  await owner.waitForTimeout(1000);
  const decisions = () => phone.server.controls.requests().filter(({ path }) => path.endsWith('/decide'));
  expect(decisions()).toEqual([]); // nobody signs in his name who only holds his phone

  await owner.evaluate('tarvoBiometrics.answer = null');
  await press(owner, 'موافقة');
  await owner.getByText('ورقة الموافقة').waitFor();
  const printed = owner.waitForRequest('**/print');
  const saved = owner.waitForEvent('download');
  await press(owner, 'مشاركة PDF');
  const download = await saved;
  const signature = signaturesOf(phone.server.state).get(idOf(1000))?.image_base64;
  expect((await printed).postData()).toContain(`base64,${signature}`);
  expect(download.suggestedFilename()).toMatch(/^FMS_\d{4}_\d+\.pdf$/);
  expect(
    readFileSync(await download.path())
      .subarray(0, 5)
      .toString(),
  ).toBe('%PDF-');

  await manager.reload();
  await manager.getByText('ورقة الموافقة').waitFor();
});
