/*
 * Turns what was read for a team's day or one person's day into a flat list of keyed items, so
 * that a screen can draw each row by its `type`. Both builders first deal with a read that is not
 * ready, then lay out a head with the attention block, then the rows beneath it. The team list
 * picks its rows by tab and search text, while the person list goes through the calls day by day
 * and adds sales lines for a single day. Nothing is kept between calls: the unfolded state and the
 * resolved flags come in with the input.
 */
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { matches } from '@/core/format/matches';
import type { ViewContext } from '@/core/format/viewContext';
import type { Segment } from '@/ui/form/Segmented';

import { personScreenPath } from '../../links';
import type { FieldServed } from '../../reading/fieldServed';
import { emptyItem, errorItem, goneItem, skeletonItem, type StateItem } from '../../reading/stateItem';
import type { DailyReadState } from '../../reading/useDailyRead';
import type { AttentionEntry, DayCall, PersonDayBody, TeamDayBody } from '../data/dayRecords';
import { type CallView, countCalls, dailyCallVM, dotOf, gapLabel, gapMinutes, groupByDay } from './dayCalls';
import {
  type AttentionView,
  attentionVM,
  dailySaleLineVM,
  orderPeople,
  type SaleLineView,
  type TeamPersonView,
  teamPersonVM,
  type TeamTile,
  teamTilesVM,
} from './dayRows';
import { dayLabel } from './period';
import {
  TEAM_TABS,
  teamCustomers,
  type TeamCustomerView,
  teamNotes,
  type TeamNoteView,
  type TeamTab,
} from './teamTabs';

const ATTENTION_FIRST = 4;

/**
 * Marks the two ends of an unbroken run of rows; a run of one row is both first and last.
 */
interface InRun {
  readonly first: boolean;
  readonly last: boolean;
}

export type DayReportItem =
  | StateItem
  | Readonly<
      { key: string } & (
        | { type: 'tiles'; tiles: readonly TeamTile[] }
        | { type: 'calm' | 'note' | 'section' | 'dayHeading' | 'gap' | 'more'; text: string }
        | { type: 'attention'; vm: AttentionView }
        | { type: 'tabs'; segments: readonly Segment<TeamTab>[] }
        | { type: 'search'; placeholder: string; clear: string }
        | { type: 'teamPerson'; vm: TeamPersonView }
        | { type: 'teamNote'; vm: TeamNoteView }
        | ({ type: 'customer'; vm: TeamCustomerView } & InRun)
        | ({ type: 'timeline'; vm: CallView; dot: ReturnType<typeof dotOf> } & InRun)
        | ({ type: 'sale'; vm: SaleLineView } & InRun)
      )
    >;

interface Input<Body> {
  readonly read: DailyReadState<Body>;
  readonly served: FieldServed;
  readonly showAll: boolean;
  /** The client flags that were resolved on this screen. */
  readonly resolved: ReadonlySet<string>;
}

type TeamInput = Input<TeamDayBody> & { readonly tab: TeamTab; readonly query: string };

const inRun = (at: number, run: readonly unknown[]): InRun => ({ first: at === 0, last: at === run.length - 1 });

/**
 * A state of 'gone' gets the error item here, so myPersonItems has to test for it beforehand to
 * show its own gone item.
 */
const stateItems = (state: 'loading' | 'gone' | 'error'): DayReportItem[] =>
  state === 'loading' ? [skeletonItem('sk1', 2), skeletonItem('sk2', 4)] : [errorItem('error')];

function attentionBlock(
  ctx: ViewContext,
  entries: readonly AttentionEntry[],
  { served, showAll, resolved }: Input<unknown>,
  here?: string,
) {
  // A resolved id hides client flags alone; an entry of another kind with the same id stays in the
  // list.
  const open = entries.filter(({ kind, id }) => kind !== 'client_flag' || !resolved.has(id));
  if (open.length === 0) return [];
  // Counted after the resolved flags drop out but before the cut, so with six open entries the
  // title says 6 while four rows show.
  const n1 = num(ctx, open.length);
  const items: DayReportItem[] = [
    { type: 'section', key: 'att:title', text: `${ctx.t('field.mt_attention_title')} · ${n1}` },
  ];
  for (const entry of showAll ? open : open.slice(0, ATTENTION_FIRST)) {
    const vm = attentionVM(ctx, entry, served);
    // the day in view does not open itself
    items.push({ type: 'attention', key: `att:${vm.key}`, vm: vm.target === here ? { ...vm, target: null } : vm });
  }
  // With four open entries or fewer there is nothing to unfold. With five or more the row stays
  // after unfolding too, as the way back to the short list.
  if (open.length > ATTENTION_FIRST)
    items.push({
      type: 'more',
      key: 'att:more',
      text: ctx.t(showAll ? 'field.mt_attention_less' : 'field.mt_attention_more', { n1 }),
    });
  return items;
}

/**
 * The search works within the chosen tab. Notes and customers hand the query to their own
 * builders; people are ordered first and matched afterwards, which keeps their order.
 */
function tabItems(ctx: ViewContext, body: TeamDayBody, tab: TeamTab, { query, served }: TeamInput): DayReportItem[] {
  if (tab === 'notes') return teamNotes(ctx, body, query, served).map((vm) => ({ type: 'teamNote', key: vm.key, vm }));
  // The ends of the run come from the rows that are left after the search, so if two customers
  // match, they become first and last whatever their place in the full list.
  if (tab === 'customers')
    return teamCustomers(ctx, body, query, served).map((vm, at, all) =>
      Object.assign({ type: 'customer' as const, key: vm.key, vm }, inRun(at, all)),
    );
  return orderPeople(ctx, body.people)
    .filter((person) => matches(person, query))
    .map((person) => ({
      type: 'teamPerson',
      key: `p:${person.employee_id}`,
      vm: teamPersonVM(ctx, person, personScreenPath(person.employee_id, body)),
    }));
}

