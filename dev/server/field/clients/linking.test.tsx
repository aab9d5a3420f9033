import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test } from 'vitest';

import { recordOf } from '@/core/feature/parse';
import { viewContext } from '@/core/format/viewContext';
import { queryClient } from '@/core/storage/queryCache';
import { useSyncStore } from '@/core/sync/syncStore';
import { LinkSheet } from '@/features/field/client-file/sheets/LinkSheet';
import { VendaroLinkSheet } from '@/features/field/client-file/sheets/VendaroLinkSheet';

import { clientIdOf } from '../../company/clientId';
import { signedInApp } from '../../signedInApp';

const PATIENT = { timeout: 4000 };
const SHEET = { visible: true, onClose: () => undefined };

afterEach(() => {
  cleanup();
  queryClient.clear();
});

test.each([
  ['links', <LinkSheet key="" {...SHEET} clientId={clientIdOf(29)} />],
  ['vendaro', <VendaroLinkSheet key="" {...SHEET} clientId={clientIdOf(22)} ctx={viewContext(0, 'en')} />],
])('after a lost answer the second press does not take the link back: %s', async (path, sheet) => {
  const app = await signedInApp(1001);
  render(<SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>{sheet}</SafeAreaInsetsContext>);
  const row = (await screen.findAllByRole('checkbox', { checked: false }, PATIENT))[0]!;
  const presses = () => app.controls.requests().filter((sent) => sent.method === 'POST' && sent.path.endsWith(path));
  app.controls.fail({ path: `*/${path}`, method: 'POST', applied: true, status: 504, times: 2 });
  fireEvent.click(row);
  await waitFor(() => expect(row.getAttribute('aria-checked')).toBe('true'), PATIENT);
  useSyncStore.setState({ isOnline: false });
  fireEvent.click(row);
  await screen.findByText('sync.write_offline', undefined, PATIENT);
  act(() => useSyncStore.setState({ isOnline: true }));
  fireEvent.click(row);
  await waitFor(() => expect(presses()).toHaveLength(3), PATIENT);
  expect(presses().map(({ body }) => recordOf(body)['on'])).toEqual([true, true, true]);
  await app.stop();
});
