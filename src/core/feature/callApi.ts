import { bffFetch } from '@/core/net/bff';
import type { BffOptions } from '@/core/net/bffClient';

export type CallOptions = Pick<BffOptions, 'headers' | 'timeoutMs'>;

/** One call of the app API, whether it reads or changes something. Throws a `BffError`. */
export const callApi = async (method: string, path: string, body?: unknown, options?: CallOptions): Promise<unknown> =>
  (await bffFetch(path, { ...options, method, body })).body;
