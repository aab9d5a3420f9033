import { expect, test } from 'vitest';

import { deskOf } from '../dev/server/purchasing/desk';
import { enter, press } from './enter';
import { testPhone } from './phone';

const phone = testPhone();

test('a task made from the work-only Today is there once, and its scan follows after a failed upload', async () => {
  const { page } = await phone.open();
  await enter(page, '07701000170');
  await press(page, 'مهمة جديدة');
  await page.getByRole('textbox', { name: 'شنو المطلوب؟' }).fill('تصديق شهادة المنشأ');
  const buffer = await page.screenshot({ type: 'jpeg' });
  const button = (name: string | RegExp) => page.getByRole('dialog').last().getByRole('button', { name }).last();
  async function scanTwoPages(): Promise<void> {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(/^امسح الأوراق/).click()]);
    await chooser.setFiles(['1.jpg', '2.jpg'].map((name) => ({ name, mimeType: 'image/jpeg', buffer })));
    await button('اجمع الصفحتين بملف واحد').click();
    await page.getByText(/scan-.*\.pdf/).waitFor();
  }
  await button('أرفق ملف').click();
  await scanTwoPages();
  await button('أرفقه').click();

  phone.server.controls.fail({ path: '/po/documents/upload', status: 500 });
  await press(page, 'أضف المهمة');
  await page.getByText('المهمة انحفظت، بس الملف ما انرفق').waitFor();
  await press(page, 'أضف ملف');
  await scanTwoPages();
  await button('ارفع').click();
  await page.getByRole('button', { name: 'افتح: فاتورة' }).waitFor();

  const { tasks, documents } = deskOf(phone.server.state);
  const made = tasks.filter(({ title }) => title === 'تصديق شهادة المنشأ');
  expect(made.map(({ id }) => documents.filter(({ entityId }) => entityId === id).length)).toEqual([1]);
});
