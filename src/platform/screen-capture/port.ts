/** Keeps what the app shows out of pictures that others may see. */
export interface ScreenCapture {
  /** No screenshots nor recordings, until every `key` that asked has allowed them again. */
  prevent(key: string): Promise<void>;
  allow(key: string): Promise<void>;
  /** Blurs the app in the list of open apps; `intensity` is from 0 to 1. */
  blurInSwitcher(intensity: number): Promise<void>;
  showInSwitcher(): Promise<void>;
}
