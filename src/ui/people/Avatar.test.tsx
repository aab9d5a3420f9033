import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { useAuthStore } from '@/core/session/sessionStore';
import { clearPhotos } from '@/platform/photo/clearPhotos';

import { Avatar } from './Avatar';
import type { PersonPhotoRef } from './photoSources';

/** The server: a photo for whoever brings a token. */
const asked = vi.fn(async (_url: string, { headers = {} }: { headers?: Record<string, string> } = {}) =>
  headers.Authorization === 'Bearer good' ? new Response('photo') : new Response('', { status: 401 }),
);
beforeEach(() => void vi.stubGlobal('fetch', asked));
afterEach(async () => {
  cleanup();
  await clearPhotos();
  useAuthStore.setState({ accessToken: null });
  asked.mockClear();
  vi.unstubAllGlobals();
});

const show = async (person: PersonPhotoRef | null, uris: string[] = []) =>
  act(async () => render(<Avatar {...{ person, uris }} initials="SH" size={46} radius={23} a11y="Sara" />));
const photo = () => screen.queryByRole('img', { name: 'Sara' })?.innerHTML.includes('blob:') ?? false;
const signIn = (accessToken: string) => act(async () => useAuthStore.setState({ accessToken }));

test('the photo comes with the token, also when the token comes late', async () => {
  await show({ id: '1003', photo_v: 3 }, ['https://old/sara.jpg']);
  expect([photo(), screen.queryByText('SH') !== null]).toEqual([false, true]);
  await signIn('stale');
  expect(photo()).toBe(false);
  await signIn('good');
  expect([photo(), asked.mock.calls.length]).toEqual([true, 2]); // none was made without a token
  expect(asked.mock.calls.every(([url]) => url.endsWith('/people/1003/photo?v=3'))).toBe(true);

  await signIn('newer'); // the photo is there already
  expect([photo(), asked.mock.calls.length]).toEqual([true, 2]);
});

test('a person without a photo has initials, whatever older records say', async () => {
  await show({ id: '1003', photo_v: null }, ['https://old/sara.jpg']);
  expect(screen.queryByText('SH')).not.toBeNull();
  expect([screen.queryByRole('img'), asked.mock.calls]).toEqual([null, []]);
});

test('an older address is drawn alone, and without the token', async () => {
  await signIn('good');
  const { container } = await show({ id: '1003' }, ['https://old/sara.jpg']);
  expect([screen.queryByText('SH'), asked.mock.calls]).toEqual([null, []]);
  expect(container.innerHTML).toContain('https://old/sara.jpg');
});
