/*
 * Builds the HTML of two printed reports, one of a team and one of a single person, and the file
 * names for them. Each builder turns the body it is given into tiles and section strings and hands
 * them to `pdfDocument` with the fonts and titles. The team report has two shapes: the people's
 * figures alone, or, for a single day with visits, the calls person by person followed by those
 * figures. The small helpers at the top settle how missing names, unlinked counts and month
 * targets read, so that both papers show a gap in the same way.
 */
import { joined, joinNames } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { PdfFont } from '@/ui/paper/fontFace';

import { clockOf, clockRange, kindLabel } from '../../reading/calls';
import { commentsMark, DASH, numberText, paperMoney, safeId, shortDay, statusLines } from '../../reading/paperText';
import { noteHtml, pdfDocument, type ReportTile, sectionHtml, tableHtml } from '../../reading/reportPaper';
import type { ReportPeriod } from '../data/dayPaths';
import type { DayCall, DayPerson, PersonDayBody, TeamDayBody } from '../data/dayRecords';
import { countCalls, groupCalls, sortCalls } from './dayCalls';
import { periodLabel } from './period';

interface Source<Body> {
  readonly ctx: ViewContext;
  readonly body: Body;
  readonly fonts: readonly PdfFont[];
}

/**
 * A single day gives its date alone, as in 2026-03-05; a longer period gives both ends, as in
 * 2026-03-01_2026-03-05.
 */
const spanName = ({ from, to }: ReportPeriod): string => (from === to ? from : `${from}_${to}`);
export const dailyPdfName = (period: ReportPeriod): string => `Tarvo-daily-${spanName(period)}.pdf`;
export const dailyPersonPdfName = (employeeId: string, period: ReportPeriod): string =>
  `Tarvo-daily-${safeId(employeeId)}-${spanName(period)}.pdf`;

const spanText = (ctx: ViewContext, period: ReportPeriod): string =>
  period.from === period.to ? shortDay(period.from) : periodLabel(ctx, period);
/**
 * With `||` and not `??`, an empty name prints as a dash too.
 */
const nameOf = (ctx: ViewContext, { name }: DayPerson): string => pick(name, ctx.lang) || DASH;
const clientOf = (ctx: ViewContext, call: DayCall): string => call.client_name ?? ctx.t('field.daily_unnamed_client');
/**
 * A person who is not linked gets a dash, so a 0 on paper always belongs to a linked person.
 */
const linked = ({ repzo_linked }: DayPerson, count: number): string => (repzo_linked ? numberText(count) : DASH);

/**
 * With 12 done and a target of 40 it reads "12 / 40". A target of null or zero leaves the 12
 * alone, and a missing `done` gives the dash even where there is a target.
 */
function monthText({ repzo_linked, month_done: done, month_target: target }: DayPerson): string {
  if (!repzo_linked || done === null) return DASH;
  return target ? `${numberText(done)} / ${numberText(target)}` : numberText(done);
}

/**
 * A string is taken as finished text, such as the dash from `linked` or an amount from
 * `paperMoney`; a number or null still goes through `numberText`.
 */
const tile = (ctx: ViewContext, label: TextKey, value: string | number | null, warns = false): ReportTile => ({
  label: ctx.t(label),
  value: typeof value === 'string' ? value : numberText(value),
  tone: warns ? 'amber' : 'plain',
});

function peopleBlock(ctx: ViewContext, people: readonly DayPerson[], money: boolean): string {
  if (people.length === 0) return noteHtml(ctx, ctx.t('field.daily_empty_title'));
  const labels = [
    'pdf_col_name',
    'pdf_col_counted',
    'client_not_counted',
    'pdf_col_month',
    'client_pieces',
    'client_orders_title',
    'client_value',
  ] as const;
  // Both sets add up to 100, and their length decides how many labels are used: six widths cut off
  // the last one, `client_value`. The money column must therefore stay last, and a new column
  // needs a width in both sets.
  const widths = money ? [24, 12, 12, 16, 10, 10, 16] : [34, 13, 13, 18, 11, 11];
  const columns = labels
    .slice(0, widths.length)
    .map((label, at) => ({ label: ctx.t(`field.${label}`), num: at > 0, w: widths[at] }));
  // The cells follow the order of `labels`, so the two have to change together.
  const rows = people.map((person) => [
    nameOf(ctx, person),
    linked(person, person.counted),
    linked(person, person.not_counted),
    monthText(person),
    numberText(person.sales.pieces),
    numberText(person.sales.orders),
    paperMoney(ctx, person.sales.iqd),
  ]);
  return sectionHtml(ctx.t('field.pdf_people'), tableHtml(ctx, columns, rows));
}

