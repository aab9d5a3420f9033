import { deadline } from '@/core/async/deadline';
import { readAppLanguage } from '@/core/lang/appLanguage';
import { headerMap, readBody } from '@/core/net/answer';
import { servers } from '@/core/net/servers';
import { installedRuntimeVersion } from '@/platform/updates/installedRuntimeVersion';

import { getDeviceId } from '../device';
import { NO_STORE, NO_STORE_HEADERS } from '../sign-out/urlCache';

export const APP_AUTH_BASE_URL = `${servers.backend}/functions/v1/app-auth`;
export const APP_AUTH_TIMEOUT_MS = 15_000;

export interface AppAuthResult {
  /** 0 when no whole answer arrived. */
  readonly status: number;
  readonly body: unknown;
  /** By lower-case name. */
  readonly headers: Readonly<Record<string, string>>;
}

interface AppAuthOptions {
  method?: 'GET' | 'POST';
  body?: unknown;
  /** An access token. */
  bearer?: string | null;
  /** A session of an older build sends the public key where a card session sends nothing. */
  legacy?: boolean;
  timeoutMs?: number;
}

type Transport = (url: string, request: RequestInit) => Promise<Response>;

const platformFetch: Transport = (url, request) => fetch(url, request);
let transport = platformFetch;

export function setAppAuthTransport(next: Transport | null): void {
  transport = next ?? platformFetch;
}

function language(): string {
  try {
    return readAppLanguage();
  } catch {
    return 'ar';
  }
}

export function appAuthHeaders(bearer?: string | null, legacy = false): Record<string, string> {
  const authorization = bearer || (legacy && servers.publicKey);
  return {
    apikey: servers.publicKey,
    'Content-Type': 'application/json',
    'X-Device-Id': getDeviceId(),
    'X-Runtime-Version': installedRuntimeVersion() ?? '',
    'X-App-Platform': 'android',
    'Accept-Language': language(),
    ...NO_STORE_HEADERS,
    ...(authorization ? { Authorization: `Bearer ${authorization}` } : {}),
  };
}

const noAnswer = (error: 'network' | 'timeout'): AppAuthResult => ({ status: 0, body: { error }, headers: {} });

/** One call of the sign-in function. Never throws, never repeats, and leaves it to the caller what an answer means. */
export function appAuthFetch(path: string, options: AppAuthOptions = {}): Promise<AppAuthResult> {
  const { method = 'POST', body, bearer, legacy, timeoutMs = APP_AUTH_TIMEOUT_MS } = options;
  const abort = new AbortController();

  async function exchange(): Promise<AppAuthResult> {
    const answer = await transport(APP_AUTH_BASE_URL + path, {
      method,
      headers: appAuthHeaders(bearer, legacy),
      body: body === undefined ? undefined : JSON.stringify(body),
      cache: NO_STORE,
      signal: abort.signal,
    });
    // a connection that breaks inside the body fails here: half an answer must not pass for a success without tokens
    const told = await readBody(answer);
    return { status: answer.status, body: typeof told === 'string' ? null : told, headers: headerMap(answer.headers) };
  }

  return deadline(
    exchange().catch(() => noAnswer('network')),
    timeoutMs,
    () => {
      abort.abort();
      return noAnswer('timeout');
    },
  );
}
