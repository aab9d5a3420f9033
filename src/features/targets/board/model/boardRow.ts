/*
 * Turns people and groups of the matrix into the rows a board draws, each with a face, a line of
 * details, a figure, a chip and a path to open. Reps and managers show the total of their own
 * cells, while leaders and seniors show a sum that the matrix holds for them. The prefixes in the
 * keys, `own:`, `sr:` and `head:`, keep rows apart when one person has several in the same list.
 */
import { lookUp } from '@/core/feature/lookUp';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { personPhoto, type PersonPhotoRef } from '@/ui/people/photoSources';

import type { TargetChip } from '../../kit/TargetPill';
import { teamRepPath } from '../../links';
import {
  type MatrixManager,
  type MatrixPerson,
  repTotal,
  type SeniorEntry,
  type TargetsMatrix,
  type TeamLeaderEntry,
} from '../../matrix';
import { modePieces, repsSum, type SupervisorGroup } from './structure';
import { figure, floorChip, leaderName, modeChip, personChip, productsLine, teamOf, withSource } from './words';

export interface BoardRow {
  /** Unique in its list. */
  readonly key: string;
  /** Empty for a group that is no person. */
  readonly initials: string;
  readonly avatar: PersonPhotoRef | null;
  readonly title: string;
  readonly meta: string | null;
  /** Empty shows no figure. */
  readonly value: string;
  readonly chip: TargetChip | null;
  /**
   * The path that the row opens, or null when it leads nowhere.
   */
  readonly target: string | null;
}

export interface BoardGroup extends BoardRow {
  /** Drawn expanded at first. */
  readonly open: boolean;
  readonly children: readonly BoardRow[];
}

export const faceOf = (
  ctx: ViewContext,
  { employee_id: id, name, photo_v }: Pick<MatrixPerson, 'employee_id' | 'name' | 'photo_v'>,
) => ({
  initials: initials(name, ctx.lang),
  avatar: personPhoto(id, photo_v),
  title: run(name, ctx.lang),
});

/**
 * Takes the place of faceOf in a row that is no person. It has no title, so the row must bring its
 * own.
 */
const NOBODY = { initials: '', avatar: null } as const;

export const repsLine = (ctx: ViewContext, reps: number): string | null =>
  counted(ctx, 'team_targets.reps_count', reps);

const repPath = ({ brand_id, period }: TargetsMatrix, { employee_id: id }: MatrixPerson) =>
  teamRepPath(id, brand_id, period);

/**
 * With `readOnly` the row leaves out the team leader and leads nowhere. Otherwise it has a path
 * even when the matrix is not editable, unlike a manager's row.
 */
export const repRow = (ctx: ViewContext, matrix: TargetsMatrix, rep: MatrixPerson, readOnly = false): BoardRow => ({
  key: rep.employee_id,
  ...faceOf(ctx, rep),
  meta: withSource(ctx, joined(productsLine(ctx, rep), !readOnly && teamOf(ctx, matrix, rep.team_leader_id)), rep),
  value: figure(ctx, repTotal(rep.cells)),
  chip: personChip(ctx, rep),
  target: readOnly ? null : repPath(matrix, rep),
});

/** A leader's target of their own. */
export const managerRowVM = (
  ctx: ViewContext,
  matrix: TargetsMatrix,
  manager: MatrixManager,
  linkable: boolean,
): BoardRow => ({
  key: `own:${manager.employee_id}`,
  ...faceOf(ctx, manager),
  meta: withSource(ctx, productsLine(ctx, manager), manager),
  value: figure(ctx, repTotal(manager.cells)),
  chip: floorChip(ctx, manager.floor_state, modeChip(ctx, 'individual')),
  target: linkable && matrix.editable ? repPath(matrix, manager) : null,
});

/** Where a leader's own target is set. */
function ownPath(matrix: TargetsMatrix, leader: TeamLeaderEntry): string | null {
  // The path needs the leader's own entry among the managers, an editable matrix and the mode
  // `individual`. If one of them is missing the row leads nowhere.
  const own = matrix.managers.find(({ employee_id: id }) => id === leader.employee_id);
  return own && matrix.editable && leader.target_mode === 'individual' ? repPath(matrix, own) : null;
}

/**
 * The mode picks the figure: `none` shows nothing, a null mode shows the entry's `pieces`, and
 * another mode takes what modePieces gives. An entry without an id stands for no person, so it
 * gets the key `none` and an empty face. `title` has to come after the spread, because it replaces
 * the one from faceOf.
 */
export const leaderRow = (ctx: ViewContext, matrix: TargetsMatrix, leader: TeamLeaderEntry): BoardRow => {
  const { employee_id: id, target_mode: mode, reps } = leader;
  return {
    key: id ?? 'none',
    ...(id === null ? NOBODY : faceOf(ctx, { ...leader, employee_id: id })),
    title: leaderName(ctx, leader),
    meta: repsLine(ctx, reps),
    value: mode === 'none' ? '' : figure(ctx, mode === null ? leader.pieces : modePieces(leader)),
    chip: modeChip(ctx, mode),
    target: ownPath(matrix, leader),
  };
};

export const seniorRow = (ctx: ViewContext, matrix: TargetsMatrix, senior: SeniorEntry): BoardRow => ({
  key: `sr:${senior.employee_id}`,
  ...faceOf(ctx, senior),
  meta: joined(teamOf(ctx, matrix, senior.team_leader_id), repsLine(ctx, senior.reps)),
  value: figure(ctx, senior.pieces),
  chip: modeChip(ctx, senior.target_mode),
  target: null,
});

/** Those right under a supervisor: by the colleague who heads them, and the rest together. */
export function directRows(ctx: ViewContext, matrix: TargetsMatrix, group: SupervisorGroup): BoardRow[] {
  if (group.directReps <= 0) return [];
  const { team_heads: heads = {}, senior_reps: seniors = [] } = matrix;
  // Each head once, in the order of the reps. A rep without a head adds nothing, because the empty
  // array is flattened away.
  const ids = new Set(group.direct.flatMap(({ team_head_id: head }) => head ?? []));
  const rows: BoardRow[] = [];
  // Both start with everybody directly under the supervisor and lose the part of each head, so
  // that the rest belongs to the closing row. With 5 reps and 100 pieces, a head whose 2 reps have
  // 40 leaves 3 reps and 60 pieces.
  let [reps, pieces] = [group.directReps, group.directPieces];
  for (const id of ids) {
    const head = lookUp(heads, id);
    // A head that `team_heads` does not describe gets no row and takes nothing off, so those reps
    // stay in the closing row.
    if (!head) continue;
    const own = group.direct.filter((rep) => rep.team_head_id === id);
    const sum = repsSum(own);
    // This has to happen before seniors are skipped: their reps are shown elsewhere and would
    // otherwise be counted again in the closing row.
    reps -= own.length;
    // An unknown total stays unknown, while a head without a sum takes off 0.
    pieces = pieces === null ? null : pieces - (sum ?? 0);
    // a senior's own row shows the team
    if (seniors.some(({ employee_id: senior }) => senior === id)) continue;
    rows.push({
      key: `head:${id}`,
      ...faceOf(ctx, { employee_id: id, ...head }),
      meta: repsLine(ctx, own.length),
      value: figure(ctx, sum),
      chip: null,
      target: null,
    });
  }
  // Every rep has gone to a head, so there is no rest to show.
  if (reps <= 0) return rows;
  const title = ctx.t('team_targets.no_team_leader');
  return [
    ...rows,
    { key: 'none', ...NOBODY, title, meta: repsLine(ctx, reps), value: figure(ctx, pieces), chip: null, target: null },
  ];
}
