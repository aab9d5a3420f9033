import { z } from 'zod';

import { id, words } from '@/core/feature/members';
import { dayOf, recordOf, textOf } from '@/core/feature/parse';
import { readBy } from '@/core/feature/schema';

// What the answers about training have beyond `core/feature/members`.

/** Its first ten characters, as they stand. */
export const dayOfMoment = readBy((value) => dayOf(textOf(value)?.slice(0, 10)));

/** A record whose keys are the server's words: as an object it would also have "constructor". */
export const mapOf = <Value>(read: (value: unknown) => Value | null) =>
  readBy((value) => {
    const entries = Object.entries(recordOf(value)).map(([key, each]) => [key, read(each)] as const);
    return new Map(entries.filter((entry): entry is readonly [string, Value & {}] => entry[1] !== null));
  });

/** The colours of a course or of one of its units. They end up in gradients, so only #rrggbb counts. */
const colour = z.string().regex(/^#[0-9a-f]{6}$/i);
export const ThemeSchema = z.object({ from: colour, to: colour, deep: colour });
export type Theme = z.output<typeof ThemeSchema>;

/** Somebody, as managers see them. */
export const PersonSchema = z.object({ employee_id: id, name: words, first_name: words });

/** An answer that is about a list: without it the answer is unreadable, and not empty. */
export const listAnswer = <Shape extends z.ZodRawShape>(list: keyof Shape & string, shape: Shape) =>
  z
    .unknown()
    .refine((body) => Array.isArray(recordOf(body)[list]))
    .pipe(z.object(shape));
