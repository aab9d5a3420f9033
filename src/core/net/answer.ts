import { NoAnswerError } from './NoAnswerError';

/** By lower-case name. */
export type AnswerHeaders = Readonly<Record<string, string>>;

export function headerMap(headers: Headers): AnswerHeaders {
  const map: Record<string, string> = {};
  headers.forEach((value, name) => {
    map[name.toLowerCase()] = value;
  });
  return map;
}

const brokeOff = () => new NoAnswerError('network request failed: the answer broke off');

/**
 * The JSON value of an answer, the text of another one, null for none. On the phone a body that broke off reads like a
 * whole one; only the JSON shows it. Of a packed one nothing may be left: a read (`isRead`) has no answer then, while a
 * write may well be answered with nothing.
 */
export async function readBody(answer: Response, isRead = false): Promise<unknown> {
  if (answer.status === 204 || answer.status === 304) return null;
  const text = await answer.text();
  const isJson = () => answer.headers.get('content-type')?.includes('json');
  if (!text) {
    if (isRead && answer.ok && isJson() && answer.headers.get('content-length') !== '0') throw brokeOff();
    return null;
  }
  try {
    return JSON.parse(text);
  } catch {
    if (isJson()) throw brokeOff();
    return text;
  }
}

/** Some gateway's page in place of the server's answer. A function may well answer a text. */
export const isPage = (body: unknown): boolean => typeof body === 'string' && body.trimStart().startsWith('<');

export async function readBytes(answer: Response): Promise<Uint8Array<ArrayBuffer>> {
  const bytes = new Uint8Array(await answer.arrayBuffer());
  if (bytes.length < Number(answer.headers.get('content-length'))) throw brokeOff();
  return bytes;
}
