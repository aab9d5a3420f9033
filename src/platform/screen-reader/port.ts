/** TalkBack, and its like in a browser. */
export interface ScreenReader {
  isOn(): Promise<boolean>;
  /** Returns the function that ends the subscription. */
  subscribe(listener: (on: boolean) => void): () => void;
  /** Reads a text aloud that is nowhere on the screen. */
  announce(text: string): void;
}
