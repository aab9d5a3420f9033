import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeAll, expect, test } from 'vitest';

import type { AppGate } from '@/core/feature/gate';
import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';

import { createServicesSource } from '../requestsSource';
import { type ServicesEnv, ServicesEnvContext } from '../servicesEnv';
import { LeaveFormScreen } from './LeaveFormScreen';

beforeAll(() => lendTexts());
beforeAll(async () => {
  await i18n.changeLanguage('en');
  return async () => void (await i18n.changeLanguage('ar'));
});

const today = { leave_balance: [{ type: 'annual', remaining_days: 16, total_days: 22 }] };
const BODY = { employee: { name: 'Sara' }, supported_mutations: ['leave.create'], today };
const FRIDAY = '2026-03-06';

function open(edit: string | null = null, kind: string | null = 'work_day_off', day = FRIDAY) {
  const phone = createMemoryQueue();
  const state: { gate: AppGate } = { gate: 'open' };
  const source = createServicesSource(
    fakeReadPorts({ body: BODY, gate: () => state.gate, listOutbox: () => phone.listOutbox() }),
  );
  const env: ServicesEnv = {
    source,
    online: false,
    now: () => Date.parse(`${day}T07:00:00Z`),
    quote: { get: () => Promise.reject(new Error('offline')), isOnline: () => false, setTimer: () => () => undefined },
    outbox: {
      enqueue: phone.enqueueMutation,
      resubmit: phone.resubmit,
      discard: phone.discard,
      outbox: () => phone.listOutbox(),
      statusOf: (id) => phone.getOutbox(id)?.status ?? null,
      drainSoon: () => undefined,
    },
  };
  // a new record each time: the screen reads anew
  const page = () => (
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <ServicesEnvContext value={{ ...env, source: { ...source } }}>
        <LeaveFormScreen kind={kind} edit={edit} />
      </ServicesEnvContext>
    </SafeAreaInsetsContext>
  );
  const { rerender } = render(page());
  return { phone, state, again: () => rerender(page()) };
}
const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
const note = () => screen.getByRole<HTMLTextAreaElement>('textbox', { name: 'Your note' });

test('offline a leave is on the phone after one press, and a second one adds nothing', () => {
  const { phone } = open();
  press('Send request');
  expect(screen.getByText('Saved on your phone')).toBeTruthy();
  press('Send request');
  expect(phone.listOutbox().map(({ payload }) => payload)).toMatchObject([
    { type: 'leave.create', body: { leave_type: 'work_day_off', from: FRIDAY, to: FRIDAY } },
  ]);
});

test('in a new year the days that were left of the last one are not offered', () => {
  open(null, null);
  expect(screen.getByText('16 days left this year')).toBeTruthy();
  cleanup();
  open(null, null, '2027-01-02');
  expect(screen.queryByText(/left this year/)).toBeNull();
});

test('what is missing is said after the first press, and nothing is sent', () => {
  const { phone } = open(null, 'business');
  expect(screen.queryByRole('alert')).toBeNull();
  press('Send request');
  expect(screen.getAllByRole('alert')[0]?.textContent).toBe('Not sent yet: check 3 fields');
  expect(phone.listOutbox()).toEqual([]);
});

test('the form keeps what was typed while the app is locked', () => {
  const { state, again } = open();
  fireEvent.change(note(), { target: { value: 'Stocktaking' } });
  state.gate = 'app_lock';
  again();
  state.gate = 'open';
  again();
  expect(note().value).toBe('Stocktaking');
});
