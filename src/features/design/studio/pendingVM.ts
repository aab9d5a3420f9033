/*
 * Prepares a filtered list of pending requests: the flat run of headings and rows, the pills that
 * tell the chosen filters, and the options for choosing a stage or a brand. `pendingItems` takes
 * the day and the counts from the first page but its rows from all that is loaded. The same
 * `PendingFilters` steer both the list and the pills, and the functions keep no state between
 * calls.
 */
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import type { FilterPill } from '@/ui/form/FilterPills';
import type { StudioRowVM } from '@/ui/read/cells/StudioRowCell';
import type { FilterOption } from '@/ui/sheet/OptionSheet';

import type { Named } from '../desk/members';
import { nameIn } from '../desk/requestTexts';
import { onlookerPill } from '../desk/status';
import { studioRequestPath } from '../links';
import { dueChip, onDay, priorityText, requestFrom, rowTitle, todayOf, URGENCY_TONES } from './rowTexts';
import { type PendingAnswer, type PendingRow, type Stage, STAGES, URGENCIES, type Urgency } from './studioAnswers';

/**
 * Pills and options both read their labels here, so a new entry in `STAGES` needs one too.
 */
const STAGE_LABELS = {
  not_started: 'design.stage_not_started',
  in_progress: 'services.in_progress',
  waiting_cm: 'design.waiting_for_cm',
} as const;

export interface PendingFilters {
  readonly brand: Named | null;
  readonly stage: Stage | null;
  readonly day: string | null;
}

/**
 * `first` and `last` mark the ends of one urgency's pile, not of the whole list.
 */
export type PendingItem = { readonly key: string } & (
  | { readonly type: 'section' | 'empty'; readonly title: string }
  | { readonly type: 'row'; readonly vm: StudioRowVM; readonly first: boolean; readonly last: boolean }
);

const rowVM = (ctx: ViewContext, row: PendingRow, today: string): StudioRowVM => ({
  target: studioRequestPath(row.id),
  title: rowTitle(ctx, row),
  meta: joined(requestFrom(ctx, row), onlookerPill(ctx, row.status)?.label),
  due: dueChip(ctx, row, today),
  priority: priorityText(ctx, row),
  tone: URGENCY_TONES[row.urgency],
});

/** `isWhole`: no page is left to load, so an empty list is a true one. */
export function pendingItems(
  ctx: ViewContext,
  first: PendingAnswer,
  loaded: readonly PendingRow[],
  { brand, stage, day }: PendingFilters,
  isWhole: boolean,
): PendingItem[] {
  const today = todayOf(ctx, first);
  // Only the day is filtered here. Brand and stage are sent with `pendingRead`, so the loaded rows
  // must already match them.
  const chosen = day ? loaded.filter((row) => row.due_date === day) : loaded;
  // If the first page names its day, the urgency of the rows fits that day and stands. Without one
  // the rows are measured against today again, so one due on 9 March becomes overdue on the 10th.
  const rows = first.today ? chosen : chosen.map((row) => onDay(row, today));
  // While pages are left, the list stays blank instead of saying that nothing is there, since a
  // later page may hold a row for the chosen day.
  if (rows.length === 0)
    return isWhole
      ? [
          {
            type: 'empty',
            key: 'empty',
            title: ctx.t(brand || stage || day ? 'design.studio_empty_filtered' : 'design.studio_empty'),
          },
        ]
      : [];
  // A pile without a loaded row gets no heading, even if the server counts some; its rows may come
  // with a later page.
  function section(urgency: Urgency): PendingItem[] {
    const pile = rows.filter((row) => row.urgency === urgency);
    if (pile.length === 0) return [];
    // the server counts all stages and all days
    const total = day ? isWhole && pile.length : !stage && first.counts?.by_urgency[urgency];
    return [
      {
        type: 'section',
        key: `s:${urgency}`,
        title: joined(ctx.t(`design.pile_${urgency}`), total ? num(ctx, total) : null) ?? '',
      },
      ...pile.map(
        (row, at) =>
          ({
            type: 'row',
            key: row.id,
            vm: rowVM(ctx, row, today),
            first: at === 0,
            last: at === pile.length - 1,
          }) as const,
      ),
    ];
  }
  // `URGENCIES` sets the order of the sections; within one, rows keep the order in which they were
  // loaded.
  return URGENCIES.flatMap(section);
}

/**
 * Brand and stage always have a pill, active or not, while the day has one only when chosen. A
 * chosen brand without a usable name gets the general word for a brand.
 */
export const filterPills = (ctx: ViewContext, { brand, stage, day }: PendingFilters): FilterPill[] => [
  {
    key: 'brand',
    active: brand !== null,
    label: nameIn(ctx, brand?.name) || ctx.t(brand ? 'design.brand' : 'design.all_brands'),
  },
  { key: 'stage', active: stage !== null, label: ctx.t(stage ? STAGE_LABELS[stage] : 'design.status') },
  ...(day ? [{ key: 'day', active: true, label: dateShort(ctx, day) ?? day }] : []),
];

export const stageOptions = (
  ctx: ViewContext,
  counts: PendingAnswer['counts'],
  stage: Stage | null,
): FilterOption[] => [
  { key: '', label: ctx.t('common.all'), count: num(ctx, counts?.total), selected: stage === null },
  ...STAGES.map((key) => ({
    key,
    label: ctx.t(STAGE_LABELS[key]),
    count: num(ctx, counts?.by_stage[key]),
    selected: key === stage,
  })),
];

/** The chosen brand stays in view during a search. */
export function brandOptions(
  ctx: ViewContext,
  brands: PendingAnswer['brands'],
  chosen: Named | null,
  query: string,
): FilterOption[] {
  // A query of blanks alone keeps all brands. Otherwise a match in either language is enough,
  // whichever one the app is shown in.
  const found = brands.filter(
    ({ name }) => !query.trim() || searchIncludes(name?.ar, query) || searchIncludes(name?.en, query),
  );
  // Ids are compared, so the chosen brand is not listed twice. If it was filtered out it goes to
  // the end, without a count because `Named` carries none.
  const listed =
    !chosen || found.some((brand) => brand.id === chosen.id) ? found : [...found, { ...chosen, count: null }];
  return [
    { key: '', label: ctx.t('design.all_brands'), count: null, selected: !chosen },
    ...listed.map((brand) => ({
      key: brand.id,
      label: nameIn(ctx, brand.name) || ctx.t('design.brand'),
      count: num(ctx, brand.count),
      selected: brand.id === chosen?.id,
    })),
  ];
}
