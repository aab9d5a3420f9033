import { messageOf } from '@/core/report/errorText';
import type { ApiCallSample } from '@/core/report/reportApiCall';
import { NO_STORE, NO_STORE_HEADERS } from '@/core/session/sign-out/urlCache';
import { accessTokenExpiry } from '@/core/session/tokens/accessToken';
import { announceTerminal, toTerminal } from '@/core/session/tokens/terminal';
import { isViewingAs, isViewOnlyAnswer, noteViewOnly } from '@/core/session/view-as/viewAs';
import { recordOf } from '@/core/sync/record';
import type { Clock } from '@/platform/clock/clock';

import { type AnswerHeaders, headerMap, readBody, readBytes } from './answer';
import { BffError, isBffError } from './BffError';
import { type Exchange, startExchange } from './exchange';

export interface BffOptions {
  method?: string;
  /** Text and bytes go as they are, anything else as JSON. */
  body?: unknown;
  /** Laid over the app's own. */
  headers?: Readonly<Record<string, string>>;
  /** False sends no token. */
  auth?: boolean;
  /** The path is a whole address outside the app API: nothing that tells of the phone or the session goes there. */
  absolute?: boolean;
  /** For the answer to begin; its body may take longer. */
  timeoutMs?: number;
}

export interface BffResponse {
  /** 200 to 299, or 304. */
  readonly status: number;
  /** JSON, or the text of another answer; null for none. */
  readonly body: unknown;
  readonly headers: AnswerHeaders;
}

interface BffPorts {
  fetch(url: string, request: RequestInit): Promise<Response>;
  clock: Pick<Clock, 'now' | 'after'>;
  baseUrl: string;
  /** What the app API wants to know of every caller, without the token. */
  ownHeaders(): Readonly<Record<string, string>>;
  accessToken(): string | null;
  /** Null when no new token can be had. */
  refresh(): Promise<string | null>;
  /** Moves when the phone changes hands. */
  generation(): number;
  report(sample: ApiCallSample): void;
  noteAnswer(answer: Response): void;
  /** The employee may not see what lies at this path, or it is gone. */
  withdraw(path: string): void;
  noteTimeout(): void;
}

const TIMEOUT_MS = 15_000;
/** Long enough for a slow line. Without an end, one stalled body would hold up everything that waits to be sent. */
const BODY_MS = 120_000;
const BUSY_WAIT_MS = 2000;

/** Reads that need a body, and the proof of a wipe, which is the phone's and not the viewed employee's. */
const POSTS_WHILE_VIEWING: ReadonlySet<string> = new Set(['/collect/debts', '/ego/file', '/devices/wiped']);

interface Call {
  readonly method: string;
  readonly path: string;
  readonly url: string;
  readonly options: BffOptions;
  readonly body: BodyInit | undefined;
  /** Whether the session's token goes along. */
  readonly signed: boolean;
  readonly generation: number;
  mayRenew: boolean;
  mayWait: boolean;
}

function encode(body: unknown): BodyInit | undefined {
  if (body === undefined || body === null) return undefined;
  return typeof body === 'string' || body instanceof Uint8Array ? (body as BodyInit) : JSON.stringify(body);
}

function refuseWhileViewing(method: string, path: string): void {
  if (method === 'GET' || method === 'HEAD' || !isViewingAs()) return;
  if (method === 'POST' && POSTS_WHILE_VIEWING.has(path.replace(/\?.*/s, ''))) return;
  noteViewOnly();
  throw new BffError({ status: 403, code: 'forbidden', kind: 'http', details: { reason: 'view_only' } });
}

function refusal({ status, body, headers }: BffResponse): BffError {
  const { error, details, message } = recordOf(body);
  return new BffError({
    status,
    code: typeof error === 'string' ? error : `http_${status}`,
    kind: 'http',
    details: recordOf(details),
    headers,
    isForeign: typeof error !== 'string',
    ...(typeof message === 'string' ? { serverMessage: message } : {}),
  });
}

const noAnswer = (error: unknown) =>
  new BffError({
    code: 'network',
    kind: 'network',
    details: { message: messageOf(error) },
  });

/** What has to wait for a new password, or for an area that is switched off, has not been taken away. */
const isWithdrawn = ({ status, code, details, isForeign }: BffError): boolean =>
  (status === 403 || status === 404) &&
  !isForeign &&
  code !== 'module_disabled' &&
  details['reason'] !== 'must_change_pw';

const isGood = (status: number) => (status >= 200 && status < 300) || status === 304;

