/*
 * Turns the reads behind the design home into one flat, ordered list of keyed items. `sections`
 * filters by kind, sorts and splits the entries into what needs the viewer, what is open and what
 * is done, and `homeItems` puts the summary, button, filters and any loading, error or empty item
 * before them and the team line after. Rows stay functions until a section knows how many it
 * shows. Nothing is kept between calls: the same context and input give the same list.
 */
import { compareStamps } from '@/core/format/compareStamps';
import { baghdadDay } from '@/core/format/days';
import { counted, num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ReadView } from '@/core/sync/pull/readState';

import type { LocalDesignRow } from '../desk/designOutbox';
import type { Overview, RequestRow } from '../desk/requestSchemas';
import { nameIn } from '../desk/requestTexts';
import { isDone } from '../desk/status';
import type { HomeKind } from '../links';
import { budgetLeftTotal } from '../plans/boostTexts';
import { brandOf } from '../plans/campaignRules';
import { money } from '../plans/dollars';
import type { BoostsBody, CampaignsBody } from '../plans/planSchemas';
import { boostRow, campaignRow, type HomeRowVM, itemRow, localRow, type NamesOf } from './homeRows';

/**
 * Applies only to the 'all' filter, and only until the viewer asks for the rest.
 */
const DONE_SHOWN = 3;

export type HomeItem = { readonly key: string } & (
  | { readonly type: 'summary'; readonly vm: SummaryVM }
  | { readonly type: 'newRequest' }
  | { readonly type: 'filters'; readonly kind: HomeKind }
  | { readonly type: 'section'; readonly title: string; readonly link: string | null }
  | { readonly type: 'row'; readonly vm: HomeRowVM; readonly first: boolean; readonly last: boolean }
  | { readonly type: 'empty'; readonly title: string; readonly body: string | null }
  /** A skeleton or an error, in place of the rows of this read. */
  | { readonly type: 'unread'; readonly status: ReadView['status'] }
  | { readonly type: 'team'; readonly text: string }
);

export interface HomeInput {
  readonly overview: Overview | null;
  /** Null until it is read; `statuses` then tells why. */
  readonly list: readonly RequestRow[] | null;
  readonly campaigns: CampaignsBody | null;
  readonly boosts: BoostsBody | null;
  /** Of the read behind each kind; missing where it is not served. */
  readonly statuses: Partial<Record<HomeKind, ReadView['status']>>;
  readonly local: readonly LocalDesignRow[];
  readonly namesOf: NamesOf;
  readonly viewerId: string | null;
  readonly kind: HomeKind;
  readonly doneAll: boolean;
  readonly mayFile: boolean;
}

/**
 * A figure whose value is null or empty is left out, so the card can hold fewer than three. The
 * budget counts only if the boosts were read for the current Baghdad month: a day of 2026-03-14 is
 * cut to 2026-03 and compared with `boosts.month`.
 */
function summary(ctx: ViewContext, { account, mine }: Overview, boosts: BoostsBody | null) {
  // each month has its own budget
  const budget = boosts?.month === baghdadDay(ctx.now).slice(0, 7) ? budgetLeftTotal(boosts) : null;
  const kpis = [
    { value: num(ctx, mine?.open), label: ctx.t('design.stat_in_design'), hot: false },
    { value: num(ctx, mine?.needs_you), label: ctx.t('design.stat_waiting'), hot: (mine?.needs_you ?? 0) > 0 },
    { value: budget === null ? null : money(budget), label: ctx.t('design.stat_boost_left'), hot: false },
  ];
  return {
    title: ctx.t('design.your_brands'),
    name: nameIn(ctx, account.name),
    brands: account.brands.map(({ name }) => nameIn(ctx, name)).filter(Boolean),
    kpis: kpis.filter(({ value }) => value),
  };
}
export type SummaryVM = ReturnType<typeof summary>;

/**
 * The arguments are swapped to sort downwards. Entries without a stamp are compared as an empty
 * string, and toSorted leaves the read's own array as it was.
 */
const newestFirst = <Entry>(entries: readonly Entry[], stamp: (entry: Entry) => string | null): Entry[] =>
  entries.toSorted((a, b) => compareStamps(stamp(b) ?? '', stamp(a) ?? ''));

/** A row is worded only when it is shown: most of a long history is not. */
type Later = () => HomeRowVM;

