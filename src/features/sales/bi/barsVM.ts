/*
 * Turns monthly sales rows into a bar chart with tips, legend and, for some periods, text lines
 * under it. barsVM settles on money or pieces, chosenOf picks the months, and monthOf makes a bar
 * and a line of each; legend, notes and spoken text are then read off the finished bars. A ghost
 * is a month still to come: it shows a target but no sales. The clock decides which months are
 * ghosts, whereas the time of the read decides which are closed.
 */
import { changePct, monthYear, pct as pctText } from '@/core/format/figures';
import { currentPeriod, isClosedPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import type { LegendEntry, MonthBar, MonthChart, MonthLine, TooltipLine } from '@/ui/chart/monthChart';
import { joinA11y } from '@/ui/text/joinA11y';

import type { FigureContext } from '../figureContext';
import { figureOf } from '../figureOf';
import { type BiPeriod, monthAchievementShown, periodKeys } from '../period';
import { chipMonth, yearText } from '../periodLabels';
import { type ErpMonthRow, lastYearOf, type TrendEntry, trendRows } from './monthRows';
import { changeOf } from './summaryHead';

type Figure = ReturnType<typeof figureOf>;

const withUnit = (ctx: ViewContext, { exact: amount, longUnit: unit }: Figure) =>
  amount && ctx.t('sales.bi_amount_unit', { amount, unit });

const wordsOf = ({ label, value, delta }: TooltipLine) => [label, value, delta].filter(Boolean);

/** One month as a bar with its tip, and as a line under the chart. */
function monthOf(ctx: FigureContext, entry: TrendEntry, money: boolean): { bar: MonthBar; line: MonthLine | null } {
  const { key, year, row } = entry;
  const current = currentPeriod(ctx.now);
  // Closed is judged at the time of the read, as figures read before a month's end do not hold all
  // of it.
  const [ghost, isClosed] = [row.ghost || key > current, isClosedPeriod(key, ctx.readAt)];
  const before = lastYearOf(entry);
  const sold = figureOf(ctx, money, row.sales, row.pieces);
  const target = figureOf(ctx, money, row.target, row.target_pieces);
  const ly = figureOf(ctx, money, before.sales, before.pieces);
  const told = money ? (row.pct ?? row.achievement_pct) : row.pieces_pct;
  // A percentage from the row goes before one worked out here.
  const pct =
    !ghost && monthAchievementShown(key, row.target_source) ? (told ?? ratio(sold.weight, target.weight)) : null;
  // a month that has ended since may have come to it
  const isOpen = !isClosed && key < current && (pct ?? 0) < 100;
  // Figures read in late April at 92 percent and seen in May give null, neither hit nor missed; at
  // 104 they count as hit. The running month is judged as it stands, so 40 percent gives false.
  const hit = pct === null || isOpen ? null : pct >= 100;
  const growth = (money ? row.ly_growth_pct : row.ly_pieces_growth_pct) ?? changePct(sold.weight, ly.weight);
  // Part of a month against a whole one would look like a fall, so an open month gets no change.
  const change = isClosed ? changeOf(ctx, growth) : null;

  // Gives null without a value, so that a missing figure drops its whole line.
  const lineOf = (label: string, value: string | null, more?: Partial<TooltipLine>): TooltipLine | null =>
    value ? { label, value, delta: null, tone: null, ...more } : null;
  const own = ghost ? null : lineOf(yearText(ctx, year), withUnit(ctx, sold));
  const last = ghost
    ? null
    : lineOf(yearText(ctx, year - 1), withUnit(ctx, ly), { delta: change?.text ?? null, tone: change?.tone ?? null });
  const aim = lineOf(ctx.t('sales.bi_target'), withUnit(ctx, target));
  const share = aim && pct !== null ? ctx.t('sales.pct_of_target', { pct: pctText(ctx, pct) }) : null;
  const achieved = lineOf(ctx.t('sales.bi_achieved'), share, { tone: hit ? 'up' : 'down' });
  const lines = [own, last, aim, achieved].filter((line) => line !== null);
  const title = monthYear(ctx, key) ?? key;
  // a label holds what is written over its bar
  const shortened = !ghost && sold.value !== sold.exact ? sold.value : null;

  // Last year's bar is drawn only for a closed month, though the tip names last year's figure for
  // an open one too.
  const bar = {
    key,
    label: chipMonth(ctx, entry.month),
    value: ghost ? 0 : (sold.weight ?? 0),
    text: ghost ? null : sold.value,
    target: target.weight,
    ly: !ghost && isClosed ? ly.weight : null,
    now: key === current,
    hit,
    ghost,
    tooltip: { title, lines, a11y: joinA11y(title, shortened, ...lines.map((line) => wordsOf(line).join(' '))) },
  };
  // A month to come, or one without a sales figure, has a bar but no line.
  if (!own) return { bar, line: null };
  // The spoken text joins these values in the order written here, so moving a property changes
  // what is read out.
  const texts = {
    title,
    value: own.value,
    target: aim && wordsOf(aim).join(' '),
    pct: share,
    ly: last && wordsOf(last).join('  '),
  };
  return { bar, line: { key, ...texts, tone: achieved?.tone ?? null, a11y: joinA11y(...Object.values(texts)) } };
}

/**
 * Each entry has its key, its label and the test a bar must pass for the entry to be shown. One
 * bar can pass several.
 */
const LEGEND = [
  ['now', 'sales.this_month', (bar: MonthBar) => bar.now && !bar.ghost && !bar.hit],
  ['hit', 'sales.bi_hit_target', (bar: MonthBar) => bar.hit === true],
  ['below', 'sales.bi_below_target', (bar: MonthBar) => bar.hit === false],
  ['ly', 'sales.same_month_last_year', (bar: MonthBar) => bar.ly !== null],
  ['target', 'sales.bi_month_target', (bar: MonthBar) => bar.target !== null],
] as const;

const TITLE = {
  month: 'sales.bi_last_6_months',
  quarter: 'sales.bi_quarter_months',
  year: 'sales.bi_all_months',
  months: 'sales.bi_chosen_months',
} as const;

interface Input {
  readonly rows: readonly ErpMonthRow[];
  readonly period: BiPeriod;
  readonly money: boolean;
  /** Only the last so many months that have begun. */
  readonly take?: number;
}

function chosenOf({ rows, period, take }: Input, now: number): TrendEntry[] {
  // The slices below count from the end, so the entries must come oldest first.
  const [entries, keys] = [trendRows(rows, period), periodKeys(period)];
  const upTo = (last: string) => (entry: TrendEntry) => !entry.row.ghost && entry.key <= last;
  // A single month is shown with those before it: six in all, or `take`, ending with the chosen
  // one.
  if (period.kind === 'month') return entries.filter(upTo(keys[0] ?? '')).slice(-(take ?? 6));
  const own = entries.filter(({ key }) => keys.includes(key));
  // With a `take` of 3 in May, a year gives March, April and May. Without one the coming months
  // stay, as ghosts.
  return take ? own.filter(upTo(currentPeriod(now))).slice(-take) : own;
}

export function barsVM(ctx: FigureContext, input: Input): MonthChart {
  const { rows, period, take } = input;
  // If no row has a sales amount, the whole chart falls back to pieces, so bars never mix units.
  const money = input.money && rows.some(({ sales }) => sales !== null);
  const months = chosenOf(input, ctx.now).map((entry) => monthOf(ctx, entry, money));
  const bars = months.map(({ bar }) => bar);
  // Only entries that some bar bears out are listed, and only hit and below can filter the bars.
  const legend = LEGEND.filter(([, , applies]) => bars.some(applies)).map(([key, label]): LegendEntry => ({
    key,
    label: ctx.t(label),
    isolates: key === 'hit' || key === 'below',
  }));
  const title = ctx.t(period.kind === 'month' && take && take <= 3 ? 'sales.last_3_months' : TITLE[period.kind]);
  const unit = ctx.t(money ? 'sales.m_iqd' : 'sales.pcs');
  // Text lines go with a quarter or chosen months, and not with a chart cut short by `take`.
  const hasLines = !take && (period.kind === 'quarter' || period.kind === 'months');
  return {
    bars,
    months: hasLines ? months.flatMap(({ line }) => line ?? []) : [],
    title,
    unit,
    note: bars.some(({ ghost }) => ghost) ? ctx.t('sales.bi_coming_months_note') : null,
    hint: bars.some(({ ghost }) => !ghost) ? ctx.t('sales.bi_touch_bar') : null,
    legend,
    legendHint: legend.some(({ isolates }) => isolates) ? ctx.t('sales.bi_legend_hint') : null,
    a11y: [title, unit, ...bars.map(({ tooltip }) => tooltip.a11y)].join('. '),
  };
}
