/*
 * Runs the app's collect reads and writes against the dev server and checks which read copies stay
 * on the phone. Each test starts signed in, after a bootstrap, with two planted copies: an invoice
 * under the collect: prefix and a news page. kept() tells which of the two can still be read, and
 * the news page is the control that must survive. The teardown resets the vault status, the grace
 * kind and the boot signal, because they live outside the app object and would leak into the next
 * test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { queryClient } from '@/core/storage/queryCache';
import { readCached, writeCached } from '@/core/storage/readCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { collectWrites, createdId } from '@/features/collect/data/collectWrites';
import { getAccount } from '@/features/collect/data/getAccount';

import { idOf, personOf } from '../people';
import { signedInApp } from '../signedInApp';
import { salesmanNo } from './accounts';
import { bookOf } from './book';

const HUSSEIN = idOf(1040);
const INVOICE = 'collect:/collect/invoices/4-1';
const OTHER = '/news/1';
let app: Awaited<ReturnType<typeof signedInApp>>;
beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(HUSSEIN);
  await fetchBootstrap(); // a phone that was never online is locked
  for (const key of [INVOICE, OTHER]) writeCached(HUSSEIN, key, { name: 'x' });
});
afterEach(async () => {
  await app.stop();
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});
const kept = () => [INVOICE, OTHER].filter((key) => readCached(HUSSEIN, key));

test('an account that went to a colleague leaves the phone with its invoices', async () => {
  await getAccount('/collect/accounts/41020');
  expect(kept()).toEqual([INVOICE, OTHER]);
  // The move happens on the server alone, so the phone learns of it only when its next read is
  // refused.
  bookOf(app.state).moved.set('41020', salesmanNo(personOf(app.state, 1041)) ?? '');
  await expect(getAccount('/collect/accounts/41020')).rejects.toThrow();
  expect(kept()).toEqual([OTHER]);
});

test('after a change no debt from before it is left to open offline', async () => {
  const send = createSender();
  const claim = async (key: string) =>
    (await send(collectWrites.claim({ key, amount: 1, method: 'cash', note: null }))).kind;
  // A refused write has changed no debt, so both copies must stay; only the claim that ends as
  // done clears the invoice.
  expect(await claim('nobody’s')).toBe('refused');
  expect(kept()).toEqual([INVOICE, OTHER]);
  const { invoices } = (await getAccount('/collect/accounts/41020')) as { invoices: { key: string }[] };
  expect(await claim(invoices[0]?.key ?? '')).toBe('done');
  expect(kept()).toEqual([OTHER]);
});

test('a payment is on the phone as soon as it is saved: the signal may be gone by then', async () => {
  const path = '/collect/accounts/41020';
  const shown = (await getAccount(path)) as { account: { open_iqd: number }; invoices: { key: string }[] };
  const { account, invoices } = shown;
  queryClient.setQueryData(['collect', 'account', '41020', path], shown);
  // One item of 5000 with no discount matches the 5000 received, as fileReceipt demands.
  const items = [{ key: invoices[0]?.key ?? '', amount: 5000 }];
  const payment = { cust_acc: '41020', items, discount: 0, received: 5000, note: null };
  const end = await createSender()(collectWrites.receipt(payment, null));
  const id = createdId('answer' in end && end.answer, 'receipt');
  expect(readCached(HUSSEIN, `collect:/collect/receipts/${id}`)?.body).toMatchObject({
    receipt: { id, received_iqd: 5000 },
  });
  // The kept account must show the debt after the payment, not the one read at the start.
  expect(readCached(HUSSEIN, `collect:${path}`)?.body).toMatchObject({
    account: { open_iqd: account.open_iqd - 5000 },
  });
});
