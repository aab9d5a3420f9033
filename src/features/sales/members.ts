import { z } from 'zod';

import { numberOf, textOf, wordsOf } from '@/core/feature/parse';
import { lenient, MoneySchema, readBy } from '@/core/feature/schema';
import { isRealDate } from '@/core/format/days';
import { periodParts } from '@/core/format/periods';

// The members of sales answers. Only `id` can fail, and takes its record with it.

export const id = z.string().min(1);
export const text = readBy(textOf);
export const number = readBy(numberOf);
export const count = readBy((value) => (Number.isInteger(value) ? (value as number) : 0));
export const flag = readBy((value) => value === true);
/** Yes, no, or not said. */
export const verdict = readBy((value) => (typeof value === 'boolean' ? value : null));
export const money = lenient(MoneySchema);
export const name = readBy(wordsOf);
/** A day whose month is going to be named. */
export const day = readBy((value) => (isRealDate(textOf(value)) ? (value as string) : null));
export const month = readBy((value) => (periodParts(textOf(value)) ? (value as string) : null));

/** A record inside an answer; null when it is missing. */
export const record = <Shape extends z.ZodRawShape>(shape: Shape) => lenient(z.object(shape));

/** The same where a missing one has all its defaults. No member may be required. */
export function filled<Shape extends z.ZodRawShape>(shape: Shape) {
  const schema = z.object(shape);
  return lenient(schema).transform((value) => value ?? schema.parse({}));
}
