import type { AuthResponseClass, FieldError } from '../tokens/authAnswer';

/** What became of a password change. */
export type ChangeResult =
  | { readonly ok: true }
  /** Earlier: another change, whose answer was lost, has been made. Its password is the current one. */
  | { readonly ok: false; readonly reason: 'offline' | 'terminal' | 'earlier' }
  | { readonly ok: false; readonly reason: 'fields'; readonly fields: readonly FieldError[] }
  | { readonly ok: false; readonly reason: 'throttled'; readonly retryAfterS: number }
  /** Retryable: the server may have made the change, and answers the same client UUID with it. */
  | { readonly ok: false; readonly reason: 'try_again'; readonly retryable: boolean };

export const changeFailed = (retryable: boolean): ChangeResult => ({ ok: false, reason: 'try_again', retryable });

/** For every answer but a success. */
export function refusedChange(verdict: AuthResponseClass): ChangeResult {
  switch (verdict.kind) {
    case 'fields':
      return { ok: false, reason: 'fields', fields: verdict.fields };
    case 'throttled':
      return { ok: false, reason: 'throttled', retryAfterS: verdict.retryAfterS };
    case 'terminal':
      return { ok: false, reason: 'terminal' };
    default:
      return changeFailed(verdict.kind !== 'bad_request' && verdict.kind !== 'bad_credentials');
  }
}
