import { fireEvent, render, screen } from '@testing-library/react';
import { FlatList } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { stripIsolates } from '@/core/format/bidi';
import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { DockList } from '@/ui/dock/DockList';

import { type InboxEnv, InboxEnvContext } from '../data/inboxEnv';
import { createInboxSource } from '../data/inboxSource';
import { settleLocalReads } from '../localReads';
import { InboxScreen } from './InboxScreen';

beforeAll(() => lendTexts());
beforeAll(async () => {
  await i18n.changeLanguage('en');
  return async () => void (await i18n.changeLanguage('ar'));
});
afterEach(settleLocalReads);

const NOW = Date.parse('2026-03-05T07:00:00Z');
const BODY = { employee: {}, served_collections: ['inbox'], supported_mutations: ['inbox.mark_read'] };
const notice = (id: string, more: object = {}) => ({
  id,
  version: 1,
  updated_at: null,
  data: {
    id,
    kind: 'x',
    category: 'hr',
    params: { title: `Title ${id}` },
    created_at: '2026-03-05T06:00:00Z',
    ...more,
  },
});
const INBOX = [notice('n1'), notice('n2', { category: 'payroll' }), notice('n3', { read_at: 'yes' })];

const List: typeof DockList = (props) => <FlatList {...props} />;

function show(ports: Parameters<typeof fakeReadPorts>[0] = {}, env: InboxEnv = {}, chip = 'all') {
  const source = createInboxSource(fakeReadPorts({ body: BODY, listVaultItems: () => INBOX, ...ports }));
  return render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <InboxEnvContext value={{ source, now: () => NOW, ...env }}>
        <InboxScreen initialChip={chip} list={List} />
      </InboxEnvContext>
    </SafeAreaInsetsContext>,
  );
}
const buttons = () =>
  screen.queryAllByRole('button').map((button) => stripIsolates(button.getAttribute('aria-label') ?? ''));
const press = (name: RegExp) => fireEvent.click(screen.getByRole('button', { name }));

test('a tap marks a notification as read at once, and "mark all" those of the chip', () => {
  show();
  expect(buttons()).toEqual(['Mark all read', 'HR, Unread, Title n1, 09:00', 'Payroll, Unread, Title n2, 09:00']);
  press(/n1/);
  expect(buttons()).toEqual(['Mark all read', 'Payroll, Unread, Title n2, 09:00']);
  fireEvent.click(screen.getByRole('radio', { name: 'HR 2' }));
  expect(buttons()).toEqual([]);
  fireEvent.click(screen.getByRole('radio', { name: 'Payroll 1' }));
  press(/Mark all/);
  expect(buttons()).toEqual([]);
});

test('a link opens the inbox on its chip, and in a preview nothing happens', () => {
  show({}, { inert: true, fetch: 'error' }, 'payroll');
  press(/n2/);
  expect(buttons()).toEqual([
    'Mark all read',
    'Payroll, Unread, Title n2, 09:00',
    "Couldn't refresh. Showing data from 09:00 · Try again",
  ]);
});

test('what the server counts and the phone does not have is fetched for who comes to look, once', () => {
  const pullCollection = vi.fn(async () => ({ pages: 1, bytes: 0 }));
  const counting = (inbox_unread: number) => ({ body: { ...BODY, counts: { inbox_unread } }, pullCollection });
  show(counting(2), { online: true });
  expect(pullCollection).not.toHaveBeenCalled();
  show(counting(3), { online: true }).rerender(<></>);
  expect(pullCollection.mock.calls).toEqual([['inbox']]);
});

test('a phone with nothing on it asks the server again', async () => {
  let stored = false;
  show({
    readStoredBootstrap: () =>
      stored
        ? { body: BODY, received_at: '2026-03-05T07:00:00Z', etag: null, server_time: null, grace_len_ms: null }
        : null,
    async fetchBootstrap() {
      stored = true;
      return { status: 'ok', body: {}, bytes: 0 };
    },
  });
  expect(buttons()).toEqual(['Try again']);
  press(/Try again/);
  expect(screen.getByRole('button').getAttribute('aria-busy')).toBe('true');
  expect(await screen.findByRole('button', { name: /n1/ })).toBeTruthy();
});

test('behind a gate there is nothing', () => {
  expect(show({ gate: () => 'app_lock' }).container.textContent).toBe('');
});
