import { z } from 'zod';

import { lenient, WordsSchema } from '@/core/feature/schema';
import { isRealDate } from '@/core/format/days';

/** A member that has a fixed value when it is missing or does not fit. */
export const or = <Member extends z.ZodType>(member: Member, fallback: NonNullable<z.output<Member>>) =>
  lenient(member).transform((value) => value ?? fallback);

export const Id = z.string().min(1);
export const Day = z.string().refine(isRealDate);
export const Flag = or(z.boolean(), false);
export const MaybeText = lenient(z.string());
export const TextOrEmpty = or(z.string(), '');
export const MaybeWords = lenient(WordsSchema);
/** Of a history row: a text or a number. */
export const RowId = z.union([z.string(), z.number()]).transform(String);
