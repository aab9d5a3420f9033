import { weekdayChip, weekdayOf } from '@/core/format/days';
import { counted, monthOf } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';

import { biText, text } from '../../kit/text';
import { activityPath, editActivityPath } from '../../links';
import type { ActivityReport } from '../report';

function mineRowVM(ctx: ViewContext, report: ActivityReport, thisMonth: string, first: boolean, last: boolean) {
  const { id, date, photos } = report;
  const weekday = date.startsWith(thisMonth) ? weekdayChip(ctx.t, weekdayOf(date)) : null;
  const day = [weekday, dayMonth(ctx, date)].filter(Boolean).join(' ');
  return {
    key: id,
    title: text(report.title) ?? '',
    meta: joined(
      biText(report.brand.name, ctx.lang),
      day,
      photos.length > 0 && counted(ctx, 'events.photos_count', photos.length),
    ),
    thumb: photos[0] ?? null,
    target: activityPath(id),
    // this month's stands on a card of its own
    heading: first && !weekday ? monthOf(ctx, date.slice(0, 7)) : null,
    first,
    last,
    edit: report.editable ? editActivityPath(id) : null,
  };
}

export type MineRowVM = ReturnType<typeof mineRowVM>;

/** This month first, also when it is empty; then the others, the latest first. */
export function mineSectionsVM(ctx: ViewContext, reports: readonly ActivityReport[]) {
  const thisMonth = currentPeriod(ctx.now);
  const of = (month: string) => reports.filter(({ date }) => date.startsWith(month));
  const others = reports
    .map(({ date }) => date.slice(0, 7))
    .toSorted()
    .toReversed();
  const rows = [...new Set([thisMonth, ...others])].flatMap((month) =>
    of(month).map((report, at, all) => mineRowVM(ctx, report, thisMonth, at === 0, at === all.length - 1)),
  );
  return { count: counted(ctx, 'events.activities_count', of(thisMonth).length), rows };
}

export const activityCardVM = (ctx: ViewContext, report: ActivityReport, viewerId: string | null | undefined) => ({
  title: text(report.title) ?? '',
  meta: joined(biText(report.poster.name, ctx.lang), biText(report.brand.name, ctx.lang), dayMonth(ctx, report.date)),
  notes: text(report.notes),
  photos: report.photos,
  edit: report.editable && viewerId && viewerId === report.poster.employee_id ? editActivityPath(report.id) : null,
});
