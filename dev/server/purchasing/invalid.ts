import { refuse } from '../http/refuse';

/** This server refuses with a sentence, not with a list of fields. */
export const invalid = (message: string) => refuse(422, 'validation_failed', {}, message);
