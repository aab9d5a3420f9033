import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

/** A text whose values are isolated, so that a name or a figure never reorders the words around it. */
export type Say = (key: TextKey, values?: Readonly<Record<string, string | number>>) => string;

export const isolated = (values: Parameters<Say>[1] = {}) =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, isolate(String(value))]));

export const sayer =
  (ctx: ViewContext): Say =>
  (key, values) =>
    ctx.t(key, isolated(values));
