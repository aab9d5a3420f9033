import { type BffError, isBffError } from '@/core/net/BffError';

/** A change that could not be sent for so long is not sent any more. */
export const BFF_OUTBOX_TTL_MS = 30 * 86_400_000;
/** After this time a parked row is tried again, though the server has announced nothing new. */
export const PARKED_RETRY_MS = 6 * 3_600_000;
/** Decisions on what others have asked: the answer to a later one must not be the earlier one. */
export const NO_RESUBMIT: readonly string[] = ['approval.decide', 'visit_flag.review'];

/** What a row's last_error begins with; the code follows. */
export const FINAL_PREFIX = 'final:';
export const TRANSIENT_PREFIX = 'transient:';
export const PARKED_PREFIX = 'parked:';

/** Their wrong fields are shown as a conflict, which the employee settles in the form. */
export const CONFLICT_ON_INVALID_TYPES: readonly string[] = ['leave.create', 'hr_request.create'];

const DEFAULT_WAIT_S = 60;

/** What becomes of a queued change that the app API did not take. */
export type BffOutcome = { readonly error: string } & (
  | { readonly action: 'offline' | 'transient' | 'terminal' | 'park' | 'pause_drain' | 'pause_row' }
  /** `conflict`: what the server has now, or why it refused. */
  | { readonly action: 'conflict'; readonly conflict: unknown }
  /** `at`: not before this time, in epoch milliseconds. */
  | { readonly action: 'retry_at'; readonly at: number }
  | {
      readonly action: 'fail';
      readonly details?: { readonly fields: unknown };
      readonly breadcrumb?: 'client_uuid_reused';
      readonly refetchBootstrap?: true;
      readonly removeLocal?: true;
    }
);

/** Whether the server refused the change because it does not know its type yet. */
export function isTypeNotServed(type: string, { status, code, details, serverMessage }: BffError): boolean {
  if (status !== 400) return false;
  if (code === 'type_not_supported' || details['reason'] === 'type_not_supported') return true;
  return code === 'bad_request' && details['type'] === type && (serverMessage ?? 'unknown type') === 'unknown type';
}

function refusedAsInvalid(type: string, { code: error, details }: BffError): BffOutcome {
  // beside the wrong fields there may be what a limit is, and by how much the change is over it
  const faults = { ...details, fields: details['fields'] };
  return CONFLICT_ON_INVALID_TYPES.includes(type)
    ? { action: 'conflict', error, conflict: faults }
    : { action: 'fail', error, details: faults };
}

function refusedAsBad(type: string, refusal: BffError): BffOutcome {
  if (refusal.details['reason'] === 'client_uuid_reused') {
    return { action: 'fail', error: 'client_uuid_reused', breadcrumb: 'client_uuid_reused' };
  }
  if (isTypeNotServed(type, refusal)) return { action: 'park', error: 'type_not_supported' };
  return { action: 'fail', error: refusal.code };
}

function forbidden({ code: error, details }: BffError): BffOutcome {
  if (details['reason'] === 'must_change_pw') return { action: 'pause_drain', error: 'must_change_pw' };
  if (error === 'module_disabled') return { action: 'pause_row', error };
  return { action: 'fail', error, refetchBootstrap: true };
}

function tooMany({ code: error, details }: BffError, now: number): BffOutcome {
  const seconds = Number(details['retry_after_s']);
  return {
    action: 'retry_at',
    error,
    at: now + (seconds > 0 && Number.isFinite(seconds) ? seconds : DEFAULT_WAIT_S) * 1000,
  };
}

/** `type` is the mutation type of the row that `failure` came back for. */
export function classifyBffOutcome(type: string, failure: unknown, now: number): BffOutcome {
  // nobody knows whether the server has the change, and only the same row sent again cannot make it twice
  if (!isBffError(failure)) return { action: 'transient', error: 'unexpected' };
  const { kind, status, code: error, details, isForeign } = failure;
  if (kind === 'network') return { action: 'offline', error };
  if (kind === 'timeout') return { action: 'transient', error: 'timeout' };
  // some gateway's "forbidden" or "not found": the app API has not seen the change
  const isGateways = isForeign && (status === 403 || status === 404);
  if (status === 0 || status >= 500 || isGateways) return { action: 'transient', error };
  switch (status) {
    case 400:
      return refusedAsBad(type, failure);
    case 401:
      return { action: error === 'token_expired' ? 'transient' : 'terminal', error };
    case 403:
      return forbidden(failure);
    case 404:
      return { action: 'fail', error, removeLocal: true };
    case 409:
      return { action: 'conflict', error, conflict: details['current'] ?? details };
    case 422:
      return refusedAsInvalid(type, failure);
    case 429:
      return tooMany(failure, now);
    default:
      return { action: 'fail', error };
  }
}
