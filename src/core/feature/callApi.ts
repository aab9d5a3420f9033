import { bffFetch } from '@/core/net/bff';
import type { BffOptions } from '@/core/net/bffClient';
import { BffError } from '@/core/net/BffError';

export type CallOptions = Pick<BffOptions, 'headers' | 'timeoutMs'>;

/** One call of the app API, whether it reads or changes something. Throws a `BffError`. */
export async function callApi(method: string, path: string, body?: unknown, options?: CallOptions): Promise<unknown> {
  const answer = await bffFetch(path, { ...options, method, body });
  // some gateway's page: the app API may never have seen the change
  if (method !== 'GET' && typeof answer.body === 'string') throw new BffError({ code: 'bad_answer', kind: 'network' });
  return answer.body;
}
