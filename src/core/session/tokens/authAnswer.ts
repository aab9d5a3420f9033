import { isRecord, type JsonRecord, recordOf } from '@/core/sync/record';

import type { AppAuthResult } from './appAuth';
import { TERMINAL_CODES, type TerminalAuthEvent, toTerminal } from './terminal';

/** A throttled sign-in waits so long when the server does not say how long. */
export const DEFAULT_RETRY_AFTER_S = 900;

export interface FieldError {
  readonly field: string;
  readonly code: string;
}

type AuthKind =
  | { readonly kind: 'ok' | 'renewable' | 'bad_credentials' | 'bad_request' | 'transient' }
  | { readonly kind: 'terminal'; readonly event: TerminalAuthEvent }
  | { readonly kind: 'fields'; readonly fields: readonly FieldError[] }
  | { readonly kind: 'throttled'; readonly retryAfterS: number };

export type AuthResponseClass = AuthKind & {
  readonly status: number;
  readonly code: string;
  readonly details: JsonRecord;
};

const asText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';

const fieldsOf = ({ fields }: JsonRecord): FieldError[] =>
  Array.isArray(fields)
    ? fields.filter(isRecord).map(({ field, code }) => ({ field: asText(field), code: asText(code) }))
    : [];

function retryAfter({ retry_after_s: told }: JsonRecord, header: string | undefined): number {
  const seconds = typeof told === 'number' && told >= 0 ? told : Number(header?.trim() || Number.NaN);
  return Number.isFinite(seconds) && seconds >= 0 ? Math.ceil(seconds) : DEFAULT_RETRY_AFTER_S;
}

function kindOf401(code: string, details: JsonRecord): AuthKind {
  if (TERMINAL_CODES.has(code)) return { kind: 'terminal', event: toTerminal(code, details) };
  if (code === 'token_expired') return { kind: 'renewable' };
  return { kind: code === 'invalid_credentials' ? 'bad_credentials' : 'transient' };
}

function kindOf(status: number, code: string, details: JsonRecord, headers: AppAuthResult['headers']): AuthKind {
  if (status >= 200 && status < 300) return { kind: 'ok' };
  if (status === 401) return kindOf401(code, details);
  if (status === 422) return { kind: 'fields', fields: fieldsOf(details) };
  if (status === 429) return { kind: 'throttled', retryAfterS: retryAfter(details, headers['retry-after']) };
  return { kind: status === 400 ? 'bad_request' : 'transient' };
}

/** What an answer of the sign-in function means for the flow that asked. */
export function classifyAuthResponse({ status, body, headers }: AppAuthResult): AuthResponseClass {
  const { error, details: told } = recordOf(body);
  const code = typeof error === 'string' ? error : `http_${status}`;
  const details = recordOf(told);
  return { status, code, details, ...kindOf(status, code, details, headers) };
}

/** The server's clock when it answered. */
export function serverTimeFrom(headers: AppAuthResult['headers']): string | null {
  const exact = headers['x-server-time'];
  if (exact && !Number.isNaN(Date.parse(exact))) return exact;
  const date = Date.parse(headers['date'] ?? '');
  return Number.isNaN(date) ? null : new Date(date).toISOString();
}
