import { z } from 'zod';

import { id, words } from '@/core/feature/members';
import { recordOf } from '@/core/feature/parse';
import { lenientList, readBy } from '@/core/feature/schema';

// What the answers about design have beyond `core/feature/members`.

/** Its members are the office's to choose. */
export const anyRecord = readBy(recordOf);
export const texts = lenientList(z.string());

export const NamedSchema = z.object({ id, name: words });
/** A brand, a product or a person. */
export type Named = z.output<typeof NamedSchema>;

/** The rows of a page. Without a list it is unreadable, not empty. */
export const rowsOf = <Row extends z.ZodType>(row: Row) =>
  z.array(z.unknown()).transform((list) => lenientList(row).parse(list));