function callsSection(ctx: ViewContext, person: DayPerson, calls: readonly DayCall[]): string {
  // Counted from this person's calls alone, so the title agrees with the table under it.
  const { visits, notes } = countCalls(calls);
  const title = joined(
    nameOf(ctx, person),
    ctx.t('field.teamday_n1_visits', { n1: visits }),
    ctx.t('field.teamday_n1_notes', { n1: notes }),
  );
  const columns = [
    { label: ctx.t('field.pdf_col_time'), num: true, w: 13 },
    { label: ctx.t('field.pdf_col_client'), stack: true, w: 41 },
    { label: ctx.t('field.client_notes_title'), w: 46 },
  ];
  const rows = calls.map((call) => {
    // The mark needs a closed call whose `counted` is exactly false; an open call, or one where
    // `counted` is null, goes unmarked.
    const isOut = !call.open && call.counted === false;
    const client = [
      (isOut ? '⚠ ' : '') + clientOf(ctx, call),
      isOut && ctx.t('field.flagged_not_counted'),
      commentsMark(ctx, call.comments_n),
    ];
    return [clockOf(call.start_at) ?? DASH, client, call.notes];
  });
  return sectionHtml(title ?? '', tableHtml(ctx, columns, rows));
}

/** Of one day with visits it lists them all; else it has the people's figures alone. */
export function dailyPdfHtml({ ctx, body, fonts }: Source<TeamDayBody>): string {
  const { people } = body;
  // One amount among the people is enough. Without any, or without `body.money`, the value tile
  // and the value column are both left out.
  const money = body.money && people.some(({ sales }) => sales.iqd !== null);
  // For more than one day an empty list is grouped. That makes everyone idle below and so leads to
  // the shape with figures alone.
  const byPerson = groupCalls(body.from === body.to ? body.calls : [], ({ employee_id }) => employee_id ?? '');
  const idle = people.filter(({ employee_id }) => !byPerson.has(employee_id));
  const missed = sumOf(people, ({ not_counted }) => not_counted);
  // Turns amber from the first visit that was not counted; both shapes of the paper use this tile.
  const notCounted = tile(ctx, 'field.client_not_counted', missed, missed > 0);
  const value = money
    ? [
        tile(
          ctx,
          'field.client_value',
          paperMoney(
            ctx,
            sumOf(people, ({ sales }) => sales.iqd),
          ),
        ),
      ]
    : [];
  const paper = { ctx, fonts, title: ctx.t('field.daily_report_title'), subtitle: spanText(ctx, body) };

  // Also true for a team without people, as 0 equals 0; `peopleBlock` then prints its empty note
  // in place of a table.
  if (idle.length === people.length) {
    const tiles = [
      tile(ctx, 'field.pdf_people', people.length),
      tile(
        ctx,
        'field.pdf_col_counted',
        sumOf(people, ({ counted }) => counted),
      ),
      notCounted,
      tile(
        ctx,
        'field.client_pieces',
        sumOf(people, ({ sales }) => sales.pieces),
      ),
      tile(
        ctx,
        'field.client_orders_title',
        sumOf(people, ({ sales }) => sales.orders),
      ),
    ];
    return pdfDocument({ ...paper, tiles: [...tiles, ...value], sections: [peopleBlock(ctx, people, money)] });
  }
  // Only a single day gets this far, because a longer period has nobody in `byPerson` and has
  // returned above. The counts are thus those of one day.
  const { visits, customers, notes } = countCalls(body.calls);
  const tiles = [
    tile(ctx, 'field.teamday_visits', visits),
    tile(ctx, 'field.teamday_customers', customers),
    tile(ctx, 'field.teamday_notes', notes),
    notCounted,
    tile(ctx, 'field.teamday_no_visits', idle.length, idle.length > 0),
  ];
  const idleNames = joinNames(
    idle.map((person) => nameOf(ctx, person)),
    ctx.lang,
  );
  // People keep the order of the body. Someone idle passes an empty list to `callsSection` and is
  // also named in the section that follows the calls.
  const sections = [
    ...people.map((person) => callsSection(ctx, person, byPerson.get(person.employee_id) ?? [])),
    sectionHtml(ctx.t('field.teamday_no_visits_today'), noteHtml(ctx, idleNames)),
    peopleBlock(ctx, people, money),
  ];
  return pdfDocument({ ...paper, tiles: [...tiles, ...value], sections });
}

