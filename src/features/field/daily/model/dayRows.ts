/*
 * Shapes a day's records into plain view objects whose texts are already translated and formatted,
 * so the rows that draw them need not know the records. Attention lines and people are put
 * together from small helpers that give null or false for a part with nothing to say. For
 * attention lines, people and sale lines the same parts also feed an `a11y` text, so a new visible
 * part should be added there too. The types exported at the end are taken from what these
 * functions return.
 */
import { isolate } from '@/core/format/bidi';
import { compareNames } from '@/core/format/compareNames';
import { compact, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import { reasonText } from '../../flagReason';
import { flagPath, personScreenPath } from '../../links';
import { clockOf, isolated } from '../../reading/calls';
import type { FieldServed } from '../../reading/fieldServed';
import { DASH } from '../../reading/paperText';
import type { AttentionEntry, DayPerson, DaySaleLine, TeamDayBody } from '../data/dayRecords';
import { sourceLabel } from './dayCalls';

/**
 * Null stays null, so an unknown amount is not shown as zero.
 */
const dinars = (ctx: ViewContext, amount: number | null) =>
  amount === null ? null : compact(ctx, { amount, currency: 'IQD' });

export function brandChipsVM(ctx: ViewContext, body: TeamDayBody | null, picked: string | null) {
  // With fewer than two brands there is nothing to choose between, so no chips are made, not even
  // the one for all brands.
  if (!body || body.brands.length < 2) return [];
  return [
    { key: '', label: ctx.t('field.mt_all_brands'), selected: picked === null },
    ...body.brands.map(({ id, name }) => ({ key: id, label: run(name, ctx.lang), selected: id === picked })),
  ];
}

export function teamTilesVM(ctx: ViewContext, { people, attention }: TeamDayBody) {
  // A count of zero falls back to the plain tone, so 'live' and 'warn' show only when there is
  // something to point at.
  const tile = (
    key: 'visits' | 'counted' | 'live' | 'attention',
    count: number,
    tone: 'plain' | 'live' | 'warn' = 'plain',
  ) => ({
    key,
    value: num(ctx, count) ?? '',
    label: ctx.t(`field.mt_tile_${key}`),
    tone: count > 0 ? tone : 'plain',
  });
  return [
    tile(
      'visits',
      sumOf(people, ({ visits }) => visits),
    ),
    tile(
      'counted',
      sumOf(people, ({ counted }) => counted),
    ),
    tile('live', people.filter(({ live }) => live).length, 'live'),
    tile('attention', attention.length, 'warn'),
  ];
}

/**
 * The order of the checks matters: visit flags go first, then whatever is not a client flag is
 * taken as left open, so the last two cases deal with client flags alone.
 */
function attentionLook(
  ctx: ViewContext,
  { kind, reason, client_kind, note, rule_code, tier, explanation }: AttentionEntry,
) {
  if (kind === 'visit_flag') {
    // A missing rule code, or one for which `reasonText` gives nothing, falls back to the general
    // title.
    const title = (rule_code && reasonText(ctx, rule_code)) || ctx.t('field.mt_visit_flagged');
    return { title, tone: tier === 'strong' ? 'red' : 'amber', icon: 'alert', detail: explanation } as const;
  }
  if (kind !== 'client_flag')
    return { title: ctx.t('field.mt_left_open'), tone: 'blue', icon: 'clock', detail: null } as const;
  if (reason === 'double_visit')
    return { title: ctx.t('field.mt_double_visit'), tone: 'red', icon: 'users', detail: note } as const;
  const title = joined(
    ctx.t(client_kind === 'doctor' ? 'field.mt_doctor_flagged' : 'field.mt_client_flagged'),
    reason && serverText(ctx, `flagClient.reasons.${reason}`),
  );
  return { title, tone: 'amber', icon: 'alert', detail: note } as const;
}

export function attentionVM(ctx: ViewContext, entry: AttentionEntry, { visits, daily }: FieldServed) {
  const { id, kind, employee_id, day } = entry;
  const look = attentionLook(ctx, entry);
  // a line takes its direction from its first letter, and a client's name may be in the other language
  const client = entry.client_name && (ctx.lang === 'ar' ? '\u200F' : '\u200E') + isolate(entry.client_name);
  const meta = joined(client, run(entry.name, ctx.lang), dateShort(ctx, day));
  const isFlag = kind === 'visit_flag';
  // A visit flag opens its own screen if `visits` is served. Other kinds open the person's single
  // day, which takes `daily`, an employee and a day; if one is lacking, the chain ends in a falsy
  // value that becomes null below.
  const target = isFlag
    ? visits && flagPath(id)
    : daily && employee_id && day && personScreenPath(employee_id, { from: day, to: day });
  // `look` is spread first so that the isolated `detail` below replaces its raw one; the `a11y`
  // text keeps the raw one.
  return {
    ...look,
    key: `${kind}:${id}`,
    id,
    meta,
    detail: isolated(look.detail),
    target: target || null,
    targetLabel: ctx.t(isFlag ? 'field.mt_open_flag' : 'field.mt_open_day'),
    resolvable: kind === 'client_flag',
    a11y: joinA11y(look.title, meta, look.detail),
  };
}

/** The people of a day: those in a visit first, then the busiest. */
export function orderPeople(ctx: ViewContext, people: readonly DayPerson[]): DayPerson[] {
  // Names decide only between people who are equal in both live state and visits. With 5 visits
  // against 3 the difference puts the 5 first, but someone live with 1 visit still precedes both.
  // The given list is left as it was.
  const byName = compareNames(ctx.lang);
  return people.toSorted(
    (a, b) =>
      Number(!a.live) - Number(!b.live) ||
      b.visits - a.visits ||
      byName(pick(a.name, ctx.lang), pick(b.name, ctx.lang)),
  );
}

function liveText(ctx: ViewContext, { client_name, source, start_at }: NonNullable<DayPerson['live']>): string | null {
  // Without a readable start time the "since" part is dropped and the rest of the line stays.
  const time = isolated(clockOf(start_at));
  return joined(
    ctx.t('field.mt_live'),
    isolated(client_name),
    sourceLabel(ctx, source),
    time && ctx.t('field.mt_since', { time }),
  );
}

function salesText(ctx: ViewContext, { source, pieces, orders, iqd }: DayPerson['sales']): string | null {
  // No source means no sales text at all, whatever the figures say. With a source, missing pieces
  // show as a dash, while missing orders or money are left out.
  if (!source) return null;
  return joined(
    ctx.t('field.daily_sales_pcs', { pcs: pcs(ctx, pieces) ?? DASH }),
    orders !== null && ctx.t('field.daily_orders_n1', { n1: num(ctx, orders) }),
    dinars(ctx, iqd),
  );
}

export function teamPersonVM(ctx: ViewContext, person: DayPerson, target: string | null) {
  const { month_done: done, month_target: goal, not_counted, flags } = person;
  // Gives false for a count of zero, so a person with visits from one source sees that source
  // alone in the split.
  const bySource = (source: 'app' | 'repzo', count: number) =>
    count > 0 && `${sourceLabel(ctx, source)} ${num(ctx, count)}`;
  const pills: PillRecord[] = [];
  if (not_counted > 0)
    pills.push({ tone: 'amber', label: ctx.t('field.daily_n1_not_counted', { n1: num(ctx, not_counted) }) });
  if (flags > 0) pills.push({ tone: 'red', label: ctx.t('field.mt_n1_flagged', { n1: num(ctx, flags) }) });
  const name = run(person.name, ctx.lang);
  const role = person.role_code && serverText(ctx, `roles.${person.role_code}`);
  const live = person.live && liveText(ctx, person.live);
  const visits =
    person.visits === 0
      ? ctx.t('field.mt_no_visits')
      : ctx.t('field.mt_visits_counted', { n1: num(ctx, person.visits), n2: num(ctx, person.counted) });
  const split = isolated(joined(bySource('app', person.app_visits), bySource('repzo', person.repzo_visits)));
  // Without a goal, or with a goal of zero, the text gives the month's count alone; with `done`
  // unknown there is no month text.
  const month =
    done === null
      ? null
      : ctx.t(goal ? 'field.mt_month_progress' : 'field.daily_month_n1', { n1: num(ctx, done), n2: num(ctx, goal) });
  const sales = salesText(ctx, person.sales);
  // `progress` is kept between 0 and 1: 12 of 20 gives 0.6, and 25 of 20 gives 1. A goal of null
  // or zero gives null, which also avoids dividing by zero.
  return {
    name,
    initials: initials(person.name, ctx.lang),
    role,
    live,
    visits,
    split,
    pills,
    progress: goal && done !== null ? Math.min(1, Math.max(0, done / goal)) : null,
    month,
    sales,
    target,
    a11y: joinA11y(name, role, live, visits, split, ...pills.map(({ label }) => label), month, sales),
  };
}

export function dailySaleLineVM(ctx: ViewContext, line: DaySaleLine) {
  const [title, pieces, money] = [isolated(line.name) ?? DASH, pcs(ctx, line.pieces) ?? DASH, dinars(ctx, line.iqd)];
  return { title, pieces, money, a11y: joinA11y(title, pieces, money) };
}

/**
 * Derived from the functions, so a field changed in a view object changes for the list items in
 * dayItems.ts as well.
 */
export type TeamTile = ReturnType<typeof teamTilesVM>[number];
export type AttentionView = ReturnType<typeof attentionVM>;
export type TeamPersonView = ReturnType<typeof teamPersonVM>;
export type SaleLineView = ReturnType<typeof dailySaleLineVM>;
