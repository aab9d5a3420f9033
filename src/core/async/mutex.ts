import { createFifo } from './fifo';

/** Ends a hold. Only the first call counts. */
export type Release = () => void;

/**
 * Each call waits until every earlier holder has released. Nothing times out, and a holder that asks again waits for
 * itself for ever.
 */
export function createMutex(): () => Promise<Release> {
  const inTurn = createFifo();
  return () => new Promise((grant) => void inTurn(() => new Promise<void>((release) => grant(release))));
}
