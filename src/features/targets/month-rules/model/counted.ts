/*
 * Words a number of days or rules in the viewer's language. counted fixes the noun and returns a
 * function that picks the text by formOf and fills in the formatted number.
 */
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

type Form = 'one' | 'two' | 'few' | 'many';
const KEYS = {
  days: {
    one: 'monthRules.days_one',
    two: 'monthRules.days_two',
    few: 'monthRules.days_few',
    many: 'monthRules.days_many',
  },
  rules: {
    one: 'monthRules.rules_one',
    two: 'monthRules.rules_two',
    few: 'monthRules.rules_few',
    many: 'monthRules.rules_many',
  },
} as const satisfies Record<string, Record<Form, TextKey>>;

/** Coarser than the language's own forms: 103 counts like 11. */
function formOf(count: number, lang: string): Form {
  // One has its own form in every language, and outside Arabic the rest, zero included, is 'many'.
  // In Arabic 2 is 'two', 3 to 10 are 'few', and 0 or 11 fall to 'many'.
  if (count === 1) return 'one';
  if (lang !== 'ar') return 'many';
  if (count === 2) return 'two';
  return count >= 3 && count <= 10 ? 'few' : 'many';
}

const counted =
  (word: keyof typeof KEYS) =>
  (ctx: ViewContext, count: number): string =>
    ctx.t(KEYS[word][formOf(count, ctx.lang)], { n: formatNumber(count, ctx.lang) });

export const daysText = counted('days');
export const rulesText = counted('rules');
