import { TERMINAL_CODES } from '@/core/session/tokens/terminal';

import type { AnswerHeaders } from './answer';

/** The error of every call to the app API. */
export class BffError extends Error {
  override name = 'BffError';
  /** 0 when no answer came. */
  readonly status: number;
  readonly code: string;
  readonly details: Readonly<Record<string, unknown>>;
  /** `network` and `timeout`: the server may or may not have done what was asked. */
  readonly kind: 'network' | 'timeout' | 'http';
  readonly headers: AnswerHeaders;
  readonly serverMessage?: string;
  /** It names no error, as the app API always does: some gateway's page, which knows nothing of rights or records. */
  readonly isForeign: boolean;

  constructor(error: Pick<BffError, 'code' | 'kind'> & Partial<Omit<BffError, 'name' | 'message' | 'terminal'>>) {
    super(error.code);
    this.status = error.status ?? 0;
    this.code = error.code;
    this.details = error.details ?? {};
    this.kind = error.kind;
    this.headers = error.headers ?? {};
    this.isForeign = error.isForeign ?? false;
    if (error.serverMessage !== undefined) this.serverMessage = error.serverMessage;
  }

  /** The server has ended the session. */
  get terminal(): boolean {
    return this.status === 401 && TERMINAL_CODES.has(this.code);
  }
}

export const isBffError = (error: unknown): error is BffError => error instanceof BffError;
