import type { OneShot } from './oneShot';

export const FIRST_FRAME_CAP_MS = 3000;

interface Ports {
  signal: OneShot;
  /** Returns the function that cancels the timer. */
  setTimer(ms: number, callback: () => void): () => void;
}

/** Lets heavy work wait until the first screen is drawn, but never for long. */
export function createFirstFrameGate({ signal, setTimer }: Ports) {
  let intoFirstScreen: boolean | null = null;
  let promise: Promise<void> | null = null;
  let resolve: (() => void) | null = null;
  let cancelCap: (() => void) | null = null;

  function settle(): void {
    cancelCap?.();
    cancelCap = null;
    resolve?.();
  }

  return {
    /** Whether the launch starts into the screen that is waited for. Only the first call counts. */
    setStart(into: boolean): void {
      if (intoFirstScreen !== null) return;
      intoFirstScreen = into;
      if (!into) settle();
    },
    /** The launch went elsewhere before the screen was drawn. */
    leave(): void {
      intoFirstScreen = false;
      settle();
    },
    when(): Promise<void> {
      if (promise) return promise;
      promise = new Promise((done) => {
        resolve = done;
      });
      if (intoFirstScreen === false || signal.fired()) settle();
      else {
        signal.on(settle);
        cancelCap = setTimer(FIRST_FRAME_CAP_MS, settle);
      }
      return promise;
    },
  };
}
