import { createEmitter } from '@/core/async/emitter';
import { singleFlight } from '@/core/async/once';
import type { Audio, Recorder, RecorderState } from '@/platform/audio/port';
import type { Clock } from '@/platform/clock/clock';
import type { Files } from '@/platform/files/port';

/** 5 MiB: nearly 11 minutes of speech. */
export const RECORDING_MAX_BYTES = 5_242_880;
const REFRESH_MS = 250;

export interface Recording {
  readonly uri: string;
  /** In bytes; 0 when it cannot be read. */
  readonly size: number;
  readonly durationMs: number;
}

interface Ports {
  audio: Audio;
  files: Pick<Files, 'sizeOfUri' | 'removeUri'>;
  clock: Clock;
}

const IDLE: RecorderState = { isRecording: false, durationMs: 0, level: null };

/** Records voice notes, one at a time. A note that nobody gets is deleted. */
export function createVoiceRecorder({ audio, files, clock }: Ports) {
  const changed = createEmitter();
  let recorder: Recorder | null = null;
  let state = IDLE;
  let startedAt = 0;
  let isHeld = true;
  let isPaused = false;
  let stopLooking: () => void = () => undefined;

  function look(): void {
    // again each time: the phone goes on by itself as soon as the app is back in front
    if (isPaused) recorder?.setPaused(true);
    state = recorder ? { ...recorder.state(), isRecording: true } : IDLE;
    changed.emit();
  }

  /** Lets go of the microphone, whatever happens. */
  async function end(running: Recorder): Promise<string | null> {
    recorder = null;
    stopLooking();
    try {
      return await running.stop();
    } finally {
      running.release();
      look();
    }
  }

  async function cancel(): Promise<void> {
    if (!recorder) return;
    try {
      const uri = await end(recorder);
      if (uri) files.removeUri(uri);
    } catch {
      // there is nothing left to stop
    }
  }

  return {
    state: () => state,
    subscribe: changed.on,
    cancel,
    /** Rejects with "MIC_DENIED" when the user keeps the microphone to themselves. */
    start: singleFlight(async () => {
      await cancel();
      if (!(await audio.allowMicrophone())) throw new Error('MIC_DENIED');
      await audio.setMode('record');
      const fresh = audio.createRecorder();
      try {
        await fresh.start();
      } catch (error) {
        fresh.release();
        throw error;
      }
      recorder = fresh;
      startedAt = clock.now();
      stopLooking = clock.every(REFRESH_MS, look);
      look();
      if (!isHeld) await cancel(); // the screen has gone meanwhile
    }),
    /** Nothing is heard meanwhile, and the recording does not end. */
    setPaused(next: boolean): void {
      isPaused = next;
      recorder?.setPaused(next);
      look();
    },
    /** Rejects with "NO_RECORDING", or with "FILE_TOO_LARGE". */
    async stop(): Promise<Recording> {
      const counted = recorder?.state().durationMs ?? 0;
      const uri = recorder && (await end(recorder));
      if (!uri) throw new Error('NO_RECORDING');
      const size = files.sizeOfUri(uri) ?? 0;
      if (size > RECORDING_MAX_BYTES) {
        files.removeUri(uri);
        throw new Error('FILE_TOO_LARGE');
      }
      return { uri, size, durationMs: counted > 0 ? counted : Math.max(0, clock.now() - startedAt) };
    },
    /** For as long as a screen is there. Answers the function that lets go. */
    hold(): () => void {
      isHeld = true;
      return () => {
        isHeld = false;
        void cancel();
      };
    },
  };
}
