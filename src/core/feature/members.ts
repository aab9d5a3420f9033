import { z } from 'zod';

import { isRealDate } from '@/core/format/days';
import { periodParts } from '@/core/format/periods';

import { flagOf, isRecord, numberOf, textOf, trimmedOf, wordsOf, yesNoOf } from './parse';
import { lenient, MoneySchema, parseWith, readBy } from './schema';

// The members of the servers' answers, for schemas: named after their readers in `parse`. Only `id` can fail, and takes
// its record with it.

export const id = z.string().min(1);
export const text = readBy(textOf);
export const trimmed = readBy(trimmedOf);
export const number = readBy(numberOf);
/** 0 for what is no whole number. */
export const count = readBy((value) => (Number.isInteger(value) ? (value as number) : 0));
export const flag = readBy(flagOf);
export const yesNo = readBy(yesNoOf);
export const money = lenient(MoneySchema);
export const words = readBy(wordsOf);
/** A day that the calendar has. */
export const day = readBy((value) => (isRealDate(textOf(value)) ? (value as string) : null));
export const month = readBy((value) => (periodParts(textOf(value)) ? (value as string) : null));

/** A record inside an answer; null when it is missing or does not fit. */
export function record<Shape extends z.ZodRawShape>(shape: Shape) {
  const schema = z.object(shape);
  return readBy((value) => (isRecord(value) ? parseWith(schema, value) : null));
}

/** The same where a missing one has all its defaults. No member may be required. */
export function filled<Shape extends z.ZodRawShape>(shape: Shape) {
  const schema = z.object(shape);
  return lenient(schema).transform((value) => value ?? schema.parse({}));
}
