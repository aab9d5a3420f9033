import { keepPicked } from '../pickers/keepPicked';
import type { Audio, PlayerState, RecorderState } from './port';

interface MemoryAudio extends Audio {
  microphone: boolean;
  mode: 'record' | 'play';
  /** What the recorder tells of itself while it runs. */
  now: Omit<RecorderState, 'isRecording'>;
  /** What it has written when it stops; null for nothing. */
  sound: Uint8Array | null;
  /** Recorders that still hold the microphone. */
  open: number;
}

const SILENT: PlayerState = { isLoaded: true, isPlaying: false, position: 0, duration: 0, hasEnded: false };

/** Tests: a microphone that hears what they say, and a player that keeps silent. */
export function createAudio(): MemoryAudio {
  const phone: MemoryAudio = {
    microphone: true,
    mode: 'play',
    now: { durationMs: 0, level: null },
    sound: new Uint8Array(8),
    open: 0,
    allowMicrophone: async () => phone.microphone,
    async setMode(mode) {
      phone.mode = mode;
    },
    createRecorder() {
      let isStarted = false;
      let isRecording = false;
      let isOpen = true;
      phone.open += 1;
      return {
        async start() {
          isStarted = isRecording = true;
        },
        setPaused(isPaused) {
          isRecording = !isPaused;
        },
        async stop() {
          isStarted = isRecording = false;
          return phone.sound && keepPicked(phone.sound, 'm4a');
        },
        state: () => ({
          isRecording,
          durationMs: isStarted ? phone.now.durationMs : 0,
          level: isRecording ? phone.now.level : null,
        }),
        release() {
          if (isOpen) phone.open -= 1;
          isOpen = false;
        },
      };
    },
    createPlayer: () => ({
      play: () => undefined,
      pause: () => undefined,
      seek: async () => undefined,
      state: () => SILENT,
      subscribe: () => () => undefined,
      release: () => undefined,
    }),
  };
  return phone;
}

export const audio: Audio | null = createAudio();
