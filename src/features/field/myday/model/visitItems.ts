/*
 * Turns joined visit entries into one flat list for a screen: the head of a day, then that day's
 * visits with their texts ready. `visitItems` groups the entries by `dayKey`, `visitView` words
 * each visit, and `tagOf` picks its mark. The texts are fixed in the language of `ctx`, so another
 * language needs the items built again.
 */
import { isolate } from '@/core/format/bidi';
import { counted, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import { isRuleCode, reasonText } from '../../flagReason';
import type { Tone } from '../../kit/ink';
import { myDayVisitPath } from '../../links';
import { clientTypeOf, dayKey, isNotCounted, NO_DAY, type VisitListEntry } from './visitEntries';
import { dayLabel, timeLabel } from './visitRanges';
import { areaText } from './visitsSheet';

export interface DayHead {
  readonly type: 'day';
  readonly key: string;
  readonly title: string;
  readonly count: string | null;
}

export interface VisitView {
  readonly type: 'visit';
  readonly key: string;
  readonly name: string;
  readonly clientType: string | null;
  readonly cls: string | null;
  readonly meta: string | null;
  readonly tag: { readonly label: string; readonly tone: Tone } | null;
  readonly target: string;
  readonly a11y: string;
}

/**
 * The first state that applies wins. `joinVisits` gives an unsent visit `open` false and `counted`
 * true, so without the check at the top most such visits would carry no tag.
 */
function tagOf(ctx: ViewContext, { row, isUnsent }: VisitListEntry): VisitView['tag'] {
  if (isUnsent) return { tone: 'amber', label: ctx.t('workDay.unsent') };
  if (row.open) return { tone: 'blue', label: ctx.t('myVisits.open') };
  if (!isNotCounted(row)) return null;
  // The state of the approval goes before the rule. A code that `isRuleCode` turns down yields
  // false, and no reason is named.
  const why =
    row.outside_list === 'pending' || row.outside_list === 'rejected'
      ? ctx.t(`myVisits.outside_${row.outside_list}`)
      : isRuleCode(row.not_counted_rule) && reasonText(ctx, row.not_counted_rule);
  return { tone: 'amber', label: joined(ctx.t('myVisits.notCounted'), why) ?? '' };
}

function visitView(ctx: ViewContext, entry: VisitListEntry): VisitView {
  const { row, extra } = entry;
  const name = pick(row.client.name, ctx.lang) || '—';
  const [time, area] = [timeLabel(row.started_at, ctx.lang), areaText(entry, ctx.lang)];
  // 0 minutes are still shown; only null leaves the part out.
  const minutes = row.duration_min !== null && ctx.t('myVisits.minutes', { n: num(ctx, row.duration_min) });
  // Time and area are isolated one by one, so that in a line of mixed directions neither reorders
  // its neighbours.
  const meta = joined(time && isolate(time), minutes, area && isolate(area));
  const tag = tagOf(ctx, entry);
  return {
    type: 'visit',
    key: row.visit_id,
    name: isolate(name),
    clientType: clientTypeOf(entry),
    cls: extra?.class ?? null,
    meta,
    tag,
    target: myDayVisitPath(row.visit_id),
    a11y: joinA11y(name, extra?.class, meta, tag?.label),
  };
}

/** The visits under their days, in the server's order. */
export function visitItems(ctx: ViewContext, entries: readonly VisitListEntry[]): (DayHead | VisitView)[] {
  // A Map keeps the order of insertion: days stand in the order of their first visit, and a day
  // that turns up again later joins its earlier group.
  const days = new Map<string, VisitView[]>();
  for (const entry of entries) {
    const day = dayKey(entry.row);
    if (!days.has(day)) days.set(day, []);
    days.get(day)?.push(visitView(ctx, entry));
  }
  // The prefix in `key` keeps heads apart from visits, whose key is the bare visit id.
  const headOf = (day: string, count: number): DayHead => ({
    type: 'day',
    key: `day:${day}`,
    title: day === NO_DAY ? day : dayLabel(day, ctx.lang),
    count: counted(ctx, 'myDay.team.visits', count),
  });
  // Two days with 2 and 1 visits give five items: head, visit, visit, head, visit.
  return [...days].flatMap(([day, visits]) => [headOf(day, visits.length), visits].flat());
}
