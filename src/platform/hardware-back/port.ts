/** Android's back button, or the gesture in its place. */
export interface HardwareBack {
  /** The latest listener is asked first; true means that nobody else is to do anything. Returns the end of the wait. */
  onPress(listener: () => boolean): () => void;
  /** What a press does when nobody takes it. */
  leaveApp(): void;
}
