import { isRecord, type JsonRecord, listOf, recordOf } from '@/core/feature/parse';

/** The records of a list, each through `read`, which may drop one. */
export const recordsOf = <Entry>(list: unknown, read: (record: JsonRecord) => Entry | null): Entry[] =>
  listOf(list, (entry) => (isRecord(entry) ? read(entry) : null));

/** The same for the `items` of an answer. */
export const itemsOf = <Entry>(body: unknown, read: (record: JsonRecord) => Entry | null): Entry[] =>
  recordsOf(recordOf(body)['items'], read);

/** For a record whose fields only its screen knows. */
export const asSent = (record: JsonRecord): JsonRecord => record;
