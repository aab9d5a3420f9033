import type { SessionSnapshot } from '@/core/session/sessionSnapshot';
import { NO_STORE, NO_STORE_HEADERS } from '@/core/session/sign-out/urlCache';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import type { Clock } from '@/platform/clock/clock';

import { isPage, readBody } from './answer';
import { startExchange } from './exchange';
import { NoAnswerError } from './NoAnswerError';
import { RefusedError } from './RefusedError';
import { regionHeader } from './region';
import { RequestTimeoutError } from './RequestTimeoutError';
import { uploadTimeMs } from './uploadTimeMs';

export interface DirectOptions {
  method?: string;
  /** Null and undefined are left out. */
  params?: Readonly<Record<string, string | number | boolean | null | undefined>>;
  headers?: Readonly<Record<string, string>>;
  /** JSON text. */
  body?: string;
  /** A POST that only reads: like a GET it always has an answer, so nothing at all is a lost one. */
  reads?: boolean;
  signal?: AbortSignal;
}

interface StorageUpload {
  readonly bucket: string;
  readonly path: string;
  /** Of a file on the phone. */
  readonly uri: string;
  readonly contentType?: string;
}

interface DirectPorts {
  fetch(url: string, request: RequestInit): Promise<Response>;
  clock: Pick<Clock, 'after'>;
  baseUrl: string;
  publicKey: string;
  accessToken(): string | null;
  /** Null when no new token can be had. */
  refresh(): Promise<string | null>;
  captureSession(): SessionSnapshot;
  sessionStillCurrent(snapshot: SessionSnapshot): boolean;
  readFile(uri: string): Promise<Uint8Array>;
  noteAnswer(answer: Response): void;
  noteTimeout(): void;
}

export const AUTHED_FETCH_TIMEOUT_MS = 15_000;

interface Answer<Body> {
  readonly status: number;
  readonly body: Body;
}

interface SignedAnswer<Body> extends Answer<Body> {
  /** Null: it was asked as nobody. */
  readonly token: string | null;
}

function withParams(path: string, params: DirectOptions['params'] = {}): string {
  const given = Object.entries(params).filter(([, value]) => value !== null && value !== undefined);
  if (given.length === 0) return path;
  const [route = ''] = path.split('?', 1);
  const query = new URLSearchParams(path.slice(route.length));
  for (const [name, value] of given) query.set(name, String(value));
  return `${route}?${query.toString()}`;
}

const isRead = (method: string) => method === 'GET' || method === 'HEAD';

const asNoAnswer = (cause: unknown) =>
  cause instanceof NoAnswerError ? cause : new NoAnswerError(undefined, { cause });

