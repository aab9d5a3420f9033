import { isGraceLocked } from '@/core/session/grace';

import { sensitiveGateOpen } from './sensitiveGate';

/** The phone was offline for too long, or pay and the like are not unlocked. */
export type Withheld = { readonly locked: true } | { readonly denied: true };

/** Tell them apart by the key: `{ value: null }` has run, and found nothing. */
export type SensitiveRead<Value> = Withheld | { readonly value: Value };

/** What stands in the way of a read now; null when it may go ahead. */
export function withheld(isSensitive: boolean): Withheld | null {
  if (isGraceLocked()) return { locked: true };
  return isSensitive && !sensitiveGateOpen() ? { denied: true } : null;
}
