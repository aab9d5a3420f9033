/** Of the app's own window; the phone's setting is never touched. Neither call rejects. */
export interface Brightness {
  raise(): Promise<void>;
  /** Hands the level back to the system. Writing the old one back would keep automatic brightness off. */
  restore(): Promise<void>;
}