function personCalls(ctx: ViewContext, calls: readonly DayCall[]): string {
  const columns = [
    { label: ctx.t('field.pdf_col_time'), num: true, w: 15 },
    { label: ctx.t('field.pdf_col_minutes'), num: true, w: 9 },
    { label: `${ctx.t('field.pdf_col_client')} · ${ctx.t('field.pdf_col_kind')}`, stack: true, w: 26 },
    { label: ctx.t('field.pdf_col_status'), stack: true, nw: true, w: 21 },
    { label: ctx.t('field.client_notes_title'), w: 29 },
  ];
  // An open call passes null for its end and its minutes, so an `end_at` or `duration_min` already
  // in the record is not printed while the call is open. The cells follow the order of `columns`.
  const rows = sortCalls(calls).map((call) => [
    clockRange(call.start_at, call.open ? null : call.end_at) ?? DASH,
    numberText(call.open ? null : call.duration_min),
    [clientOf(ctx, call), kindLabel(ctx, call.client_kind), commentsMark(ctx, call.comments_n)],
    statusLines(ctx, call),
    call.notes,
  ]);
  // The note steps in when `tableHtml` gives an empty string, hence `||` and not `??`.
  return tableHtml(ctx, columns, rows) || noteHtml(ctx, ctx.t('field.daily_no_calls'));
}

function personSales(ctx: ViewContext, { money, sales_lines: lines }: PersonDayBody): string {
  // The value column appears when `body.money` is set and at least one line has an amount. It
  // comes last, matching the last cell of the rows below.
  const columns = [
    { label: ctx.t('field.pdf_col_product') },
    { label: ctx.t('field.client_pieces'), num: true },
    ...(money && lines.some(({ iqd }) => iqd !== null) ? [{ label: ctx.t('field.client_value'), num: true }] : []),
  ];
  const rows = lines.map(({ name, pieces, iqd }) => [name ?? DASH, numberText(pieces), paperMoney(ctx, iqd)]);
  return tableHtml(ctx, columns, rows) || noteHtml(ctx, ctx.t('field.daily_no_sales'));
}

export function dailyPersonPdfHtml({ ctx, body, fonts }: Source<PersonDayBody>): string {
  const { person } = body;
  // A null `iqd` leaves out the value tile, while an amount of 0 still gets one.
  const { pieces, orders, iqd } = person.sales;
  const report = ctx.t('field.daily_report_title');
  return pdfDocument({
    ctx,
    fonts,
    title: pick(person.name, ctx.lang) || report,
    subtitle: joined(report, spanText(ctx, body)),
    tiles: [
      tile(ctx, 'field.pdf_col_counted', linked(person, person.counted)),
      tile(ctx, 'field.client_not_counted', linked(person, person.not_counted), person.not_counted > 0),
      tile(ctx, 'field.pdf_col_month', monthText(person)),
      tile(ctx, 'field.client_pieces', pieces),
      tile(ctx, 'field.client_orders_title', orders),
      ...(body.money && iqd !== null ? [tile(ctx, 'field.client_value', paperMoney(ctx, iqd))] : []),
    ],
    sections: [
      sectionHtml(ctx.t('field.daily_calls_title'), personCalls(ctx, body.calls)),
      sectionHtml(ctx.t('field.daily_sales_title'), personSales(ctx, body)),
    ],
  });
}
