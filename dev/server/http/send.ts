import type { ServerResponse } from 'node:http';

import type { Answer } from '../area';
import { Refusal } from './refuse';

/** The web build comes from another port, so the browser asks before each call and hides what is not exposed. */
export const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
  'access-control-allow-headers':
    'apikey, authorization, content-type, cache-control, if-none-match, range, x-device-id, x-runtime-version, ' +
    'x-app-platform, accept-language, x-region, x-upsert, prefer, x-tarvo-acting-for',
  'access-control-expose-headers': 'etag, date, x-server-time, content-range, retry-after',
  'access-control-max-age': '600',
};

export function errorAnswer(error: unknown): Answer {
  if (!(error instanceof Refusal)) {
    console.error(error);
    return { status: 500, body: { error: 'server_error', details: {}, message: String(error) } };
  }
  const { status, code, details, text } = error;
  const seconds = details['retry_after_s'];
  return {
    status,
    headers: typeof seconds === 'number' ? { 'retry-after': String(seconds) } : {},
    body: { error: code, details, message: text },
  };
}

/** Sends an answer with the servers' time; `cut` breaks the connection in the middle of the body. */
export function send(response: ServerResponse, answer: Answer, now: number, cut = false): void {
  const { status = 200, headers, body } = answer;
  const isFile = Buffer.isBuffer(body);
  const bytes = isFile ? body : Buffer.from(body === undefined ? '' : JSON.stringify(body));
  const bare = status === 204 || status === 304;
  response.writeHead(status, {
    ...CORS,
    date: new Date(now).toUTCString(),
    'x-server-time': new Date(now).toISOString(),
    ...(isFile || bare ? {} : { 'content-type': 'application/json' }),
    ...(bare ? {} : { 'content-length': bytes.length }),
    ...headers,
  });
  if (cut) response.write(bytes.subarray(0, bytes.length / 2), () => response.destroy());
  else response.end(bare ? undefined : bytes);
}
