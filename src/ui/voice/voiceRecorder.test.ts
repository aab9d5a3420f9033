import { expect, test, vi } from 'vitest';

import { createAudio } from '@/platform/audio/audio.node';
import type { Recorder } from '@/platform/audio/port';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { files } from '@/platform/files/files';
import { PICKED_FOLDER } from '@/platform/pickers/pickedFolders';

import { createVoiceRecorder, RECORDING_MAX_BYTES } from './voiceRecorder';

function phone() {
  files.remove(PICKED_FOLDER);
  const audio = createAudio();
  const clock = createFakeClock();
  return { audio, clock, ...createVoiceRecorder({ audio, files, clock }) };
}
const kept = () => files.list(PICKED_FOLDER).length;

test('a note is recorded, and its screen follows', async () => {
  const { audio, clock, start, stop, state } = phone();
  await Promise.all([start(), start()]); // a double tap
  audio.now = { durationMs: 1900, level: -20 };
  await clock.advance(250);
  expect([audio.mode, state()]).toEqual(['record', { isRecording: true, durationMs: 1900, level: -20 }]);
  audio.now = { durationMs: 2100, level: -20 };
  expect(await stop()).toEqual({ uri: expect.any(String), size: 8, durationMs: 2100 });
  expect([state().isRecording, audio.open, kept()]).toEqual([false, 0, 1]);
});

test('paused it hears nothing, though the phone goes on by itself, and it is still one recording', async () => {
  const { audio, clock, start, setPaused, stop, state } = phone();
  audio.now = { durationMs: 1000, level: -20 };
  const createRecorder = vi.spyOn(audio, 'createRecorder');
  await start();
  setPaused(true);
  const recorder = createRecorder.mock.results[0]?.value as Recorder;
  recorder.setPaused(false);
  await clock.advance(250);
  expect([recorder.state().isRecording, state().isRecording]).toEqual([false, true]);
  setPaused(false);
  expect(recorder.state().isRecording).toBe(true);
  expect(await stop()).toMatchObject({ durationMs: 1000 });
});

test('without a count of the recorder the clock tells how long it was', async () => {
  const { clock, start, stop } = phone();
  await start();
  await clock.advance(3000);
  expect(await stop()).toMatchObject({ durationMs: 3000 });
});

test.each([
  ['of exactly the limit is kept', new Uint8Array(RECORDING_MAX_BYTES), 'kept', 1],
  ['one byte larger is refused and deleted', new Uint8Array(RECORDING_MAX_BYTES + 1), 'FILE_TOO_LARGE', 0],
  ['that was never written is none', null, 'NO_RECORDING', 0],
])('a note %s', async (_, sound, outcome, left) => {
  const { audio, start, stop } = phone();
  audio.sound = sound;
  await start();
  expect(
    await stop().then(
      () => 'kept',
      (error: Error) => error.message,
    ),
  ).toBe(outcome);
  expect([audio.open, kept()]).toEqual([0, left]);
});

test('nothing is left of a note that is given up, or of one whose screen has gone', async () => {
  const { audio, start, stop, cancel, hold } = phone();
  await cancel();
  await start();
  await cancel();
  await expect(stop()).rejects.toThrow('NO_RECORDING');
  const leave = hold();
  const starting = start();
  leave();
  await starting;
  expect([audio.open, kept()]).toEqual([0, 0]);

  audio.microphone = false;
  await expect(start()).rejects.toThrow('MIC_DENIED');
  expect(audio.open).toBe(0);
});