/** The road to the hosted backend itself: its tables, its functions and its stored files. */
export function createDirect(ports: DirectPorts) {
  const { baseUrl, publicKey, clock } = ports;

  async function send<Body>(
    url: string,
    request: RequestInit,
    { timeoutMs, read, signal }: { timeoutMs: number; read(answer: Response): Promise<Body>; signal?: AbortSignal },
  ): Promise<Answer<Body>> {
    const exchange = startExchange(clock);
    const stop = () => exchange.cut(new DOMException('The operation was aborted.', 'AbortError'));
    signal?.addEventListener('abort', stop);
    if (signal?.aborted) stop();

    async function talk(): Promise<Answer<Body>> {
      try {
        const options = { ...request, cache: NO_STORE, credentials: 'omit', signal: exchange.signal } as const;
        const answer = await ports.fetch(url, options);
        ports.noteAnswer(answer);
        return { status: answer.status, body: await read(answer) };
      } catch (error) {
        throw asNoAnswer(error);
      }
    }
    try {
      return await exchange.within(timeoutMs, talk(), () => {
        ports.noteTimeout();
        return new RequestTimeoutError(timeoutMs);
      });
    } finally {
      signal?.removeEventListener('abort', stop);
    }
  }

  /** An answer that comes after a sign-out or for another employee is dropped. */
  function stay(session: SessionSnapshot): void {
    if (!ports.sessionStillCurrent(session)) throw new Error('session_changed');
  }

  /** Asks with the token, and once more with a new one when it was refused. */
  async function signed<Body>(
    session: SessionSnapshot,
    token: string | null,
    ask: (token: string | null) => Promise<Answer<Body>>,
  ): Promise<SignedAnswer<Body>> {
    let answer = { ...(await ask(token)), token };
    if (answer.status === 401) {
      const renewed = await ports.refresh();
      stay(session);
      if (renewed) answer = { ...(await ask(renewed)), token: renewed };
    }
    stay(session);
    return answer;
  }

  return {
    /**
     * The JSON of a good answer, or its text; null for none. Throws a RefusedError that is named after the refusal, a
     * NoAnswerError when no answer came.
     */
    async authedFetch(path: string, options: DirectOptions = {}): Promise<unknown> {
      const method = (options.method ?? 'GET').toUpperCase();
      if (!isRead(method)) refuseIfViewing();
      const url = baseUrl + withParams(path, options.params);
      const session = ports.captureSession();
      let token = ports.accessToken();
      if (!token) {
        token = await ports.refresh();
        stay(session);
      }
      // with the public key alone it would be nobody's write; like one without an answer it can wait in the outbox
      if (!token && !isRead(method)) throw new NoAnswerError('not_authenticated');

      const answer = await signed(session, token, (bearer) => {
        const headers = new Headers({
          apikey: publicKey,
          Authorization: `Bearer ${bearer ?? publicKey}`,
          'Content-Type': 'application/json',
          ...NO_STORE_HEADERS, // the phone's fetch ignores `cache`, and would keep the answer on disk
          ...regionHeader(url),
        });
        for (const [name, value] of Object.entries(options.headers ?? {})) headers.set(name, value);
        const { body: text, reads = method === 'GET', signal } = options;
        return send(
          url,
          { method, headers, body: text },
          { timeoutMs: AUTHED_FETCH_TIMEOUT_MS, read: (reply) => readBody(reply, reads), signal },
        );
      });
      // what nobody may see is no answer to the employee: an empty list would pass for "none"
      if (!answer.token) throw new NoAnswerError('not_authenticated');
      const { status, body } = answer;
      if (status >= 200 && status < 300) {
        if (!isRead(method) && isPage(body)) throw new NoAnswerError(); // what it has swallowed must go out again
        return body;
      }
      const named = typeof body === 'object' && body !== null && 'error' in body ? body.error : null;
      throw new RefusedError(typeof named === 'string' && named ? named : `http_${status}`, status);
    },

    /** Puts a file from the phone into a bucket, over whatever is there, and gives back its path. */
    async uploadToStorage({ bucket, path, uri, contentType = 'image/jpeg' }: StorageUpload): Promise<string> {
      refuseIfViewing();
      const session = ports.captureSession();
      const token = ports.accessToken() ?? (await ports.refresh());
      if (!token) throw new Error('not_authenticated');
      stay(session);
      const bytes = await ports.readFile(uri).catch(() => {
        throw new Error('file_read_failed');
      });
      const timeoutMs = uploadTimeMs(bytes.length);
      const { status, body } = await signed(session, token, (bearer) => {
        const headers = {
          Authorization: `Bearer ${bearer}`,
          apikey: publicKey,
          'Content-Type': contentType,
          'x-upsert': 'true',
        };
        const request = { method: 'POST', headers, body: bytes as BodyInit };
        const read = (answer: Response) => answer.text();
        return send(`${baseUrl}/storage/v1/object/${bucket}/${path}`, request, { timeoutMs, read });
      });
      if (status < 200 || status >= 300)
        throw new RefusedError(`upload_failed_${status}: ${body.slice(0, 120)}`, status);
      if (isPage(body)) throw new NoAnswerError(); // or the phone would let go of a file that is nowhere else
      return path;
    },
  };
}
