/** From the moment that the sheet is gone: the phone may still be putting its window away. */
export const SETTLE_MS = 300;
/** A sheet that never reports is not waited for any longer. */
export const MAX_WAIT_MS = 1500;
/** A picker that never comes back does not block the next one for ever. */
export const OPEN_CAP_MS = 120_000;

interface Options<Key> {
  /** Opens the picker. A promise is waited for. */
  open(key: Key): unknown;
  /** Told once of a picker that failed. */
  onError(key: Key): void;
  /** Comes as soon as a choice is taken. What it answers is called when the picker has ended. */
  begin?(): () => void;
  /** Gives the function that cancels it. */
  setTimer(ms: number, work: () => void): () => void;
  settleMs?: number;
  maxWaitMs?: number;
  openCapMs?: number;
}

/** Opens a picker only once the sheet in which it was chosen is gone, and one at a time. */
export function createPickGuard<Key extends string>({ open, onError, begin, setTimer, ...times }: Options<Key>) {
  const { settleMs = SETTLE_MS, maxWaitMs = MAX_WAIT_MS, openCapMs = OPEN_CAP_MS } = times;
  let held: Key | null = null;
  let cancelStep: () => void = () => undefined;
  let end: (() => void) | undefined;
  /** The picker that is open. Each has its own mark, so that the late end of one does not free another. */
  let running: object | null = null;

  async function start(): Promise<void> {
    cancelStep();
    const key = held;
    if (key === null) return;
    held = null;
    const own = {};
    running = own;
    const leave = () => {
      if (running !== own) return;
      running = null;
      end?.();
    };
    const cancelCap = setTimer(openCapMs, leave);
    let failed = false;
    try {
      await open(key);
    } catch {
      failed = true;
    }
    cancelCap();
    leave();
    if (failed) onError(key);
  }

  const schedule = (ms: number) => {
    cancelStep();
    cancelStep = setTimer(ms, () => void start());
  };
  const busy = () => held !== null || running !== null;
  return {
    busy,
    /** Answers whether the choice is taken. */
    choose(key: Key): boolean {
      if (busy()) return false;
      held = key;
      end = begin?.();
      schedule(maxWaitMs);
      return true;
    },
    sheetClosed(): void {
      if (held !== null) schedule(settleMs);
    },
  };
}

export type PickGuard<Key extends string> = ReturnType<typeof createPickGuard<Key>>;
