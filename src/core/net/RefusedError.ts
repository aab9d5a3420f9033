/** A refusal of the hosted backend. Its message is the server's own word, or "http_<status>". */
export class RefusedError extends Error {
  override name = 'RefusedError';
  constructor(
    message: string,
    readonly status: number,
  ) {
    super(message);
  }
}
