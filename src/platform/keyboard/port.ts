/** Something on the screen that can tell its place in the window. */
export interface Measurable {
  measureInWindow(tell: (x: number, y: number, width: number, height: number) => void): void;
}

/** The keyboard on the screen. */
export interface KeyboardPort {
  /** Tells each time that it has come up (true) or gone (false). Returns the function that ends the subscription. */
  subscribe(listener: (shown: boolean) => void): () => void;
  /** The text input that it writes into. */
  focusedInput(): Measurable | null;
}
