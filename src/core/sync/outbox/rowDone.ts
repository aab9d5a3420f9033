import { createEmitter } from '@/core/async/emitter';

import type { OutboxRow } from './outbox';

const done = createEmitter<[row: OutboxRow]>();

/** Tells that a row is done: for the drain alone. */
export const announceRowDone = done.emit;

/**
 * Told when the server has taken a row of one of these types (its `entity`), which comes as it was sent. An area's
 * `install` uses it to make its reads stale.
 */
export const onRowDone = (types: readonly string[], listener: (row: OutboxRow) => void): (() => void) =>
  done.on((row) => {
    if (types.includes(row.entity)) listener(row);
  });
