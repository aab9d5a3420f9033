import { keepPicked } from '../pickers/keepPicked';
import type { Audio, Player, PlayerState, Recorder } from './port';

/** Not every browser writes what the phone does. */
const TYPES = [
  ['audio/mp4', 'm4a'],
  ['audio/webm', 'webm'],
] as const;

const SILENCE = -160;

function levelOf(meter: AnalyserNode): number {
  const wave = new Float32Array(meter.fftSize);
  meter.getFloatTimeDomainData(wave);
  const power = wave.reduce((sum, value) => sum + value * value, 0) / wave.length;
  return power > 0 ? 10 * Math.log10(power) : SILENCE;
}

function createRecorder(): Recorder {
  let session: { stream: MediaStream; recorder: MediaRecorder; sound: AudioContext; meter: AnalyserNode } | null = null;
  let spokenMs = 0;
  let startedAt = 0;

  function release(): void {
    for (const track of session?.stream.getTracks() ?? []) track.stop();
    void session?.sound.close();
    session = null;
  }
  return {
    async start() {
      const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
      const mimeType = TYPES.find(([type]) => MediaRecorder.isTypeSupported(type))?.[0];
      const sound = new AudioContext();
      const meter = sound.createAnalyser();
      sound.createMediaStreamSource(stream).connect(meter);
      session = { stream, recorder: new MediaRecorder(stream, { mimeType, audioBitsPerSecond: 64_000 }), sound, meter };
      session.recorder.start();
      startedAt = Date.now();
    },
    setPaused(isPaused) {
      if (!session || (session.recorder.state === 'recording') !== isPaused) return;
      if (isPaused) {
        spokenMs += Date.now() - startedAt;
        session.recorder.pause();
      } else {
        startedAt = Date.now();
        session.recorder.resume();
      }
    },
    async stop() {
      if (!session) return null;
      const { recorder } = session;
      const data = new Promise<Blob>((done) => {
        recorder.ondataavailable = (event) => done(event.data);
      });
      recorder.stop();
      const blob = await data;
      release();
      const [, ending] = TYPES.find(([type]) => blob.type.startsWith(type)) ?? TYPES[0];
      return blob.size > 0 ? keepPicked(new Uint8Array(await blob.arrayBuffer()), ending) : null;
    },
    state() {
      if (session?.recorder.state !== 'recording') return { isRecording: false, durationMs: spokenMs, level: null };
      return { isRecording: true, durationMs: spokenMs + Date.now() - startedAt, level: levelOf(session.meter) };
    },
    release,
  };
}

const EVENTS = ['loadeddata', 'play', 'pause', 'timeupdate', 'durationchange', 'ended'] as const;

function createPlayer(uri: string): Player {
  const element = new window.Audio(uri);
  const state = (): PlayerState => ({
    isLoaded: element.readyState >= element.HAVE_CURRENT_DATA,
    isPlaying: !element.paused,
    position: element.currentTime,
    // a recording of the browser does not know its length until it was played
    duration: Number.isFinite(element.duration) ? element.duration : 0,
    hasEnded: element.ended,
  });
  return {
    play: () => void element.play().catch(() => undefined),
    pause: () => element.pause(),
    async seek(seconds) {
      element.currentTime = seconds;
    },
    state,
    subscribe(listener) {
      const tell = () => listener(state());
      for (const name of EVENTS) element.addEventListener(name, tell);
      return () => EVENTS.forEach((name) => element.removeEventListener(name, tell));
    },
    release() {
      element.pause();
      element.removeAttribute('src');
    },
  };
}

export const audio: Audio | null = {
  allowMicrophone: () =>
    navigator.mediaDevices.getUserMedia({ audio: true }).then(
      (stream) => {
        for (const track of stream.getTracks()) track.stop();
        return true;
      },
      () => false,
    ),
  setMode: async () => undefined,
  createRecorder,
  createPlayer,
};