function sections(
  ctx: ViewContext,
  { list, campaigns, boosts, local, namesOf, viewerId, kind, doneAll }: HomeInput,
): HomeItem[] {
  // A ready post counts as 'ready' and not as 'designs', so a request appears under exactly one of
  // those two filters, and under 'all'.
  const admits = (other: HomeKind) => kind === 'all' || kind === other;
  const rows = (list ?? []).filter((row) => admits(row.is_ready_post ? 'ready' : 'designs'));
  const open = rows.filter(({ status }) => !isDone(status));
  const plans = newestFirst(campaigns && admits('campaigns') ? campaigns.campaigns : [], (plan) => plan.updated_at);
  const sent = newestFirst(boosts && admits('boosts') ? boosts.boosts : [], (boost) => boost.created_at);

  const requests = (some: readonly RequestRow[]) =>
    some.map(
      (row): Later =>
        () =>
          itemRow(ctx, row, viewerId),
    );
  // The comparison with `isOver` comes last, after `<`, so one filter serves both halves and each
  // plan falls into exactly one. With a first month of 2026-03, a plan for 2026-02 is over and one
  // for 2026-03 is open. If there are no months, no string sorts before '', and all plans stay
  // open. A boost is over in any state but 'running'.
  const others = (isOver: boolean): Later[] => [
    ...plans
      .filter(({ month }) => month < (campaigns?.months[0] ?? '') === isOver)
      .map((plan) => () => campaignRow(ctx, plan, campaigns && brandOf(campaigns, plan.brand_id))),
    ...sent.filter(({ state }) => (state !== 'running') === isOver).map((boost) => () => boostRow(ctx, boost)),
  ];
  // Cuts first and words afterwards, so hidden rows cost nothing. An empty section yields no title
  // either. With `most` at 3, four entries give three rows and a link, while three entries give
  // three rows and none.
  function section(key: string, title: TextKey, all: readonly Later[], most = Infinity): HomeItem[] {
    const shown = all.slice(0, most).map((make) => make());
    if (shown.length === 0) return [];
    return [
      { type: 'section', key: `sec:${key}`, title: ctx.t(title), link: all.length > most ? ctx.t('design.all') : null },
      ...shown.map(
        (vm, at) =>
          ({ type: 'row', key: `${key}:${vm.id}`, vm, first: at === 0, last: at === shown.length - 1 }) as const,
      ),
    ];
  }
  // Rows from the phone appear under 'all' and 'designs' only. They come from `local` and not from
  // `list`, so they show even while the list is null.
  const unsent = admits('designs') ? local.map((row) => () => localRow(ctx, row, namesOf)) : [];
  const done = newestFirst(
    rows.filter(({ status }) => isDone(status)),
    (row) => row.created_at,
  );
  // Done requests precede campaigns and boosts that are over; the dates are not merged across the
  // three. With three or more done requests, the short view therefore shows requests alone.
  return [
    ...section('need', 'design.need_you', requests(open.filter((row) => row.needs_you))),
    ...section('open', 'design.open', [...unsent, ...requests(open.filter((row) => !row.needs_you)), ...others(false)]),
    ...section(
      'done',
      'design.done',
      [...requests(done), ...others(true)],
      kind === 'all' && !doneAll ? DONE_SHOWN : Infinity,
    ),
  ];
}

export function homeItems(ctx: ViewContext, input: HomeInput): HomeItem[] {
  const { t } = ctx;
  const { overview, kind } = input;
  // A kind without a status is not served, so there is nothing to wait for: it counts as ready and
  // ends in the empty item below.
  const status = input.statuses[kind] ?? 'ready';
  const rows = sections(ctx, input);
  const items: HomeItem[] = [];
  if (overview) items.push({ type: 'summary', key: 'summary', vm: summary(ctx, overview, input.boosts) });
  if (input.mayFile && (overview || input.list)) items.push({ type: 'newRequest', key: 'new-request' });
  // This early return leaves out the filters, as there is nothing to filter. It is limited to
  // 'all': under another kind the chips must stay, or the viewer could not get back to the rest.
  if (kind === 'all' && status === 'ready' && rows.length === 0)
    return [
      ...items,
      {
        type: 'empty',
        key: 'empty',
        title: t('design.no_design_requests_yet'),
        body: t('design.ask_for_a_stand_a_brochure'),
      },
    ];
  if (overview || input.list) items.push({ type: 'filters', key: 'filters', kind });
  // what waits on the phone is listed below it all the same
  if (status !== 'ready') items.push({ type: 'unread', key: 'unread', status });
  else if (rows.length === 0)
    items.push({ type: 'empty', key: 'kind-empty', title: t('design.kind_empty'), body: null });
  // The team line needs both counts. If either gives no text, the whole line is dropped rather
  // than shown with a gap.
  const [open, due] = [
    counted(ctx, 'design.team_open_count', overview?.team?.open),
    counted(ctx, 'design.team_due_count', overview?.team?.due_this_week),
  ];
  return [
    ...items,
    ...rows,
    ...(open && due ? [{ type: 'team', key: 'team', text: t('design.team_week_line', { open, due }) } as const] : []),
  ];
}
