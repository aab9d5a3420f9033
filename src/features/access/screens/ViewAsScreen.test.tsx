import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { ScrollView } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, test } from 'vitest';

import { buildCardUser } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { setAppAuthTransport } from '@/core/session/tokens/appAuth';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { destroyVaultKv } from '@/core/storage/storage';

import { ViewAsScreen } from './ViewAsScreen';

/** Requests that wait for `answer`, by the end of their path. */
const asked = new Map<string, (answer: Response) => void>();

beforeEach(() => {
  setAppAuthTransport((url) => new Promise((resolve) => asked.set(url.replace(/.*view-as/, ''), resolve)));
  useAuthStore.getState().setSession({
    ...buildCardUser({
      employeeId: 'e0000000-0000-4000-8000-000000001000',
      phone: null,
      mustChangePw: false,
      language: 'ar',
    }),
    accessToken: 'a.b.c',
    refreshToken: null,
    sessionKind: 'card',
  });
  render(
    <SafeAreaInsetsContext value={{ top: 24, bottom: 0, left: 0, right: 0 }}>
      <ViewAsScreen Scroll={ScrollView} />
    </SafeAreaInsetsContext>,
  );
});
afterEach(() => {
  setAppAuthTransport(null);
  asked.clear();
  act(() => useAuthStore.getState().logout());
  destroyVaultKv();
  deleteVaultKey();
});

async function answer(path: string, status: number, body: object = {}): Promise<void> {
  const resolve = await waitFor(() => asked.get(path) ?? expect.unreachable(path));
  asked.delete(path);
  resolve(Response.json(body, { status }));
}
const people = (name: string) => ({
  people: [{ id: name, name_ar: name, job_title: 'Rep', employee_code: 'T-7' }, null, {}],
});
const type = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
const shown = () => ({
  rows: screen.queryAllByRole('button', { name: /T-7/ }).map((row) => row.getAttribute('aria-label')),
  error: screen.queryByRole('alert')?.textContent,
  isEmpty: screen.queryByText('view_as.empty') !== null,
});
const nothing = { rows: [], error: undefined, isEmpty: false };

test('the list follows what was typed last, whatever answer comes last', async () => {
  await answer('/people?q=', 200, people('Sara'));
  await waitFor(() => expect(shown()).toEqual({ ...nothing, rows: ['Sara, Rep · T-7'] }));
  type('ali');
  await waitFor(() => expect([...asked.keys()]).toEqual(['/people?q=ali']));
  type('');
  await answer('/people?q=', 200, people('Noor'));
  await waitFor(() => expect(shown().rows).toEqual(['Noor, Rep · T-7']));
  await answer('/people?q=ali', 200, people('Ali'));
  type('x');
  await answer('/people?q=x', 200, { people: null });
  await waitFor(() => expect(shown()).not.toEqual({ ...nothing, rows: ['Noor, Rep · T-7'] }));
  expect(shown()).toEqual({ ...nothing, isEmpty: true });
});

test('what goes wrong is said, and a new search forgets it', async () => {
  await answer('/people?q=', 403);
  await waitFor(() => expect(shown()).toEqual({ ...nothing, error: 'view_as.error_forbidden' }));
  type('s');
  await waitFor(() => expect(shown()).toEqual(nothing));
  await answer('/people?q=s', 200, people('Sara'));
  fireEvent.click(await screen.findByRole('button', { name: /Sara/ }));
  expect(screen.queryByText('view_as.opening')).not.toBeNull();
  await answer('/start', 404);
  await waitFor(() => expect(shown()).toEqual({ ...nothing, error: 'view_as.error', rows: ['Sara, Rep · T-7'] }));
  type('');
  await waitFor(() => expect(shown().error).toBeUndefined());
});
