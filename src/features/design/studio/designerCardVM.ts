/*
 * Turns one pending answer into the data of two views: a card with a headline, piles and a few
 * rows, and a strip of days. Both take their totals from `countsOf` and their day from `todayOf`,
 * so they agree on what is open and which day it is. The exported types are derived from the
 * return values, so a change to a returned object reaches the components at once.
 */
import { appendNew } from '@/core/feature/appendNew';
import { weekdayShortKey } from '@/core/format/calendarKeys';
import { weekdayOf } from '@/core/format/days';
import { counted, num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dateLong, dateShort, dayMonth } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { studioDayPath, studioRequestPath } from '../links';
import { askedChange, dueChip, requestFrom, rowTitle, todayOf } from './rowTexts';
import { type PendingAnswer, type PendingRow, TODAY_LIMIT, URGENCIES, type Urgency } from './studioAnswers';

/**
 * The server's figures come first. Without them only the items in this answer are counted, which
 * may be one page of several, and `waiting` is 0 because rows are not counted by stage.
 */
function countsOf({ counts, items }: PendingAnswer) {
  const among = (urgency: Urgency) => items.filter((row) => row.urgency === urgency).length;
  return {
    total: counts?.total ?? items.length,
    waiting: counts?.by_stage.waiting_cm ?? 0,
    piles: counts?.by_urgency ?? {
      overdue: among('overdue'),
      due_today: among('due_today'),
      has_time: among('has_time'),
    },
  };
}

function designerRow(ctx: ViewContext, row: PendingRow, today: string, revision: boolean) {
  const day = dayMonth(ctx, row.due_date);
  // A row with time left shows its plain date in a neutral tone, or no pill when it has no date.
  // The coloured chip is kept for the pressing ones.
  const due: PillRecord | null =
    row.urgency === 'has_time' ? (day ? { label: day, tone: 'stone' } : null) : dueChip(ctx, row, today);
  return {
    key: row.id,
    target: studioRequestPath(row.id),
    title: rowTitle(ctx, row, true),
    revision,
    due,
    meta: revision ? askedChange(ctx, row, row.revision_round) : requestFrom(ctx, row),
    urgent: row.priority === 1 ? ctx.t('design.priority_urgent') : null,
    icon: row.kind === 'print' ? ('print' as const) : ('brush' as const),
  };
}

/** Null when nothing waits. */
export function designerCardVM(ctx: ViewContext, answer: PendingAnswer) {
  const { total, waiting, piles } = countsOf(answer);
  const { items } = answer;
  // Both have to be empty: a total of 0 with rows at hand, or a total without rows, still gives a
  // card.
  if (total === 0 && items.length === 0) return null;
  // The order decides: with 2 overdue and 5 due today the headline tells the 2, and the 5 go to
  // the piles.
  const pressing = (['overdue', 'due_today'] as const).find((urgency) => piles[urgency] > 0);
  // The first dated item in the order of the answer; the dates are not compared.
  const next = dateShort(ctx, items.find((row) => row.due_date)?.due_date);
  const isRevision = (row: PendingRow) => row.status === 'revision_requested';
  // An empty list from the server stands; only a missing one is replaced by a look at the status.
  const revisions = answer.revisions ?? items.filter(isRevision);
  // The headline's pile is left out of `piles`, so that it is not told twice. In `rows` the
  // revisions go in front before the cut to `TODAY_LIMIT`, otherwise a late one could fall off the
  // end. `includes` compares by identity and marks a listed revision whatever its status says.
  return {
    headline: pressing
      ? counted(ctx, `design.headline_${pressing}`, piles[pressing])
      : next && ctx.t('design.headline_next_due', { date: next }),
    isLate: pressing === 'overdue',
    piles: URGENCIES.filter((urgency) => urgency !== pressing && piles[urgency] > 0).map((urgency) => ({
      label: ctx.t(`design.pile_${urgency}`),
      value: num(ctx, piles[urgency]),
    })),
    rows: appendNew(revisions, items, (row) => row.id)
      .slice(0, TODAY_LIMIT)
      .map((row) => designerRow(ctx, row, todayOf(ctx, answer), revisions.includes(row) || isRevision(row))),
    waiting: waiting > 0 ? { label: ctx.t('design.waiting_for_cm'), value: num(ctx, waiting) } : null,
    all: total > 0 ? ctx.t('design.show_all_n', { total: num(ctx, total) }) : null,
  };
}

export type DesignerCardView = NonNullable<ReturnType<typeof designerCardVM>>;

export function weekStripVM(ctx: ViewContext, answer: PendingAnswer) {
  const { t } = ctx;
  // The busiest working day gets the full bar: 2, 4 and 1 give 0.5, 1 and 0.25. The 1 keeps a week
  // with nothing due from dividing by zero, and days off do not raise the top.
  const highest = Math.max(1, ...answer.week.filter(({ working }) => working).map(({ due }) => due));
  // With a total of 0 the whole strip is dropped, even if the answer carries a week.
  return (countsOf(answer).total === 0 ? [] : answer.week).map(({ date, working, due }) => {
    const today = date === todayOf(ctx, answer);
    const label = today ? t('design.today') : t(weekdayShortKey(weekdayOf(date)));
    const value = working ? String(due) : t('design.day_off');
    return {
      key: date,
      today,
      label,
      value,
      off: !working,
      fill: working ? due / highest : 0,
      target: working && due > 0 ? studioDayPath(date) : null,
      a11y: joinA11y(label, value, working && counted(ctx, 'design.team_due_count', due), dateLong(ctx, date)),
    };
  });
}

export type WeekDay = ReturnType<typeof weekStripVM>[number];
