import { clock } from '../clock/clock';

const FRAME_WAIT_MS = 8000;

/** A decoder that meets a file it does not know may fail, or never answer. */
export function frameInTime(frame: Promise<string | null>): Promise<string | null> {
  return new Promise((resolve) => {
    const cancel = clock.after(FRAME_WAIT_MS, () => resolve(null));
    void frame.then(resolve, () => resolve(null)).finally(cancel);
  });
}
