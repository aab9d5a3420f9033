import { isolate, isolateText, textDirection } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

/** What somebody has written, such as a note: a phone number in it is not turned round either. */
export const isolateWritten = (text: string): string => (textDirection(text) ? isolateText(text) : isolate(text));

/** A text whose values are isolated, so that a name or a figure never reorders the words around it. */
export type Say = (key: TextKey, values?: Readonly<Record<string, string | number>>) => string;

/** All but `count`: it chooses the plural, and as a text it would choose none. */
export const isolated = (values: Parameters<Say>[1] = {}) =>
  Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, name === 'count' ? value : isolateWritten(String(value))]),
  );

export const sayer =
  (ctx: ViewContext): Say =>
  (key, values) =>
    ctx.t(key, isolated(values));
