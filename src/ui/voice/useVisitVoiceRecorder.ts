import { useEffect, useState, useSyncExternalStore } from 'react';

import { useIsLocked } from '@/core/feature/useIsLocked';
import { audio } from '@/platform/audio/audio';
import type { Audio } from '@/platform/audio/port';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

import { createVoiceRecorder, type Recording } from './voiceRecorder';

/**
 * There is no limit of time: whoever records watches `durationMs`, and ends well before the file is too large. Afterwards
 * `releaseRecordingMode` gives the sound back, also when the start has failed.
 */
export interface VoiceRecorderHandle {
  /** Rejects with the message "MIC_DENIED" when the microphone is refused. */
  start(): Promise<void>;
  /** Rejects with the message "FILE_TOO_LARGE" when the note was too long, and "NO_RECORDING" when there is none. */
  stop(): Promise<Recording>;
  /** Never rejects. */
  cancel(): Promise<void>;
  readonly isRecording: boolean;
  readonly durationMs: number;
  /** How loud it is, in decibels: 0 is the loudest. */
  readonly metering: number | null;
  /** Failures reach the caller only as rejections. */
  readonly error: null;
  /** This build of the app cannot record. */
  readonly unavailable: boolean;
}

function useRealRecorder(isAway = false): VoiceRecorderHandle {
  const [recorder] = useState(() => createVoiceRecorder({ audio: audio as Audio, files, clock }));
  const state = useSyncExternalStore(recorder.subscribe, recorder.state, recorder.state);
  const isPaused = useIsLocked() || isAway;
  useEffect(() => recorder.hold(), [recorder]);
  useEffect(() => recorder.setPaused(isPaused), [recorder, isPaused]);
  const { start, stop, cancel } = recorder;
  const { isRecording, durationMs, level } = state;
  return { start, stop, cancel, isRecording, durationMs, metering: level, error: null, unavailable: false };
}

const refuse = () => Promise.reject(new Error('UNAVAILABLE'));
const STUB: VoiceRecorderHandle = {
  start: refuse,
  stop: refuse,
  cancel: async () => undefined,
  isRecording: false,
  durationMs: 0,
  metering: null,
  error: null,
  unavailable: true,
};
export const useStubRecorder = (_isAway?: boolean): VoiceRecorderHandle => STUB;

/** One microphone for the screen that calls it. It pauses behind the lock, and while `isAway`. */
export const useVisitVoiceRecorder = audio ? useRealRecorder : useStubRecorder;
