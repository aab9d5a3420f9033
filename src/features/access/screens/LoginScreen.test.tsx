import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { setAppAuthTransport } from '@/core/session/tokens/appAuth';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack.node';

import { LoginScreen } from './LoginScreen';

const server = vi.fn<(url: string, request: RequestInit) => Promise<Response>>();
const answer = (status: number, body: object) =>
  server.mockImplementation(async () => new Response(JSON.stringify(body), { status }));

beforeEach(() => setAppAuthTransport(server));
afterEach(() => {
  setAppAuthTransport(null);
  act(() => useVaultStatus.setState(INITIAL_VAULT_STATUS, true));
  server.mockReset();
});

const nothing = () => undefined;
function open() {
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <LoginScreen mode="plain" onSignedIn={nothing} onMustChange={nothing} onBack={nothing} />
    </SafeAreaInsetsContext>,
  );
}
const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label);
const type = (label: string, value: string) => fireEvent.change(field(label), { target: { value } });
const button = () => screen.getByRole('button', { name: 'login.sign_in' });
const typed = () => [field('login.phone_number').value, field('login.password').value];

test('a wrong password is announced, and nothing that was typed is lost', async () => {
  answer(401, { error: 'invalid_credentials' });
  open();
  expect(button().getAttribute('aria-disabled')).toBe('true');
  type('login.phone_number', '٠٧٧٠١٠٠٠١٠٣');
  type('login.password', 'baghdad');
  fireEvent.click(button());
  expect((await screen.findByRole('alert')).textContent).toBe('login.the_phone_number_or_password_is');
  fireEvent.blur(field('login.phone_number'));
  expect(typed()).toEqual(['0770 100 0103', 'baghdad']);
  expect(server.mock.calls[0]?.[1].body).toContain('"identifier":"07701000103","password":"baghdad"');
  type('login.password', 'baghdad7');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('after too many attempts the button waits, and says so', async () => {
  answer(429, { error: 'too_many_attempts', details: { retry_after_s: 60 } });
  open();
  type('login.phone_number', '07701000103');
  type('login.password', 'baghdad');
  fireEvent.click(button());
  await screen.findByText('login.too_many_attempts_try_again_in');
  expect(button().getAttribute('aria-disabled')).toBe('true');
  expect(typed()).toEqual(['07701000103', 'baghdad']);
});

test('the reason for the end of a session shows although it comes after the screen', async () => {
  open();
  act(() => useVaultStatus.setState({ signedOut: { reason: 'terminated', wipe: 'session' } }));
  expect(screen.getByText('login.youve_been_signed_out_by_tarvo')).toBeTruthy();
  fireEvent.click(button());
  expect(typed()).toEqual(['', '']);
});

test("a colleague's suspended number, typed by mistake, is no dead end", async () => {
  answer(401, { error: 'session_revoked', details: { reason: 'suspended', wipe: 'none', employee_id: '1060' } });
  open();
  type('login.phone_number', '07701000160');
  type('login.password', 'baghdad');
  fireEvent.click(button());
  await screen.findByText('login.your_access_is_paused');
  expect(screen.queryByRole('button', { name: 'login.sign_in' })).toBeNull();
  act(() => hardwareBack.press());
  await waitFor(() => expect(typed()).toEqual(['0770 100 0160', '']));
});
