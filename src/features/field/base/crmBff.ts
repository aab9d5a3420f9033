import { type JsonRecord, recordOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { type BffError, isBffError } from '@/core/net/BffError';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import { pathOf } from '@/core/net/paths';

/** A refusal of the app API. The outbox tells a passing one from a final one by the message, "http_<status>". */
export class CrmError extends Error {
  override name = 'CrmError';
  readonly status: number;
  readonly code: string;
  readonly details: BffError['details'];

  constructor({ status, code, details = {} }: { status: number; code: string; details?: BffError['details'] }) {
    super(`http_${status}`);
    this.status = status;
    this.code = code;
    this.details = details;
  }
}

/** How all field code calls the app API: the body of a good answer, a `CrmError`, or a `NoAnswerError`. */
export async function crmBff(path: string, options: { method?: string; body?: unknown } = {}): Promise<unknown> {
  try {
    const { body } = await bffFetch(path, options);
    // some gateway's page: a visit that it has swallowed must go out again
    if (options.method && typeof body === 'string') throw new NoAnswerError();
    return body;
  } catch (error) {
    if (!isBffError(error)) throw error;
    // some gateway's "not found" must not take a client off the phone
    const isGateways = !options.method && error.isForeign && error.status < 500;
    throw error.status === 0 || error.kind !== 'http' || isGateways ? new NoAnswerError() : new CrmError(error);
  }
}

export const crmPost = (path: string, body: unknown): Promise<unknown> => crmBff(path, { method: 'POST', body });

/** Where the answer is a record: an empty one was lost on its way. */
export async function crmPostForRecord(path: string, body: unknown): Promise<JsonRecord> {
  const answer = await crmPost(path, body);
  if (answer === null) throw new NoAnswerError();
  return recordOf(answer);
}

/** An id may come from a link. One that can name no client is "not found" without a request. */
export function knownClientId(id: string): string {
  if (id === '' || id === '.' || id === '..') throw new CrmError({ status: 404, code: 'not_found' });
  return id;
}

/** `clientApi(id, 'skus', 'history')`: a path below one client. */
export const clientApi = (id: string, ...tail: readonly string[]): string =>
  pathOf('/field/clients', knownClientId(id), ...tail);
