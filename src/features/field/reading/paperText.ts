import { stripIsolates } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { MINUS, plain } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import { reasonText } from '../flagReason';
import { commentsLinkLabel, type Verdict, verdictPills } from './calls';

/** Stands for a missing figure or name. */
export const DASH = '—';

export const numberText = (n: number | null): string => (n === null ? DASH : plain(n).replace(MINUS, '-'));

export const paperMoney = (ctx: ViewContext, iqd: number | null): string =>
  iqd === null ? DASH : `${numberText(iqd)} ${ctx.t('field.pdf_iqd')}`;

export const shortDay = (day: string | null): string => stripIsolates(dmy(day)) || DASH;

export const commentsMark = (ctx: ViewContext, count: number | null): string | null =>
  count && count > 0 ? commentsLinkLabel(ctx, count) : null;

/** A visit's status, and under it the rule by which it does not count. */
export function statusLines(ctx: ViewContext, visit: Verdict & { readonly not_counted_rule: string | null }) {
  if (visit.open) return [ctx.t('field.visit_in_progress')];
  const rule = visit.counted === false && visit.not_counted_rule ? reasonText(ctx, visit.not_counted_rule) : null;
  return [joined(...verdictPills(ctx, visit).map(({ label }) => label)), rule];
}

/** An id as part of a file's name. */
export const safeId = (id: string): string => id.replaceAll(/[^\w-]/g, '').slice(0, 24) || 'x';
