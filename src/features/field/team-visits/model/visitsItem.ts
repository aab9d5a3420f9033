import type { ComponentProps } from 'react';

import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { TargetHero } from '@/ui/chart/TargetHeroBody';
import type { TabChip } from '@/ui/form/FlatChipRow';
import type { FlagListCell } from '@/ui/read/team/FlagListCell';
import type { KpiRow } from '@/ui/read/team/KpiRow';
import type { Pace } from '@/ui/read/team/PaceCard';
import type { TeamRep } from '@/ui/read/team/RepCell';
import type { TeamGroup } from '@/ui/read/team/TeamGroupCell';
import type { VisitRow } from '@/ui/read/team/VisitCell';

import { errorItem, skeletonItem, type StateItem } from '../../reading/stateItem';
import type { DailyReadState } from '../../reading/useDailyRead';

export type ChipGroup = 'period' | 'team' | 'supervisor' | 'tier' | 'filter' | 'team_flag' | 'open' | 'close';

/** One of a run of rows that is drawn as one card. */
export type Row = { readonly key: string } & (
  | { readonly type: 'visit'; readonly vm: VisitRow }
  | { readonly type: 'rep'; readonly vm: TeamRep; readonly indent?: boolean }
  | { readonly type: 'group'; readonly vm: TeamGroup }
  | { readonly type: 'flag'; readonly vm: Omit<ComponentProps<typeof FlagListCell>, 'first' | 'last' | 'onOpen'> }
);

export type VisitsItem =
  | StateItem
  | (Row & { readonly first: boolean; readonly last: boolean })
  | ({ readonly key: string } & (
      | { readonly type: 'chips'; readonly group: ChipGroup; readonly chips: readonly TabChip[] }
      | { readonly type: 'pace'; readonly vm: Pace; readonly scope: string | null }
      | { readonly type: 'hero'; readonly hero: TargetHero; readonly scope: string | null }
      | ({ readonly type: 'kpis' } & ComponentProps<typeof KpiRow>)
      | { readonly type: 'section'; readonly title: string | null }
    ));

export const titledRun = (key: string, title: string | null, rows: readonly Row[]): VisitsItem[] => [
  { type: 'section', key, title },
  ...rows.map((row, at) => Object.assign({ first: at === 0, last: at === rows.length - 1 }, row)),
];

export const chipsItem = (group: ChipGroup, chips: readonly TabChip[]): VisitsItem[] =>
  chips.length > 0 ? [{ type: 'chips', key: group, group, chips }] : [];

export const flagKpis = (
  ctx: ViewContext,
  { strong, review }: Readonly<Record<'strong' | 'review', number>>,
): VisitsItem => ({
  type: 'kpis',
  key: 'kpis',
  tiles: [
    { key: 'strong', figure: num(ctx, strong) ?? '', label: ctx.t('field.strong_flags') },
    { key: 'review', figure: num(ctx, review) ?? '', label: ctx.t('field.to_review') },
  ],
});

/** The keys of a section's placeholder and error begin with its name, which tells a retry what to read. */
export function sectionItems<Body>(
  read: DailyReadState<Body>,
  name: 'summary' | 'list',
  lines: number,
  build: (body: Body) => readonly VisitsItem[],
): readonly VisitsItem[] {
  if (read.state === 'ready') return build(read.body);
  return [read.state === 'loading' ? skeletonItem(`${name}:skeleton`, lines) : errorItem(`${name}:error`)];
}
