import { counted, monthOf, num } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { targetsApply } from '@/core/format/periods';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { chipSelected, periodChips } from './itemBuilders';
import type { SalesLinks } from './salesLinks';
import { skuRow, wholePct } from './skuRow';
import type { TeamBlock, TeamMember } from './summary';
import { quarterItem, quarterRepRow } from './team/quarter';
import { sameDaysItem, teamKpiItems } from './team/sameDays';

export const EMPTY_TEAM: TeamBlock = {
  kind: null,
  members: [],
  linked_delegates: 0,
  skus: [],
  now: null,
  same_days: null,
  quarter: null,
};

export interface FaceOptions {
  /** The percent of the target that should be reached by today. */
  readonly expected: number | null;
  readonly current: string;
  /** The month that the figures are of. */
  readonly period: string;
  readonly links: Pick<SalesLinks, 'rep'>;
  readonly quarter?: { readonly served: boolean; readonly on: boolean };
}

const towardTarget = (member: TeamMember) => member.targeted_pieces_mtd ?? member.pieces_mtd ?? 0;

function teamCard(
  ctx: ViewContext,
  { members }: TeamBlock,
  { expected, period }: FaceOptions,
  quarterOn: boolean,
): ReadItem {
  const targetsOn = targetsApply(period);
  const sold = sumOf(members, (member) => (targetsOn ? towardTarget(member) : member.pieces_mtd));
  const target = targetsOn && !quarterOn ? sumOf(members, (member) => member.sku_target_pieces) : 0;
  const share = ratio(sold, target);
  const measured = members.filter(({ on_pace }) => on_pace !== null);
  const [n1, n2] = [num(ctx, measured.filter(({ on_pace }) => on_pace).length), num(ctx, measured.length)];
  const legend = [
    measured.length > 0 ? ctx.t('sales.n1_of_n2_on_pace', { n1, n2 }) : null,
    expected === null ? null : ctx.t('sales.expected_n1', { n1: wholePct(ctx, expected) }),
  ] as [string | null, string | null];
  const card = {
    meta: quarterOn
      ? ctx.t('sales.this_quarter')
      : ctx.t('today.my_team_in_month', { month: monthOf(ctx, period) ?? '' }),
    figure: num(ctx, sold) ?? '',
    unit: share === null ? null : counted(ctx, 'today.of_n_pcs', target),
    pct: wholePct(ctx, share),
    fill: share === null ? null : Math.min(100, share),
    marker: share === null ? null : expected,
    legend: share !== null && legend.some(Boolean) ? legend : null,
  };
  return { type: 'card', key: 'team', card };
}

/** A leader's team in pieces. The period's chips come first, under the key "period". */
export function teamItems(ctx: ViewContext, team: TeamBlock, options: FaceOptions): ReadItem[] {
  const { expected, current, period, links, quarter } = options;
  const quarterOn = Boolean(quarter?.served && quarter.on);
  const chips = periodChips(ctx, current, chipSelected(period, quarterOn), quarter?.served);
  if (team.members.length === 0 || team.linked_delegates === 0) {
    return [
      chips,
      { type: 'centre', key: 'no_team', icon: 'chart', title: ctx.t('sales.no_reps_linked_to_team'), body: null },
    ];
  }
  const targetsOn = targetsApply(period);
  const quarterCard = quarterItem(ctx, team.quarter);
  const reps = team.members.map((member) => {
    const [key, title, link] = [member.employee_id, run(member.name, ctx.lang), links.rep(member.employee_id)];
    if (member.linked === false) {
      return Object.assign(skuRow(ctx, { key, title, sold: 0 }), {
        quantity: ctx.t('sales.no_sales_account_linked_yet'),
      });
    }
    if (targetsOn && quarterCard && team.quarter) return quarterRepRow(ctx, member, team.quarter, link);
    return targetsOn && member.sku_target_pieces
      ? skuRow(ctx, { key, title, sold: towardTarget(member), target: member.sku_target_pieces, expected, link })
      : skuRow(ctx, { key, title, sold: member.pieces_mtd ?? 0, link });
  });
  const products = team.skus.map(({ sku_code: key, name, pieces, target_pieces }) =>
    skuRow(ctx, {
      key,
      title: run(name, ctx.lang),
      sold: pieces ?? 0,
      target: targetsOn ? target_pieces : null,
      expected,
    }),
  );
  return items(
    chips,
    teamKpiItems(ctx, team),
    sameDaysItem(ctx, team.same_days, quarterOn),
    quarterCard,
    !(quarterOn && quarterCard) && teamCard(ctx, team, options, quarterOn),
    section('by_rep', ctx.t('sales.by_rep'), 'sku', reps),
    section('by_product', ctx.t('sales.by_product'), 'sku', products),
  );
}
