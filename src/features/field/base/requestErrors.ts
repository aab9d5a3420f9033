import { numberOf, recordOf, textOf } from '@/core/feature/parse';
import { isNoAnswer } from '@/core/net/NoAnswerError';
import { RequestTimeoutError } from '@/core/net/RequestTimeoutError';

/** No answer came, or none in time. */
export const isNetworkError = (error: unknown): boolean => isNoAnswer(error) || error instanceof RequestTimeoutError;

export function errStatus(error: unknown): number | null {
  const { status, message } = recordOf(error);
  const named = /^http_(\d{3})$/.exec(textOf(message) ?? '');
  return numberOf(status) ?? (named ? Number(named[1]) : null);
}

/** Whether the same request may well pass later, and why it did not now. */
export function transientKind(error: unknown): 'net' | 'busy' | null {
  const status = errStatus(error);
  if (isNetworkError(error) || status === 0) return 'net';
  return status !== null && (status >= 500 || status === 408 || status === 429) ? 'busy' : null;
}

/**
 * The server's answer through `parse`, else what the phone has; when it has nothing (null or undefined) the error
 * stands. With `alsoBusy` the phone also answers for a server that is overloaded.
 */
export async function orOffline<Data>(
  request: Promise<unknown>,
  parse: (body: unknown) => Data,
  fallback: () => Data | null | undefined,
  { alsoBusy = false } = {},
): Promise<Data> {
  let body: unknown;
  try {
    body = await request;
  } catch (error) {
    const kind = transientKind(error);
    const kept = kind === 'net' || (alsoBusy && kind === 'busy') ? fallback() : null;
    if (kept === null || kept === undefined) throw error;
    return kept;
  }
  return parse(body);
}
