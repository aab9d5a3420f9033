/** The hosted backend did not answer in time; the same request may well pass later. */
export class RequestTimeoutError extends Error {
  override name = 'RequestTimeoutError';
  readonly code = 'request_timeout';
  readonly retryable = true;
  constructor(readonly timeoutMs: number) {
    super('request_timeout');
  }
}
