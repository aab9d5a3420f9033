import type * as Native from 'expo-audio';

import { keepLit } from '../awake/keepLit';
import type { Audio, Player, PlayerState, Recorder } from './port';

/** The native recorder takes Android's settings on one level with the others, unlike its types. */
const SPEECH = {
  extension: '.m4a',
  sampleRate: 44_100,
  numberOfChannels: 1,
  bitRate: 64_000,
  isMeteringEnabled: true,
  outputFormat: 'mpeg4',
  audioEncoder: 'aac',
} as Partial<Native.RecordingOptions>;

const NOTHING = { isRecording: false, durationMs: 0, level: null };

/** A dark screen pauses the recorder. */
const lightUp = (isLit: boolean) => keepLit('recorder', isLit);

function createRecorder({ AudioModule }: typeof Native): Recorder {
  const recorder = new AudioModule.AudioRecorder(SPEECH);
  let isReleased = false;
  return {
    async start() {
      await recorder.prepareToRecordAsync();
      recorder.record();
      lightUp(true);
    },
    setPaused(isPaused) {
      // leaving the app and coming back does it by itself, and a second time is an error
      if (recorder.getStatus().isRecording !== isPaused) return;
      if (isPaused) recorder.pause();
      else recorder.record();
      lightUp(!isPaused);
    },
    async stop() {
      lightUp(false);
      // a recording of a few milliseconds leaves a file that nobody can play; only this answer tells
      const ended = (await recorder.stop()) as { url?: string } | undefined;
      return ended?.url ?? null;
    },
    state() {
      if (isReleased) return NOTHING;
      const { isRecording, durationMillis, metering = null } = recorder.getStatus();
      return { isRecording, durationMs: durationMillis, level: metering };
    },
    release() {
      if (isReleased) return;
      isReleased = true;
      lightUp(false);
      recorder.release();
    },
  };
}

const playerState = (status: Native.AudioStatus): PlayerState => ({
  isLoaded: status.isLoaded,
  isPlaying: status.playing,
  position: status.currentTime,
  duration: status.duration,
  hasEnded: status.didJustFinish,
});

function createPlayer({ createAudioPlayer }: typeof Native, uri: string): Player {
  const player = createAudioPlayer({ uri }, { updateInterval: 250 });
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    seek: (seconds) => player.seekTo(seconds),
    state: () => playerState(player.currentStatus),
    subscribe(listener) {
      const subscription = player.addListener('playbackStatusUpdate', (status) => listener(playerState(status)));
      return () => subscription.remove();
    },
    release: () => player.remove(),
  };
}

const createAudio = (native: typeof Native): Audio => ({
  allowMicrophone: async () => (await native.requestRecordingPermissionsAsync()).granted,
  setMode: (mode) => native.setAudioModeAsync({ allowsRecording: mode === 'record', playsInSilentMode: true }),
  createRecorder: () => createRecorder(native),
  createPlayer: (uri) => createPlayer(native, uri),
});

function load(): Audio | null {
  try {
    return createAudio(require('expo-audio') as typeof Native);
  } catch {
    return null;
  }
}

/** Null in a build of the app that has no sound. */
export const audio: Audio | null = load();
