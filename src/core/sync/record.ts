/** What a server sent, before anybody has looked at its members. */
export type JsonRecord = Readonly<Record<string, unknown>>;

export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Anything else has no members. */
export const recordOf = (value: unknown): JsonRecord => (isRecord(value) ? value : {});

/** A text that says something. */
export const textOf = (value: unknown): string | null => (typeof value === 'string' && value ? value : null);
