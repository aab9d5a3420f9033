/** The moments of a credential change at which a kill or a lost answer matters most. */
export type Checkpoint =
  | 'login.after_switch'
  | 'login.after_vault'
  | 'login.after_credential'
  | 'migrate.before_publish'
  | 'login.after_publish'
  | 'change.before_send'
  | 'change.before_retry'
  | 'change.after_server'
  | 'change.after_credential';

declare global {
  /** Tests stop a flow here, by throwing. */
  var __tarvoAuthBoundaryHook: ((checkpoint: Checkpoint) => void) | undefined;
}

export const boundary = (checkpoint: Checkpoint): void => globalThis.__tarvoAuthBoundaryHook?.(checkpoint);
