import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { queryClient } from '@/core/storage/queryCache';
import { printed } from '@/platform/print/printer.node';

import { RQ_ME_KEY } from '../reads';
import { parseRqMe } from '../summary';
import { BonusScreen } from './BonusScreen';
import { FmsScreen } from './FmsScreen';
import { IncentiveScreen } from './IncentiveScreen';

beforeAll(() => lendTexts());
beforeAll(async () => {
  await i18n.changeLanguage('en');
  return async () => void (await i18n.changeLanguage('ar'));
});

const stock = [{ store_no: 10, batch_no: 'A', exp_date: '2027-05-31', qty: 12 }];
const pending = { id: '12', status: 'pending', brand: 'Cardeva', can_decide: true };
const samples = {
  ...pending,
  lines: [{ item_no: 'S5', name: 'Cardeva 5', asked: 10, stock }],
};
/** The server: what it has, what was sent to it, and how it answers that. */
const server = { request: {} as object, sent: [] as unknown[], refusal: null as string | null, drops: /^$/ };

beforeEach(() => {
  queryClient.clear();
  printed.length = 0;
  Object.assign(server, { request: samples, sent: [], refusal: null, drops: /^$/ });
  vi.stubGlobal('fetch', async (url: string, { method, body = '' }: { method?: string; body?: string }) => {
    const isDropped = server.drops.test(`${method ?? 'GET'} ${url}`);
    if (isDropped && method !== 'POST') throw new TypeError('no network');
    if (url.endsWith('/paper')) return Response.json({ number: 'FMS/12', request: server.request });
    if (method !== 'POST') return Response.json(server.request);
    server.sent.push(JSON.parse(body));
    server.request = { ...server.request, status: 'approved', can_decide: false };
    if (isDropped) throw new TypeError('no network');
    return server.refusal ? Response.json({ error: server.refusal }, { status: 409 }) : Response.json({ id: '12' });
  });
});
afterEach(() => void vi.unstubAllGlobals());

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, bottom: 0, left: 0, right: 0 } };

async function show(Screen: typeof FmsScreen, request: object = samples): Promise<void> {
  server.request = request;
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <Screen id="12" scroll={({ children }) => <div>{children}</div>} />
    </SafeAreaProvider>,
  );
  await button('Approve');
}
const button = (name: string) => screen.findByRole('button', { name });
const press = async (name: string) => {
  const found = await button(name);
  await act(async () => fireEvent.click(found));
};

test('the owner approves what the stock covers, and then prints the paper', async () => {
  await show(FmsScreen);
  const pieces = screen.getByRole('textbox', { name: /Pieces of/ });
  fireEvent.change(pieces, { target: { value: '١٥' } });
  expect((await button('Approve')).getAttribute('aria-disabled')).toBe('true');
  fireEvent.change(pieces, { target: { value: '12' } });
  await press('Approve');
  const batches = [{ store_no: 10, batch_no: 'A', qty: 12 }];
  expect(server.sent).toEqual([{ approve: true, lines: [{ item_no: 'S5', qty: 12, batches }] }]);
  await screen.findByText('Approval paper');
  await vi.waitFor(async () => expect((await button('Print')).getAttribute('aria-disabled')).toBeNull());
  await press('Print');
  expect(printed.at(-1)?.html).toContain('FMS/12');
});

test('when somebody else was faster, the page says so and shows what was decided', async () => {
  server.refusal = 'invalid_transition';
  await show(FmsScreen);
  await press('Approve');
  await screen.findByText('Approved');
  expect(screen.getByText(/This request has changed/)).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Approve' })).toBeNull();
});

test.each([
  ['its answer', /^POST/, /You approved this request/, 2], // it asks once more by itself
  ['the read after it', /^GET/, /The server has it/, 1],
])('an approval is not offered again when only %s was lost', async (_, drops, words, times) => {
  await show(FmsScreen);
  server.drops = drops;
  await press('Approve');
  await screen.findByText(words, undefined, { timeout: 5000 });
  expect([server.sent.length, screen.queryByRole('button', { name: 'Approve' })]).toEqual([times, null]);
});

test("an approval of which nobody knew is the owner's own when he presses again", async () => {
  await show(FmsScreen);
  server.drops = /./;
  await press('Approve');
  await screen.findByText(/Press again/, undefined, { timeout: 5000 });
  Object.assign(server, { drops: /^$/, refusal: 'invalid_transition' });
  await press('Approve');
  await screen.findByText(/You approved this request/);
});

test('a paper that did not come says so, and can be asked for again', async () => {
  server.drops = /paper$/;
  await show(FmsScreen);
  await press('Approve');
  await screen.findByText('This part needs a connection');
  server.drops = /^$/;
  await press('Try again');
  await vi.waitFor(async () => expect((await button('Print')).getAttribute('aria-disabled')).toBeNull());
});

test('a page that knows better than the lists has them read again', async () => {
  const isStale = () => queryClient.getQueryState(RQ_ME_KEY)?.isInvalidated;
  queryClient.setQueryData(RQ_ME_KEY, parseRqMe({ waiting: [{ ...pending, kind: 'fms' }] }));
  await show(FmsScreen);
  expect(isStale()).toBe(false);
  server.request = { ...samples, status: 'withdrawn' };
  await act(() => queryClient.refetchQueries({ type: 'active' }));
  await vi.waitFor(() => expect(isStale()).toBe(true));
});

test('an incentive is approved with the amounts that were typed', async () => {
  const member = (id: string) => ({ employee_id: id, name: `Member ${id}`, points: 1 });
  await show(IncentiveScreen, { ...pending, pct: 0.5, sales: 400_000_000, lines: [member('a'), member('b')] });
  const amount = screen.getByRole('textbox', { name: /Member .*a/ });
  fireEvent.change(amount, { target: { value: '85.5' } });
  await press('Approve');
  expect(server.sent).toEqual([]);
  fireEvent.change(amount, { target: { value: '٧٥٠٠٠٠' } });
  fireEvent.blur(amount);
  expect(screen.getByDisplayValue('750,000')).toBeTruthy();
  const pct = screen.getByRole('textbox', { name: 'Incentive (%)' });
  fireEvent.change(pct, { target: { value: '25' } });
  expect(screen.getByDisplayValue('10')).toBe(pct);
  const other = screen.getByRole('textbox', { name: /Member .*b/ });
  for (const value of ['5', '20000000']) fireEvent.change(other, { target: { value } }); // what the rule gives at 10%
  fireEvent.change(pct, { target: { value: '٠٫٥' } });
  await press('Approve');
  const amounts = [
    { employee_id: 'a', amount: 750_000 },
    { employee_id: 'b', amount: 1_000_000 },
  ];
  expect(server.sent).toEqual([{ approve: true, pct: 0.5, amounts }]);
});

test('a bonus that nobody can mean is not approved as the one that was proposed', async () => {
  await show(BonusScreen, { ...pending, item: 'Gel', current_pct: 5, proposed_pct: 7.5 });
  const bonus = screen.getByRole('textbox', { name: 'Bonus (%)' });
  for (const value of ['', '0', '300']) {
    fireEvent.change(bonus, { target: { value } });
    expect((await button('Approve')).getAttribute('aria-disabled')).toBe('true');
  }
  fireEvent.change(bonus, { target: { value: '6' } });
  await press('Approve');
  expect(server.sent).toEqual([{ approve: true, pct: 6 }]);
});
