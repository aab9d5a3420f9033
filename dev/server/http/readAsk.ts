import type { IncomingMessage } from 'node:http';

import type { Ask, Json, State } from '../area';

export async function readAsk(request: IncomingMessage, state: State): Promise<Ask> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  const bytes = Buffer.concat(chunks);
  const origin = `http://${request.headers.host}`;
  const { pathname, searchParams } = new URL(request.url ?? '/', origin);
  const json = parsed(bytes);
  return {
    method: request.method ?? 'GET',
    path: pathname,
    query: searchParams,
    headers: Object.fromEntries(Object.entries(request.headers).map(([name, value]) => [name, String(value)])),
    body: typeof json === 'object' && json !== null && !Array.isArray(json) ? (json as Json) : {},
    json,
    bytes,
    origin,
    state,
  };
}

function parsed(bytes: Buffer): unknown {
  // files are not worth the try
  if (bytes[0] !== 0x7b && bytes[0] !== 0x5b) return undefined;
  try {
    return JSON.parse(bytes.toString());
  } catch {
    return undefined;
  }
}
