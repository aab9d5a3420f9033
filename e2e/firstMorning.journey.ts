import { expect, test } from 'vitest';

import { enter, press, pressNext } from './enter';
import { testPhone } from './phone';
import { putAway } from './putAway';
import { openLeavePage, startLeave } from './startLeave';

const phone = testPhone();

test('a first morning: sign in, read Today, ask for a day off without a signal, and see it approved', async () => {
  const { page, context } = await phone.open();
  await enter(page, '07701000111');
  await page.getByRole('heading', { name: /نور/ }).waitFor();

  await context.setOffline(true);
  await openLeavePage(page);
  await startLeave(page, /^سنوية/, /^الأحد/);
  await press(page, 'إرسال الطلب');
  await press(page, 'تم');
  await page.getByRole('tab', { name: /^اليوم/ }).click();
  await page.getByText('على تلفونك', { exact: true }).waitFor();

  await context.setOffline(false);
  const leaves = () => phone.server.controls.writes().filter(({ type }) => type === 'leave.create');
  await expect.poll(leaves, { timeout: 20_000 }).toHaveLength(1);

  const { page: manager } = await phone.open();
  await enter(manager, '07701000104');
  await manager.getByRole('tab', { name: /^الوارد/ }).click();
  await manager
    .getByRole('button', { name: /نور علي.*إجازة سنوية.*يوم عمل واحد/ })
    .last()
    .click();
  await press(manager, 'موافقة، نور علي');
  await pressNext(manager, 'موافقة');
  await manager.getByText(/موافقة .زينب عباس/).waitFor();

  await putAway(page, 4); // long enough for the inbox to be fetched again, not for the requests
  await page.getByRole('tab', { name: /^الوارد/ }).click();
  await page
    .getByRole('button', { name: /^(?=.*ما مقروء).*إجازة سنوية/ })
    .first()
    .click();
  await page.getByText(/موافقة .زينب عباس/).waitFor();
  expect(leaves()).toHaveLength(1);
});

test('the next morning: Today does not flash up before the launch animation', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000111');
  await page.addInitScript(`
    window.seen = [];
    requestAnimationFrame(function look() {
      const text = document.getElementById('root')?.textContent ?? '';
      const onTop = text.includes('هلا بيك من جديد') ? 'launch' : text.includes('نور') ? 'today' : undefined;
      if (onTop !== seen.at(-1)) seen.push(onTop);
      requestAnimationFrame(look);
    });`);
  await page.goto(phone.url);
  await expect.poll(() => page.evaluate('seen'), { timeout: 10_000 }).toEqual(['launch', 'today']);
});
