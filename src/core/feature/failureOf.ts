import { isBffError } from '@/core/net/BffError';
import { isNoAnswer } from '@/core/net/NoAnswerError';
import { RequestTimeoutError } from '@/core/net/RequestTimeoutError';
import { messageOf } from '@/core/report/errorText';
import type { InvalidField } from '@/core/sync/pull/readState';

import { type JsonRecord, recordOf, textOf } from './parse';
import { parseFieldErrors } from './refusal';

/** Why a call of a server came to nothing, in the terms of a screen. */
export interface Failure {
  readonly kind: 'not_served' | 'not_found' | 'forbidden' | 'conflict' | 'invalid' | 'gated' | 'offline' | 'error';
  /** The server's own word, or "network", "timeout", "unreadable". */
  readonly code: string;
  /** 0 without an answer of the server's own. */
  readonly status: number;
  readonly fields: readonly InvalidField[];
  readonly details: JsonRecord;
  /** It was sent, and no answer or a 5xx came: a change may have been saved. */
  readonly unanswered: boolean;
}

/** One that the phone has found by itself. */
export const localFailure = (kind: Failure['kind'], code: string = kind, unanswered = false): Failure => ({
  kind,
  code,
  status: 0,
  fields: [],
  details: {},
  unanswered,
});

/** An answer came, and the parser could make nothing of it. */
export class UnreadableError extends Error {
  override name = 'UnreadableError';
}

const KINDS = new Map<number, Failure['kind']>([
  [403, 'forbidden'],
  [404, 'not_found'],
  [409, 'conflict'],
  [422, 'invalid'],
]);

function refused(status: number, code: string, details: JsonRecord = {}): Failure {
  const kind = status === 404 && details['reason'] === 'not_served' ? 'not_served' : (KINDS.get(status) ?? 'error');
  return { kind, code, status, details, fields: parseFieldErrors(details), unanswered: status >= 500 };
}

/** Of the app API, or of the hosted backend. */
export function failureOf(error: unknown): Failure {
  if (isBffError(error)) {
    // the renewal was tried before this comes, and got no answer: nothing is wrong with what was sent
    if (error.code === 'token_expired') return localFailure('offline', error.code);
    if (error.kind === 'http') {
      const refusal = refused(error.status, error.code, error.details);
      // so the app API itself has not answered, and may the next time
      return error.isForeign && isWithdrawn(refusal) ? { ...refusal, kind: 'error', status: 0 } : refusal;
    }
    // a time-out is no proof that the phone is offline
    return localFailure(error.kind === 'network' ? 'offline' : 'error', error.code, true);
  }
  if (error instanceof UnreadableError) return localFailure('error', 'unreadable');
  if (error instanceof RequestTimeoutError) return localFailure('error', 'timeout', true);
  const message = messageOf(error);
  // without a token a write does not go out at all
  if (message === 'not_authenticated') return localFailure('offline', message);
  if (isNoAnswer(error)) return localFailure('offline', 'network', true);
  const { status: named, code, details } = recordOf(error);
  const status = typeof named === 'number' ? named : Number(/^http_(\d{3})\b/.exec(message)?.[1]);
  if (status > 0) return refused(status, textOf(code) ?? message, recordOf(details));
  if (message === 'not_found') return refused(404, message); // a table answers with no row
  return localFailure('error', 'unexpected', true);
}

/** The next try may go better: no answer came, or the server is in trouble. */
export const mayPass = ({ kind, code, status }: Failure): boolean =>
  kind === 'offline' ||
  (kind === 'error' && code !== 'unreadable' && (status === 0 || status === 429 || status >= 500));

/** The employee may not see it, or it is gone: it must not stay on the phone or in view. */
export const isWithdrawn = ({ kind }: Pick<Failure, 'kind'>): boolean =>
  kind === 'not_served' || kind === 'not_found' || kind === 'forbidden';
