import { lookUp } from '@/core/feature/lookUp';
import { dayOf, listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { ViewContext } from '@/core/format/viewContext';
import { dateLong } from '@/core/format/when';

import { dataText } from '../../kit/words';

export const CATEGORY_KEY = {
  health: 'social.cat_health',
  national: 'social.cat_national',
  religious: 'social.cat_religious',
  commercial: 'social.cat_occasion',
} as const;

function observanceOf(value: unknown) {
  const record = recordOf(value);
  const [id, title, from] = [textOf(record['id']), wordsOf(record['title']), dayOf(record['event_date'])];
  if (!id || !title || !from) return null;
  return {
    id,
    title,
    from,
    to: dayOf(record['end_date']) ?? from,
    emoji: textOf(record['emoji']),
    category: textOf(record['category']),
    description: textOf(record['description']),
    is_estimated: record['is_estimated'] === true,
  };
}
export type Observance = NonNullable<ReturnType<typeof observanceOf>>;

export function parseObservances(body: unknown): Observance[] | null {
  const { items } = recordOf(body);
  return Array.isArray(items) ? listOf(items, observanceOf) : null;
}

export const coversDay = ({ from, to }: Observance, day: string): boolean => from <= day && day <= to;

export function observanceVM(ctx: ViewContext, { title, from, to, ...observance }: Observance) {
  const names = (ctx.lang === 'ar' ? [title.ar, title.en] : [title.en, title.ar]).map((name) =>
    dataText(ctx, name.trim()),
  );
  return {
    emoji: observance.emoji,
    category: ctx.t(lookUp(CATEGORY_KEY, observance.category) ?? 'social.cat_occasion'),
    /** The reader's language first. */
    names: [...new Set(names.filter(Boolean))],
    dates: [...new Set([from, to])].map((day) => dateLong(ctx, day)).join(' – '),
    description: dataText(ctx, observance.description),
    approx: observance.is_estimated ? ctx.t('social.approx_date') : null,
  };
}
export type ObservanceView = ReturnType<typeof observanceVM>;
