export const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** For a log near keys and tokens, which a message may quote. */
export const errorName = (error: unknown): string => (error instanceof Error ? error.name : 'error');
