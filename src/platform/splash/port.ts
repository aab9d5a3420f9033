/** The picture that the phone shows while the app starts. */
export interface Splash {
  /** Before the first screen is drawn, or the phone takes the picture away by itself. */
  keep(): Promise<void>;
  hide(): Promise<void>;
}
