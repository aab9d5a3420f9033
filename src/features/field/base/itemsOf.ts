import { type JsonRecord, recordOf, recordsOf } from '@/core/feature/parse';

/** The records of an answer's `items`, each through `read`, which may drop one. */
export const itemsOf = <Entry>(body: unknown, read: (record: JsonRecord) => Entry | null): Entry[] =>
  recordsOf(recordOf(body)['items'], read);
