/*
 * Turns the recorded changes of targets into rows that say whose target changed, from what to
 * what, and by whom. historyVM builds each row from subjectOf and authorOf, and authorOf takes its
 * wording of time from historyWhen. An empty history gives one centred message instead of a
 * section.
 */
import type { z } from 'zod';

import { monthKey } from '@/core/format/calendarKeys';
import { baghdadDay, clock, dayDiff } from '@/core/format/days';
import { monthOf, num } from '@/core/format/figures';
import { pick, run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { section } from '@/ui/read/cells/items';
import type { NavRow } from '@/ui/read/cells/NavCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import type { HistorySchema } from '../../data/targetSchemas';

type Change = z.output<typeof HistorySchema>['items'][number];

/** "today 09:05", "yesterday", "3 March"; null for a time that cannot be read. */
export function historyWhen(ctx: ViewContext, at: string): string | null {
  // Both days are taken in Baghdad time, so a change at 22:00 UTC already belongs to the next day.
  const parts = dayParts(baghdadDay(at));
  if (!parts) return null;
  const days = dayDiff(baghdadDay(at), baghdadDay(ctx.now));
  // A time after now also reads as today, because a negative difference lands here.
  if (days <= 0) return [ctx.t('common.today'), clock(at)].filter(Boolean).join(' ');
  return days === 1 ? ctx.t('common.yesterday') : `${num(ctx, parts.day)} ${ctx.t(monthKey(parts.month))}`;
}

const LOOK = { brand: ['users', 'amber'], month: ['cal', 'blue'], standing: ['sync', 'stone'] } as const;
/**
 * Any scope other than brand or month is treated as standing, which keeps the LOOK lookup and the
 * switch in subjectOf complete.
 */
const scopeOf = ({ scope }: Change) => (scope === 'brand' || scope === 'month' ? scope : 'standing');

function subjectOf(ctx: ViewContext, change: Change): string {
  const name = run(change.subject?.name, ctx.lang);
  switch (scopeOf(change)) {
    case 'brand':
      return ctx.t('sales.scope_every_brand_rep', { brand: name });
    case 'month':
      return ctx.t('sales.scope_month_only', { name, month: monthOf(ctx, change.period) ?? '' });
    case 'standing':
      return ctx.t('sales.scope_standing', { name });
  }
}

function authorOf(ctx: ViewContext, { actor, via, at }: Change, viewerId: string | null): string | null {
  const when = historyWhen(ctx, at) ?? '';
  // The check of viewerId comes first, so that a viewer without an id never matches an actor
  // without one.
  if (viewerId && actor.employee_id === viewerId) return ctx.t('sales.by_you_when', { when });
  if (via === 'web' && !actor.employee_id) return ctx.t('sales.by_hr_web_when', { when });
  // Other people are shown by name alone, without the time.
  return pick(actor.name, ctx.lang) || null;
}

/** Who has changed which target. */
export function historyVM(ctx: ViewContext, changes: readonly Change[], viewerId: string | null) {
  const rows = changes.map((change): NavRow => {
    const [icon, tone] = LOOK[scopeOf(change)];
    // A missing amount becomes a dash, but 0 stays "0", so a target that was cleared to zero
    // differs from one that was never there.
    const [old, now] = [change.before, change.after].map((pieces) => num(ctx, pieces) ?? '—');
    return {
      key: change.id,
      icon,
      tone,
      title: subjectOf(ctx, change),
      meta: ctx.t('sales.change_old_new', { product: run(change.sku_name, ctx.lang), old, new: now }),
      meta2: authorOf(ctx, change, viewerId),
      target: null,
    };
  });
  const title = ctx.t('sales.target_history');
  if (rows.length > 0) return { title, chip: null, items: section('history', null, 'nav', rows) };
  const none: ReadItem = {
    type: 'centre',
    key: 'none',
    icon: 'clock',
    title: ctx.t('sales.no_target_changes'),
    body: null,
  };
  return { title, chip: null, items: [none] };
}
