export interface VideoProps {
  readonly uri: string;
  /** A picture for the time until the first frame. */
  readonly poster?: string;
  readonly accessibilityLabel: string;
  /** In seconds. Read once, when the video loads. */
  readonly startAt?: number;
  /** For an owner with buttons of its own. */
  readonly paused?: boolean;
  /** False takes the system's buttons and its bar away. */
  readonly controls?: boolean;
  /** Both in seconds, about every second. A length of 0 is not known. */
  onPosition?(position: number, length: number): void;
  onEnd?(): void;
  /** It stands still: `paused` asked for it, or the phone, as for a call. The phone does not go on by itself. */
  onPause?(): void;
  /** The share of the video that has been reached, from 0 to 1: about every second, and 1 at the end. */
  onProgress?(share: number): void;
  /** It cannot be played, or not any further. */
  onFail(): void;
}

/** The picture at `seconds` as a new JPEG file: its address, or null when the video cannot be read in good time. */
export type VideoFrame = (uri: string, seconds: number, maxWidth: number) => Promise<string | null>;
