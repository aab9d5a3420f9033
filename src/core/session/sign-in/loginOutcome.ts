import type { SignedOut } from '../vaultStatus';

/** What became of a sign-in. */
export type LoginOutcome =
  | { readonly ok: true; readonly employeeId: string; readonly mustChangePassword: boolean }
  | { readonly ok: false; readonly reason: 'bad_credentials' | 'offline' }
  | { readonly ok: false; readonly reason: 'throttled'; readonly retryAfterS: number }
  /** The server has ended this employee's access. */
  | { readonly ok: false; readonly reason: 'refused'; readonly signedOut: SignedOut }
  | {
      readonly ok: false;
      /** Somebody else's data would leave the phone, and the user has not agreed to that. */
      readonly reason: 'confirm_switch';
      readonly firstName: string;
      /** Their changes that have not reached the server. */
      readonly unsent: number;
      /** The sign-in goes on without the password. */
      readonly held: boolean;
    }
  /** An older session stays until the password has been changed. */
  | { readonly ok: false; readonly reason: 'must_change' }
  | { readonly ok: false; readonly reason: 'try_again'; readonly code: string };

export type FailedLogin = Extract<LoginOutcome, { ok: false }>;

export const tryAgain = (code: string): FailedLogin => ({ ok: false, reason: 'try_again', code });
