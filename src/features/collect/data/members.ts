import { z } from 'zod';

import { lenient, lenientList } from '@/core/feature/schema';
import { pathOf } from '@/core/net/paths';

// The members of the server's answers. What a row cannot do without drops the row; the rest has a quiet default.

/** Account and invoice numbers come as texts or as numbers. */
export const code = z.union([z.string().min(1), z.number()]).transform(String);
/** Amounts come as numbers or as numeric texts. */
export const figure = z.union([z.number(), z.string().trim().min(1).transform(Number).pipe(z.number())]);
export const figureOrZero = figure.catch(0);
export const maybeFigure = lenient(figure);
export const maybeText = lenient(code);
export const textOrEmpty = code.catch('');
export const flag = z.boolean().catch(false);

/** The list that an answer is about: without it the answer is unreadable, not empty. Some servers say null for an empty one. */
export const mainList = <Item extends z.ZodType>(item: Item) =>
  z
    .array(z.unknown())
    .nullable()
    .transform((list) => lenientList(item).parse(list));

export const MINUTE = 60_000;

/** Without an id or a key there is no path, and nothing is asked. */
export const pathWith = (base: string, id: string | number | null, ...tail: string[]): string | null =>
  id ? pathOf(base, id, ...tail) : null;