export function myTeamItems(ctx: ViewContext, input: TeamInput): DayReportItem[] {
  if (input.read.state !== 'ready') return stateItems(input.read.state);
  const { body } = input.read;
  // Can be empty although the body has entries, once their client flags are resolved; the calm
  // line then takes the block's place.
  const attention = attentionBlock(ctx, body.attention, input);
  const head: DayReportItem[] = [
    { type: 'tiles', key: 'tiles', tiles: teamTilesVM(ctx, body) },
    ...(attention.length > 0
      ? attention
      : [{ type: 'calm', key: 'att:calm', text: ctx.t('field.mt_attention_none') } as const]),
  ];
  // A team without people keeps its head but gets neither tabs nor search.
  if (body.people.length === 0)
    return [
      ...head,
      emptyItem('empty', ctx.t('field.daily_empty_title'), { icon: 'person', body: ctx.t('field.daily_empty_body') }),
    ];

  const isOneDay = body.from === body.to;
  // Over more than one day the list falls back to people, whatever tab the input holds. The rows,
  // the search placeholder and the empty text must all use this value and not `input.tab`, or they
  // would disagree.
  const tab = isOneDay ? input.tab : 'people';
  const counts = { ...countCalls(body.calls), people: body.people.length };
  const segments = TEAM_TABS.map((value) => ({
    value,
    label: ctx.t(`field.teamday_tab_${value}`),
    count: counts[value],
    selected: value === tab,
  }));
  const rows = tabItems(ctx, body, tab, input);
  // Tells an empty search from an empty day: with 7 notes and no match it is the no-match text,
  // with 0 notes the no-notes text. On the people tab the count is above zero here, as an empty
  // team has returned already.
  const nothing =
    counts[tab] > 0
      ? 'field.teamday_no_match'
      : tab === 'notes'
        ? 'field.teamday_no_notes'
        : 'field.teamday_no_visits_today';
  return [
    ...head,
    isOneDay
      ? { type: 'tabs', key: 'tabs', segments }
      : { type: 'section', key: 'people:title', text: ctx.t('field.teamday_tab_people') },
    {
      type: 'search',
      key: 'search',
      placeholder: ctx.t(`field.teamday_search_${tab}`),
      clear: ctx.t('field.teamday_search_clear'),
    },
    ...(rows.length > 0 ? rows : [emptyItem(`${tab}:none`, ctx.t(nothing))]),
  ];
}

const timeline = (ctx: ViewContext, calls: readonly DayCall[], served: FieldServed): DayReportItem[] =>
  calls.flatMap((call, at): DayReportItem[] => {
    const vm = dailyCallVM(ctx, call, served);
    // The first call has no predecessor, so null stands in for its end. A gap goes in front of the
    // call that follows it, and the run counts calls alone, so gap rows do not shift first and
    // last.
    const gap = gapMinutes(calls[at - 1]?.end_at ?? null, call.start_at);
    const row = { type: 'timeline', key: `tl:${vm.key}`, vm, dot: dotOf(call), ...inRun(at, calls) } as const;
    return gap === null ? [row] : [{ type: 'gap', key: `gap:${vm.key}`, text: gapLabel(ctx, gap) }, row];
  });

export function myPersonItems(ctx: ViewContext, input: Input<PersonDayBody>): DayReportItem[] {
  if (input.read.state === 'gone') return [goneItem(ctx)];
  if (input.read.state !== 'ready') return stateItems(input.read.state);
  const { from, to, person, attention, calls, sales_lines: lines } = input.read.body;
  // The person's own row gets no target, and the same person and period are passed on as `here`,
  // so that an attention line leading back to this screen loses its target as well.
  const items: DayReportItem[] = [
    { type: 'teamPerson', key: `person:${person.employee_id}`, vm: teamPersonVM(ctx, person, null) },
    ...attentionBlock(ctx, attention, input, personScreenPath(person.employee_id, { from, to })),
    { type: 'section', key: 'timeline:title', text: ctx.t('field.mt_timeline_title') },
  ];
  if (calls.length === 0) items.push({ type: 'note', key: 'calls:none', text: ctx.t('field.daily_no_calls') });
  // Each day's calls go to `timeline` on their own, so no gap is measured from one day to the next
  // and the run starts afresh every day.
  for (const [day, own] of groupByDay(calls)) {
    const text = joined(dayLabel(ctx, day), ctx.t('field.teamday_n1_visits', { n1: num(ctx, own.length) })) ?? '';
    if (from !== to) items.push({ type: 'dayHeading', key: `day:${day}`, text });
    items.push(...timeline(ctx, own, input.served));
  }
  // Sales lines are listed for a single day alone; a longer period ends with its timeline.
  if (from !== to) return items;

  items.push({ type: 'section', key: 'sales:title', text: ctx.t('field.daily_sales_title') });
  if (lines.length === 0) items.push({ type: 'note', key: 'sales:none', text: ctx.t('field.daily_no_sales') });
  // The index in the key keeps two lines apart that share a sku_code or have none.
  for (const [at, line] of lines.entries())
    items.push({
      type: 'sale',
      key: `${line.sku_code ?? 'sku'}:${at}`,
      vm: dailySaleLineVM(ctx, line),
      ...inRun(at, lines),
    });
  return items;
}
