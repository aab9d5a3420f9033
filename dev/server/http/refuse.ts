/** An answer other than success, thrown from wherever the reason is found. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    readonly details: Readonly<Record<string, unknown>> = {},
    readonly text?: string,
  ) {
    super(code);
  }
}

export function refuse(
  status: number,
  code: string,
  details?: Readonly<Record<string, unknown>>,
  text?: string,
): never {
  throw new Refusal(status, code, details, text);
}

export interface FieldError {
  readonly field: string;
  readonly code: string;
  readonly index?: number;
}

/** A list of that one error, or of none. */
export const fault = (isSo: unknown, field: string, code: string): FieldError[] => (isSo ? [{ field, code }] : []);

export function refuseFields(fields: readonly FieldError[]): never {
  return refuse(422, 'validation_failed', { fields });
}
