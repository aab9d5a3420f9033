import { z } from 'zod';

import { numberOf, recordOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { lenientList, readBy } from '@/core/feature/schema';
import { isRealDate } from '@/core/format/days';

// Members of the answers' schemas. One that does not fit costs itself, not the answer.

export const id = z.string().min(1);

export const text = readBy(trimmedOf);
export const count = readBy(numberOf);
export const words = readBy(wordsOf);
export const flag = readBy((value) => value === true);
export const record = readBy(recordOf);
export const texts = lenientList(z.string());
/** One that the calendar has. */
export const day = readBy((value) => (typeof value === 'string' && isRealDate(value) ? value : null));

export const NamedSchema = z.object({ id, name: words });
/** A brand, a product or a person. */
export type Named = z.output<typeof NamedSchema>;

/** The rows of a page. Without a list it is unreadable, not empty. */
export const rowsOf = <Row extends z.ZodType>(row: Row) =>
  z.array(z.unknown()).transform((list) => lenientList(row).parse(list));
