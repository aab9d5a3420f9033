/*
 * Builds what a board draws from a matrix: the total, the actions and other ways, the reps, and
 * above them the leaders in one of two shapes. supervisorGroups decides between these: null gives
 * a flat list in `leaders`, while an array gives `groups` and leaves `leaders` empty. boardHead
 * works without a matrix, from the period and the options alone. The delegated board is the same
 * view with a note added, and its brands come from delegatedBrands.
 */
import { counted, monthYear, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run, type BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { NavRow } from '@/ui/read/cells/NavCell';

import { suggestHref, targetListPath } from '../../links';
import { editRows, teamCounts, type TargetsMatrix, type TeamLeaderEntry } from '../../matrix';
import {
  type BoardGroup,
  type BoardRow,
  directRows,
  faceOf,
  leaderRow,
  managerRowVM,
  repRow,
  repsLine,
  seniorRow,
} from './boardRow';
import { monthBounds } from './months';
import { looseSeniors, seniorsUnder, type SupervisorGroup, supervisorGroups, supervisorRows } from './structure';
import { DASH, figure, modeChip, supervisorName } from './words';

export interface BoardBrand {
  readonly id: string;
  readonly name: BilingualName | null;
}

export interface BoardOptions {
  /** The leaders stand under their supervisors. */
  readonly tiers?: boolean;
  readonly brandId: string | null;
  readonly brands: readonly BoardBrand[];
  /** A change waits for review. */
  readonly pending?: boolean;
}

export type ActionId = 'copy' | 'raise' | 'plan';
const ACTIONS = { copy: 'team_targets.qa_copy', raise: 'team_targets.qa_raise', plan: 'team_targets.qa_plan' } as const;

/** The head of a board, which stays while another month or brand loads. */
export function boardHead(ctx: ViewContext, period: string, { brandId, brands }: BoardOptions) {
  const { prev, next } = monthBounds(period, ctx.now);
  // With fewer than two brands there is nothing to choose, so the list stays empty. A brand
  // without a name to show is labelled with its id.
  return {
    brands:
      brands.length > 1
        ? brands.map(({ id, name }) => ({ key: id, label: run(name, ctx.lang) || id, selected: id === brandId }))
        : [],
    month: {
      label: monthYear(ctx, period) ?? '',
      prev,
      next,
      prevLabel: ctx.t('team_targets.previous_month'),
      nextLabel: ctx.t('team_targets.next_month'),
    },
  };
}

export function boardVM(ctx: ViewContext, matrix: TargetsMatrix, options: BoardOptions) {
  const counts = teamCounts(matrix);
  const groups = supervisorGroups(matrix, options.tiers ?? false);
  const loose = looseSeniors(matrix);
  // A leader's row with the seniors under that leader right behind it. The entry without an id has
  // no leader to look them up by, so it stands alone.
  const rowsOf = (leader: TeamLeaderEntry) => [
    leaderRow(ctx, matrix, leader),
    ...(leader.employee_id === null ? [] : seniorsUnder(matrix, leader.employee_id)).map((senior) =>
      seniorRow(ctx, matrix, senior),
    ),
  ];
  // Without groups, the loose seniors and then the rows that supervisorRows gives for null follow
  // after all leaders. An empty array of groups still counts as grouped and leaves this list
  // empty.
  const leaders = groups
    ? []
    : [
        ...matrix.team_leaders.flatMap(rowsOf),
        ...loose.map((senior) => seniorRow(ctx, matrix, senior)),
        ...supervisorRows(matrix, null).map((manager) => managerRowVM(ctx, matrix, manager, true)),
      ];
  // The supervisors that the matrix lists, so that a senior who points to any other can be told
  // apart.
  const known = new Set(matrix.supervisors.map(({ employee_id: id }) => id));

  // One supervisor's group, or with a null id the group of those under none. Its children run from
  // the supervisor's own target over the leaders, each with their seniors, to the loose seniors
  // and last the reps directly under the supervisor. Only the first group starts expanded.
  function groupVM(group: SupervisorGroup, at: number): BoardGroup {
    const { id, supervisor } = group;
    // A senior whose supervisor is missing or not listed belongs to the group with a null id. With
    // supervisors A and B listed, a loose senior under C goes there, as does one with no
    // supervisor.
    const seniors = loose.filter(({ supervisor_id: over }) =>
      id === null ? over === null || !known.has(over) : over === id,
    );
    // The group without a supervisor has no own target to show, so supervisorRows is not asked;
    // the flat list is what calls it with null.
    const own = id === null ? [] : supervisorRows(matrix, id);
    return {
      key: id ?? 'none',
      ...(supervisor ? faceOf(ctx, supervisor) : { initials: '', avatar: null }),
      title: supervisorName(ctx, group),
      meta: joined(counted(ctx, 'common.team_leaders_count', group.leaderCount), repsLine(ctx, group.reps)),
      value: supervisor?.target_mode === 'none' ? '' : figure(ctx, group.pieces),
      chip: modeChip(ctx, supervisor?.target_mode ?? null),
      target: null,
      open: at === 0,
      children: [
        ...own.map((manager) => managerRowVM(ctx, matrix, manager, true)),
        ...group.leaders.flatMap(rowsOf),
        ...seniors.map((senior) => seniorRow(ctx, matrix, senior)),
        ...directRows(ctx, matrix, group),
      ],
    };
  }

  const way = (key: string, title: TextKey, icon: NavRow['icon'], target: string): NavRow => ({
    key,
    title: ctx.t(title),
    meta: null,
    icon,
    tone: 'stone',
    target,
  });
  const { brand_id: brand, period } = matrix;
  // Actions and ways both hang on this: the matrix must be editable and hold at least one person
  // whose targets can be set.
  const isOpen = matrix.editable && editRows(matrix).length > 0;
  // Serves the flat list only. With groups the title speaks of supervisors instead, and it is left
  // out when there are no groups.
  const leadersTitle = leaders.length > 0 ? ctx.t('team_targets.team_leaders_sum') : null;
  // `note` and `footer` are null here but typed wider on purpose, because BoardView is taken from
  // this result. Typed as plain null, `note` would refuse the text that delegatedBoardVM puts
  // there.
  return {
    note: null as string | null,
    actions: isOpen ? (['copy', 'raise', 'plan'] as const).map((id) => ({ id, label: ctx.t(ACTIONS[id]) })) : [],
    /** Other ways to set the same targets. */
    ways: isOpen
      ? [
          way('suggest', 'team_targets.way_suggest', 'chart', suggestHref(brand, period)),
          way('list', 'team_targets.way_list', 'users', targetListPath(brand, period)),
        ]
      : [],
    total: {
      label: ctx.t('team_targets.team_total'),
      figure: num(ctx, counts.pieces) ?? DASH,
      unit: ctx.t('team_targets.pcs'),
      line:
        counts.total > 0
          ? counted(ctx, 'team_targets.set_manually_of', counts.total, { set: num(ctx, counts.manual) })
          : null,
    },
    repsTitle: matrix.reps.length > 0 ? ctx.t('team_targets.reps') : null,
    reps: matrix.reps.map((rep): BoardRow => repRow(ctx, matrix, rep)),
    leadersTitle: groups ? (groups.length > 0 ? ctx.t('team_targets.supervisors_sum') : null) : leadersTitle,
    leaders: leaders as readonly BoardRow[],
    groups: (groups?.map(groupVM) ?? null) as readonly BoardGroup[] | null,
    empty: editRows(matrix).length === 0 ? ctx.t('team_targets.no_reps') : null,
    pending: options.pending
      ? { text: ctx.t('team_targets.pending_review'), action: ctx.t('team_targets.review_changes') }
      : null,
    footer: null as string | null,
  };
}

export type BoardView = ReturnType<typeof boardVM>;

/** For a leader who may set the team's targets, of the brands that the matrix names. */
export const delegatedBoardVM = (ctx: ViewContext, matrix: TargetsMatrix, options: BoardOptions): BoardView => ({
  ...boardVM(ctx, matrix, options),
  note: ctx.t('team_targets.delegated_note'),
});

export const delegatedBrands = (
  { brands = [] }: Pick<TargetsMatrix, 'brands'>,
  known: readonly BoardBrand[],
): readonly BoardBrand[] => {
  // A matrix that names no brands leaves the known list as it is, without the filter below.
  if (brands.length === 0) return known;
  // The matrix's own name comes first, then that of the known brand with the same id. A brand that
  // neither names is dropped, so the delegated board never offers a bare id from the matrix.
  return brands
    .map(({ id, name }) => ({ id, name: name ?? known.find((brand) => brand.id === id)?.name ?? null }))
    .filter(({ name }) => name);
};
