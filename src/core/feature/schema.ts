import { z } from 'zod';

import type { Money } from '@/core/format/money';
import type { BilingualName } from '@/core/format/names';

import { listOf, wordsOf } from './parse';

// Heavy: nothing that loads at every start (`area.ts`, `links.ts`) may lead here.

/** The body as the schema reads it; null when it does not fit. Never throws. */
export function parseWith<Schema extends z.ZodType>(schema: Schema, body: unknown): z.output<Schema> | null {
  try {
    const parsed = schema.safeParse(body);
    return parsed.success ? parsed.data : null;
  } catch {
    return null; // a transform of the schema's own
  }
}

/** The `parse` of a read, made from its schema. Make it once, outside a render. */
export const parserOf =
  <Schema extends z.ZodType>(schema: Schema) =>
  (body: unknown) =>
    parseWith(schema, body);

/** A member by a plain reader. A schema that fails builds an error, too slow for every empty member of a long list. */
export const readBy = <Value>(read: (value: unknown) => Value) => z.unknown().optional().transform(read);

/** A list without the entries that do not fit. Anything else, also a missing member, is an empty one. */
export const lenientList = <Item extends z.ZodType>(item: Item) =>
  z
    .unknown()
    .optional()
    .transform((list) => listOf(list, (entry) => parseWith(item, entry)) as NonNullable<z.output<Item>>[]);

/** A member that is null when it is missing or does not fit: `lenient(MoneySchema)`. */
export const lenient = <Member extends z.ZodType>(member: Member) =>
  z
    .unknown()
    .optional()
    .transform((value) => parseWith(member, value) ?? null);

/** In the smallest unit of its currency. */
export const MoneySchema: z.ZodType<Money> = z.object({ amount: z.int(), currency: z.string().min(1) });

/** A name in both languages, of which one may be missing; a plain text stands for both. */
export const WordsSchema: z.ZodType<BilingualName> = z.unknown().transform((value, check) => {
  const words = wordsOf(value);
  if (!words) check.addIssue('no words');
  return words ?? z.NEVER;
});
