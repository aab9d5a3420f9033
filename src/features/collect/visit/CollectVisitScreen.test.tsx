import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { queryClient } from '@/core/storage/queryCache';
import { location } from '@/platform/location/location.node';

import { COLLECT_QUERY_ROOT } from '../data/cachedRead';
import { collectWrites } from '../data/collectWrites';
import { CollectVisitScreen } from './CollectVisitScreen';

beforeAll(() => lendTexts());
beforeAll(async () => {
  await i18n.changeLanguage('en');
  return async () => void (await i18n.changeLanguage('ar'));
});
afterEach(() => {
  act(() => queryClient.clear());
  location.reset();
  vi.restoreAllMocks();
});

const put = (name: string, tail: string, data: object) =>
  act(() => void queryClient.setQueryData([COLLECT_QUERY_ROOT, name, '41', `/collect/accounts/41${tail}`], data));
const INVOICE = { claim_iqd: 0, date: '2026-12-01', report: null, expiry: null, days_left: 9 };
function owe(first: number): void {
  const invoices = [
    { ...INVOICE, key: 'a', no: '1', remaining_iqd: first },
    { ...INVOICE, key: 'b', no: '2', remaining_iqd: 500 },
  ];
  const account = { cust_acc: '41', name: 'Shifa', open_iqd: first + 500 };
  put('account', '', { kind: 'pharmacy', can_collect: true, account, invoices });
}
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const pick = (no: number) => fireEvent.click(screen.getByRole('checkbox', { name: new RegExp(`Invoice \\W*${no}`) }));
const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
const typed = () => [field('Discount %').value, field('Note').value];
async function close(): Promise<void> {
  fireEvent.keyDown(screen.getByRole('dialog'), { key: 'Escape' });
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
}

test('what was agreed outlasts a refused payment, for as long as the same is paid', async () => {
  const via = vi.fn(async (..._: unknown[]): Promise<WriteOutcome> => localFailure('conflict'));
  const { receipt } = collectWrites;
  vi.spyOn(collectWrites, 'receipt').mockImplementation((...payment) => ({
    ...receipt(...payment),
    after: undefined,
    via,
  }));
  async function save(): Promise<unknown> {
    via.mockClear();
    await press('Save and make the receipt');
    return via.mock.lastCall?.[2];
  }
  owe(1000);
  put('more', '/more', { receipts: [] });
  put('contacts', '/contacts', { phones: [] });
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <CollectVisitScreen acc="41" />
    </SafeAreaInsetsContext>,
  );
  pick(1);
  await press('Collect');
  fireEvent.change(field('Discount %'), { target: { value: '10' } });
  fireEvent.change(field('Note'), { target: { value: 'agreed' } });
  expect(await save()).toMatchObject({ received: 900, lat: location.state().lat });

  await close();
  owe(600);
  await screen.findByText(/IQD \W*600/);
  await location.set({ lat: 30 });
  await press('Collect');
  expect(typed()).toEqual(['10', 'agreed']);
  expect(await save()).toMatchObject({ received: 540, discount: 60, note: 'agreed', lat: 30 });

  await close();
  pick(2);
  await press('Collect');
  expect(typed()).toEqual(['', '']);
  via.mockResolvedValueOnce({ kind: 'ok', body: {} });
  await save();
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  pick(1);
  await press('Collect');
  expect(typed()).toEqual(['', '']);
});
