export interface RecorderState {
  readonly isRecording: boolean;
  readonly durationMs: number;
  /** Of the sound that comes in, in decibels: 0 is the loudest. Null while nothing is recorded. */
  readonly level: number | null;
}

/** One recording of speech: mono AAC of 64 kbit/s. */
export interface Recorder {
  start(): Promise<void>;
  /** Afterwards speech goes on in the same file. Paused, it is not recording. */
  setPaused(isPaused: boolean): void;
  /** Answers the address of the file; null when nothing was recorded. */
  stop(): Promise<string | null>;
  state(): RecorderState;
  /** Lets go of the microphone. */
  release(): void;
}

export interface PlayerState {
  readonly isLoaded: boolean;
  readonly isPlaying: boolean;
  /** In seconds. */
  readonly position: number;
  /** In seconds; 0 while it is not known. */
  readonly duration: number;
  readonly hasEnded: boolean;
}

export interface Player {
  play(): void;
  pause(): void;
  seek(seconds: number): Promise<void>;
  state(): PlayerState;
  subscribe(listener: (state: PlayerState) => void): () => void;
  release(): void;
}

export interface Audio {
  /** Asks the user when needed. */
  allowMicrophone(): Promise<boolean>;
  /** Sound is heard in silent mode either way. */
  setMode(mode: 'record' | 'play'): Promise<void>;
  createRecorder(): Recorder;
  createPlayer(uri: string): Player;
}
