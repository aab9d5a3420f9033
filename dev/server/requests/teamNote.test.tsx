/*
 * Sends a team request with a voice note through the form's hook against a running test server,
 * unmounts the form while the send is under way, and checks that the note can still be retried.
 * The server fails the first intent for the note, so the question about it has to appear although
 * no form is left. Session and sync stores are module state, which is why each run sets them up
 * after signing in and puts them back afterwards.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { currentQuestion } from '@/core/feature/ask';
import { setGraceSessionKind, writeGrace } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { drainOutbox } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { realOutboxPorts } from '@/features/requests/servicesEnv';
import { fetchPeople } from '@/features/requests/team/data/people';
import { EMPTY_TEAM_DRAFT } from '@/features/requests/team/data/teamRequest';
import { useTeamSend } from '@/features/requests/team/screens/useTeamSend';
import { files } from '@/platform/files/files';

import { idOf } from '../people';
import { signedInApp } from '../signedInApp';

let server: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  server = await signedInApp(1002);
  const now = Date.now();
  writeGrace({ until: now + 86_400_000, lenMs: 86_400_000, maxServerTime: now });
  setGraceSessionKind('card');
  useSyncStore.setState({ isOnline: true });
});
afterEach(async () => {
  await server.stop();
  setGraceSessionKind('legacy');
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  useSyncStore.setState(useSyncStore.getInitialState());
  vi.restoreAllMocks();
});

test('a manager who leaves the form while it is sent loses no voice note', async () => {
  const person = (await fetchPeople()).find(({ id }) => id === idOf(1007)) ?? null;
  files.write('cache/note.m4a', new Uint8Array(40));
  const note = { uri: files.uri('cache/note.m4a'), mime: 'audio/mp4', size: 40, name: 'note.m4a', seconds: 1 };
  // The real ports, except that draining starts at once; its promise is dropped.
  const outbox = { ...realOutboxPorts, drainSoon: () => void drainOutbox() };
  const form = renderHook(() => useTeamSend({ inert: false, outbox }, () => undefined));
  server.controls.fail({ path: '/team-requests/*/intent', status: 500 });
  // Not awaited, because the form has to go away while the send is still running.
  void form.result.current.send({ ...EMPTY_TEAM_DRAFT, person, kind: 'other', reason: 'x' }, note);
  form.unmount();

  // Counts note intents only, so filing the request itself does not add to the number.
  const tries = () => server.controls.requests().filter(({ path }) => path.endsWith('/voice-note/intent')).length;
  await waitFor(() => expect(currentQuestion()?.buttons.map(({ key }) => key)).toEqual(['again', 'without']));
  // One try before the answer shows that the second one comes from pressing 'again'.
  expect(tries()).toBe(1);
  currentQuestion()?.answer('again');
  await waitFor(() => expect(tries()).toBe(2));
});