/** The one road to the app API. Every request that fails throws a BffError. */
export function createBff(ports: BffPorts) {
  const { clock } = ports;
  const inFlight = new Set<Exchange>();
  /** A token that is new and has ended already: the phone's clock is wrong, and only the server can tell. */
  let clockIsRight = true;

  const abort = (exchange: Exchange) => exchange.cut(new BffError({ code: 'aborted', kind: 'network' }));
  const refresh = () => ports.refresh().catch(() => null);
  const hasEnded = (token: string) => (accessTokenExpiry(token) ?? Number.POSITIVE_INFINITY) <= clock.now();

  async function send<T>(
    url: string,
    request: RequestInit,
    timeoutMs: number,
    read: (answer: Response) => Promise<T>,
  ): Promise<T> {
    const exchange = startExchange(clock);
    const late = () => {
      ports.noteTimeout();
      return new BffError({ code: 'timeout', kind: 'timeout' });
    };
    inFlight.add(exchange);
    try {
      const { signal } = exchange;
      const asked = ports.fetch(url, { ...request, cache: NO_STORE, credentials: 'omit', signal });
      const answer = await exchange.within(timeoutMs, asked, late);
      ports.noteAnswer(answer);
      return await exchange.within(Math.max(timeoutMs, BODY_MS), read(answer), late);
    } catch (error) {
      throw isBffError(error) ? error : noAnswer(error);
    } finally {
      inFlight.delete(exchange);
    }
  }

  function headersFor({ options, signed }: Call, token: string | null): Headers {
    const headers = new Headers(options.absolute ? {} : ports.ownHeaders());
    for (const [name, value] of Object.entries({ ...options.headers, ...NO_STORE_HEADERS })) headers.set(name, value);
    if (signed && token) headers.set('Authorization', `Bearer ${token}`);
    return headers;
  }

  /** Null when the server is only busy for a moment and may be asked again. */
  async function attempt(call: Call, token: string | null): Promise<BffResponse | null> {
    const { method, url, body, options } = call;
    const began = clock.now();
    const report = (status: number, late?: { timedOut: true }) =>
      ports.report({
        method,
        path: options.absolute ? '/storage' : call.path,
        status,
        ms: clock.now() - began,
        ...late,
      });
    try {
      const request = { method, headers: headersFor(call, token), body };
      return await send(url, request, options.timeoutMs ?? TIMEOUT_MS, async (answer) => {
        const { status } = answer;
        const headers = headerMap(answer.headers);
        const isBackSoon = Number(headers['retry-after'] ?? 0) * 1000 <= BUSY_WAIT_MS;
        if (status === 503 && call.mayWait && isBackSoon) return null;
        report(status);
        return { status, headers, body: await readBody(answer, method === 'GET') };
      });
    } catch (error) {
      if (isBffError(error) && error.kind === 'timeout') report(0, { timedOut: true });
      throw error;
    }
  }

  async function tokenFor(call: Call): Promise<string | null> {
    const token = call.signed ? ports.accessToken() : null;
    // a session has none until its first renewal: a screen that the app starts into asks sooner than that
    const isDue = token === null || (clockIsRight && hasEnded(token));
    if (!call.mayRenew || !isDue) return token;
    call.mayRenew = false;
    const renewed = await refresh();
    if (renewed && hasEnded(renewed)) clockIsRight = false;
    return renewed ?? token;
  }

  /** After a wait the phone may belong to somebody else, whose token must not sign this request. */
  function staySignedInAs({ generation }: Call): void {
    if (generation !== ports.generation()) throw new BffError({ code: 'aborted', kind: 'network' });
  }

  function heed(error: BffError, { method, path, options, generation }: Call, token: string | null): void {
    if (method === 'GET' && !options.absolute && isWithdrawn(error)) ports.withdraw(path);
    if (isViewOnlyAnswer(error.status, error.details)) noteViewOnly();
    // a request without a token says nothing about the session
    if (error.terminal && token) announceTerminal({ ...toTerminal(error.code, error.details), generation });
  }

  /** Answers whether the request that failed so is worth another try, with a new token. */
  async function renewAfter({ status, code }: BffError, call: Call): Promise<boolean> {
    if (status !== 401 || code !== 'token_expired' || !call.mayRenew) return false;
    call.mayRenew = false;
    return (await refresh()) !== null;
  }

  /** Sends once; a second time when a GET finds the server busy, and once more when the token had to be renewed. */
  async function run(call: Call): Promise<BffResponse> {
    for (;;) {
      const token = await tokenFor(call);
      staySignedInAs(call);
      const answer = await attempt(call, token);
      if (!answer) {
        call.mayWait = false;
        await new Promise<void>((done) => void clock.after(BUSY_WAIT_MS, done));
        continue;
      }
      if (isGood(answer.status)) return answer;
      const error = refusal(answer);
      heed(error, call, token);
      if (!(await renewAfter(error, call))) throw error;
    }
  }

  return {
    /** `path` begins with a slash and may carry a query. */
    async bffFetch(path: string, options: BffOptions = {}): Promise<BffResponse> {
      const method = (options.method ?? 'GET').toUpperCase();
      refuseWhileViewing(method, path);
      const signed = options.auth !== false && !options.absolute;
      return run({
        method,
        path,
        url: options.absolute ? path : ports.baseUrl + path,
        options,
        body: encode(options.body),
        signed,
        generation: ports.generation(),
        mayRenew: signed,
        mayWait: method === 'GET',
      });
    },
    /** A file, or the part of it that a `Range` header names, from a signed address. */
    bffFetchBytes(
      url: string,
      { headers: asked, timeoutMs = TIMEOUT_MS }: Pick<BffOptions, 'headers' | 'timeoutMs'> = {},
    ): Promise<{ status: number; bytes: Uint8Array<ArrayBuffer>; headers: AnswerHeaders }> {
      return send(url, { headers: { ...asked, ...NO_STORE_HEADERS } }, timeoutMs, async (answer) => {
        const { status } = answer;
        const headers = headerMap(answer.headers);
        if (!answer.ok) throw new BffError({ status, code: `http_${status}`, kind: 'http', headers });
        return { status, bytes: await readBytes(answer), headers };
      });
    },
    /** Before the phone changes hands: what was asked for the last employee is of no use to the next. */
    abortAllBffRequests(): void {
      for (const exchange of inFlight) abort(exchange);
    },
  };
}
