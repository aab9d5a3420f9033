export interface VideoProps {
  readonly uri: string;
  /** A picture for the time until the first frame. */
  readonly poster: string;
  readonly accessibilityLabel: string;
  /** The share of the video that has been reached, from 0 to 1: about every second, and 1 at the end. */
  onProgress(share: number): void;
  /** It cannot be played, or not any further. */
  onFail(): void;
}
