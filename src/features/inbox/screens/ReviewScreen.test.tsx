import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';
import { clock } from '@/platform/clock/clock';

import { InboxEnvContext } from '../data/inboxEnv';
import { createInboxSource } from '../data/inboxSource';
import { ReviewScreen } from './ReviewScreen';

beforeAll(() => lendTexts());
beforeAll(async () => {
  await i18n.changeLanguage('en');
  return async () => void (await i18n.changeLanguage('ar'));
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const BODY = {
  employee: { is_manager: true },
  served_collections: ['approvals'],
  supported_mutations: ['approval.decide'],
};
const request = (type: string, version = 1) => ({
  id: '7',
  version,
  updated_at: null,
  data: {
    type,
    status: 'pending_manager',
    route: [],
    actions: { approve: true, reject: true },
    detail: { requester: { name: 'Ali' }, design_title: `Poster ${version}` },
  },
});

/** A phone with one request, and a queue that sends nothing. */
function review(type: string, stored = true, drainSoon = () => {}, queue = createMemoryQueue()) {
  let version = 1;
  const phone = fakeReadPorts({
    body: BODY,
    listVaultItems: (collection) => (collection === 'approvals' && stored ? [request(type, version)] : []),
    listOutbox: () => queue.listOutbox(),
  });
  const changed = () => phone.storeBootstrap(BODY, '2026-03-05T06:00:00Z');
  const decide = {
    enqueue: queue.enqueueMutation,
    discard(id: string) {
      queue.discard(id);
      changed();
    },
    statusOf: (id: string) => queue.getOutbox(id)?.status ?? null,
    outbox: () => queue.listOutbox(),
    drainSoon,
    changed,
  };
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <InboxEnvContext value={{ source: createInboxSource(phone), online: false, decide }}>
        <ReviewScreen type={type} id="7" />
      </InboxEnvContext>
    </SafeAreaInsetsContext>,
  );
  return {
    bodies: () => queue.listOutbox().map(({ payload }) => (payload as { body: object }).body),
    change(): void {
      version++;
      act(changed);
    },
    answer(error: string): void {
      const { id } = queue.listOutbox()[0]!;
      queue.updateOutboxFields(id, { status: 'conflict', last_error: `final:${error}` });
      act(changed);
    },
  };
}
const press = (name: RegExp | string) => fireEvent.click(screen.getAllByRole('button', { name }).at(-1)!);
/** A button learns in an effect that it is enabled again, a moment after its text is there: a press before that is lost. */
async function seen(text: string | RegExp): Promise<void> {
  await screen.findByText(text, undefined, { timeout: 4000 });
  await act(async () => undefined);
}

test('a double tap decides once, and its second tap takes nothing back, also on a slow phone', () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(1000);
  const { bodies } = review('design_request', true, () => void now.mockReturnValue(3000));
  press(/^Approve/);
  press('Undo');
  expect(bodies()).toEqual([{ entity_ref: 'design_request:7', decision: 'approve' }]);
  now.mockReturnValue(4000);
  press('Undo');
  press(/^Approve/);
  expect(bodies()).toEqual([]);
  now.mockReturnValue(4500);
  press(/^Approve/);
  expect(bodies()).toHaveLength(1);
});

test('what changes under an open sheet is read before it is approved', async () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(1000);
  const { bodies, change } = review('reimbursement');
  press(/^Approve/);
  now.mockReturnValue(5000);
  change();
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Approve' })).toBeNull(), { timeout: 4000 });
  expect(screen.getByText('The request has changed')).toBeTruthy();
  expect(bodies()).toEqual([]);
});

test('a rejection needs a reason, and "another" one has to be told', () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(1000);
  const { bodies } = review('design_request');
  press(/^Reject/);
  now.mockReturnValue(2000);
  press('Reject');
  fireEvent.click(screen.getByRole('radio', { name: 'Another reason' }));
  press('Reject');
  expect(bodies()).toEqual([]);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: ' No budget ' } });
  press('Reject');
  expect(bodies()).toMatchObject([{ decision: 'reject', reason: 'Another reason · No budget' }]);
});

test('a changed request is fetched, and can then be decided on as it is now', async () => {
  const now = vi.spyOn(clock, 'now').mockReturnValue(1000);
  const { bodies, answer } = review('design_request');
  press(/^Approve/);
  answer('conflict');
  press('OK'); // nobody has read it yet
  now.mockRestore();
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no line')));
  press('OK');
  await seen(/The new version could not be loaded/);
  vi.stubGlobal('fetch', async () => Response.json({ item: request('design_request', 2) }));
  press('OK');
  await seen(/Poster 2/);
  await waitFor(() => expect(bodies()).toEqual([]));
  expect(screen.getByRole('button', { name: /^Approve/ })).toBeTruthy();
});

test('the second tap of a double "OK" decides nothing on the version that it has fetched', async () => {
  vi.spyOn(clock, 'now').mockReturnValue(1000);
  const queue = createMemoryQueue();
  const payload = { entity_ref: 'design_request:7', decision: 'approve' };
  queue.enqueueMutation({ type: 'approval.decide', payload, expectedVersion: 1 });
  const { bodies, answer } = review('design_request', true, undefined, queue);
  answer('conflict');
  vi.stubGlobal('fetch', async () => Response.json({ item: request('design_request', 2) }));
  press('OK');
  await seen(/Poster 2/);
  press(/^Approve/);
  expect(bodies()).toEqual([]);
});

test('the owner signs what was decided on the pay, though the request comes after the page', async () => {
  const { data, ...leave } = request('leave');
  const owner = { owner_step: true, pay_choice_allowed: true, beyond_balance_days: 2, pay_choice: 'rules' };
  const detail = { ...data.detail, ...owner, leave_type: 'annual' };
  const item = { ...leave, data: { ...data, detail } };
  vi.stubGlobal('fetch', async () => Response.json({ item }));
  review('leave', false);
  const unpaid = await screen.findByRole('radio', { name: /unpaid/ });
  expect(unpaid.getAttribute('aria-checked')).toBe('true');
});

test('a request that the phone does not have is only called gone when the server says so', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no line')));
  review('design_request', false);
  await seen('This could not be loaded');
  vi.stubGlobal('fetch', async () => Response.json({ error: 'not_found' }, { status: 404 }));
  press('Try again');
  await seen('This request no longer waits for you');
});
