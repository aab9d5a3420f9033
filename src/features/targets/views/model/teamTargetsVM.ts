/*
 * Builds the page of a team's targets for one brand and month: chips to switch brand and month, a
 * card with totals, actions for the whole brand and for copying a month, and a row for each
 * representative. teamTargetsVM settles the period first, and the chips, links, labels and rows
 * then follow from it. Options carries what the viewer may see and reach, so a link that comes
 * back null or a missing right to see money removes the matching part.
 */
import type { z } from 'zod';

import { compact, counted, monthOf, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { dinars } from '@/core/format/money';
import { pick, run } from '@/core/format/names';
import { nextPeriod, previousPeriod } from '@/core/format/periods';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { SalesBrand } from '@/features/sales/salesBoot';
import type { SalesLinks } from '@/features/sales/salesLinks';
import { items, section } from '@/ui/read/cells/items';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import type { TeamTargetsSchema } from '../../data/targetSchemas';

type TeamTargets = z.output<typeof TeamTargetsSchema>;
type Rep = TeamTargets['reps'][number];

/** Last month, this one and the next. */
function monthChips(ctx: ViewContext, current: string, selected: string | null): ReadItem | null {
  // The three months are built around the current one, not the selected one, so the chips stay put
  // while the viewer switches. A selected period outside them leaves no chip marked.
  const chips = [previousPeriod(current), current, nextPeriod(current)].flatMap((value) => {
    const label = monthOf(ctx, value);
    // A month that cannot be labelled is left out.
    return label ? [{ value, label, selected: value === selected }] : [];
  });
  return chips.length > 0 ? { type: 'chips', key: 'month', name: 'month', chips } : null;
}

function brandChips(ctx: ViewContext, brands: readonly SalesBrand[], selectedId: string | null): ReadItem | null {
  // With fewer than two brands there is nothing to choose.
  if (brands.length < 2) return null;
  const chips = brands.map(({ id, name }) => ({ value: id, label: pick(name, ctx.lang), selected: id === selectedId }));
  return { type: 'chips', key: 'brand', name: 'brand', chips };
}

interface Options {
  readonly brands: readonly SalesBrand[];
  readonly brandId: string | null;
  /** The viewer may see dinars. */
  readonly money: boolean;
  readonly links: Pick<SalesLinks, 'edit' | 'brand' | 'history'>;
  readonly current: string;
}

/**
 * Without a target the row shows a pill in place of value and unit, but it keeps its link, so that
 * a target can be set from there. The second pill depends on overrides alone and can appear beside
 * either.
 */
function repRow(ctx: ViewContext, rep: Rep, month: string, { money, links }: Options, period: string): RankRow {
  return {
    key: rep.employee_id,
    rank: null,
    title: pick(rep.name, ctx.lang),
    meta: pick(rep.job_title, ctx.lang) || null,
    value: rep.set ? num(ctx, rep.pieces) : null,
    unit: rep.set ? joined(ctx.t('sales.pcs'), money && compact(ctx, rep.value)) : null,
    pill: rep.set ? null : { text: ctx.t('sales.not_set'), tone: 'amber' },
    subPill: rep.sources.override > 0 ? { text: ctx.t('sales.different_in_month', { month }), tone: 'amber' } : null,
    target: links.edit(rep.employee_id, period),
  };
}

/** A team's targets of one brand and month, with the ways to change them. */
export function teamTargetsVM(ctx: ViewContext, team: TeamTargets, options: Options) {
  const { brands, brandId, money, links, current } = options;
  // The period in the answer wins over the current month, so the page describes the data it holds.
  const period = team.period ?? current;
  const month = monthOf(ctx, period) ?? '';
  const brand = brands.find(({ id }) => id === brandId);
  // Counts representatives, not overrides: somebody with three overrides adds 1.
  const different = team.reps.filter(({ sources }) => sources.override > 0).length;
  // At least one value must be present; otherwise the card would show a sum of 0 as if the targets
  // were worth nothing.
  const isPriced = money && team.reps.some(({ value }) => value !== null);
  const value = isPriced ? compact(ctx, dinars(sumOf(team.reps, (rep) => rep.value?.amount))) : null;
  // The total is derived from both counts: 1 set and 1 not set read as 1 of 2.
  const { set, not_set } = team.counts;
  const card = {
    meta:
      different > 0
        ? counted(ctx, 'sales.month_different_count', different, { month })
        : ctx.t('sales.standing_every_month_note'),
    figure:
      num(
        ctx,
        sumOf(team.reps, ({ pieces }) => pieces),
      ) ?? '',
    unit: ctx.t('sales.pcs_for_team'),
    pct: null,
    fill: null,
    marker: null,
    legend: [
      value && ctx.t('sales.value_amount', { amount: value }),
      ctx.t('sales.set_of_total', { set: num(ctx, set), total: num(ctx, set + not_set) }),
    ] as const,
  };
  // Null when the brand is not in the list or the viewer has no link to set it; either way the
  // action for the whole brand is left out.
  const brandWide = brand ? links.brand(brand.id, period) : null;
  // The month to copy from. The copy is offered from the current month onwards: periods such as
  // 2026-11 and 2026-12 sort by date as plain strings, so 2026-11 fails the test when 2026-12 is
  // current.
  const from = monthOf(ctx, previousPeriod(period));
  return {
    title: ctx.t('sales.team_targets'),
    chip: null,
    history: links.history({ brand_id: brandId ?? brands[0]?.id }),
    items: items(
      brandChips(ctx, brands, brandId),
      monthChips(ctx, current, period),
      { type: 'card', key: 'team', card },
      brand !== undefined &&
        brandWide !== null && {
          type: 'ghost',
          key: 'brand_wide',
          label: ctx.t('sales.one_target_every_brand_rep', { brand: run(brand.name, ctx.lang) }),
          icon: 'users',
          id: 'brand',
          target: brandWide,
        },
      period >= current &&
        from !== null && {
          type: 'ghost',
          key: 'copy',
          label: ctx.t('sales.copy_month_to_month', { from, to: month }),
          icon: 'sync',
          id: 'copy',
        },
      section(
        'reps',
        ctx.t('sales.by_rep'),
        'rank',
        team.reps.map((rep) => repRow(ctx, rep, month, options, period)),
      ),
      { type: 'note', key: 'you_set', icon: 'users', text: ctx.t('sales.you_set_targets_note') },
    ),
  };
}
