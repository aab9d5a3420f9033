import { expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';

import { createNotePlayer } from './notePlayer';
import { saveVoiceNote, VOICE_NOTE_MAX_BYTES, type VoiceAct, voiceNoteMime } from './voiceNote';

test.each([
  ['audio/MP4; codecs=mp4a', null, 'audio/mp4'],
  ['audio/mp3', null, 'audio/mpeg'],
  ['', 'a.opus', 'audio/ogg'],
  ['audio/x-caf', 'a.M4A', 'audio/mp4'],
  ['video/mp4', 'a.m4a', null],
  ['', 'a.constructor', null],
])('%s named %s is sent as %s', (mime, name, sent) => expect(voiceNoteMime(mime, name)).toBe(sent));

test('a note of more than 10 MiB is refused before any call, and one without a size announces a byte', async () => {
  const act = vi.fn<VoiceAct>(async () => localFailure('offline'));
  const note = { uri: 'file:///a', mime: 'audio/mp4', name: null, seconds: null };
  expect(await saveVoiceNote(act, '/x', { ...note, size: VOICE_NOTE_MAX_BYTES + 1 })).toMatchObject({
    fields: [{ code: 'too_large' }],
  });
  expect(await saveVoiceNote(act, '/x', { ...note, size: 0 })).toMatchObject({ kind: 'offline' });
  expect(act.mock.calls).toEqual([['POST', '/x/intent', { mime: 'audio/mp4', size: 1 }, { quiet: true }]]);
});

test('a note that does not load fails after its time, and the next tap asks for a new address', async () => {
  const state = { isLoaded: false, isPlaying: false, position: 0, duration: 0, hasEnded: false };
  const release = vi.fn<() => void>();
  const sound = {
    setMode: async () => undefined,
    createPlayer: () => ({ play() {}, pause() {}, release, state: () => state, subscribe: () => () => undefined }),
  };
  const timers: (() => void)[] = [];
  const player = createNotePlayer(sound as never, { after: (_ms, work) => (timers.push(work), () => undefined) });
  const resolveUrl = vi.fn<() => Promise<string>>(async () => 'https://x');
  await Promise.all([player.tap(resolveUrl), player.tap(resolveUrl)]);
  timers[0]?.();
  expect([player.state(), release.mock.calls.length]).toMatchObject([{ failed: true, busy: false }, 1]);
  await player.tap(resolveUrl);
  expect([resolveUrl.mock.calls.length, player.state().failed]).toEqual([2, false]);
});
