/*
 * Builds a board that is only read, with people grouped under their team leaders. It first sorts
 * out who has a named leader on the board, makes one group per leader and one for the rest, and
 * puts supervisors with a target of their own in front. The result starts from the general board
 * of `boardVM` and overrides its actions, lists and footer, so fields that are not overridden
 * still come from there.
 */
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

import { add, type TargetsMatrix, type TeamLeaderEntry } from '../../matrix';
import { type BoardGroup, type BoardRow, faceOf, managerRowVM, repRow, repsLine, seniorRow } from './boardRow';
import { type BoardOptions, type BoardView, boardVM } from './boardVM';
import {
  hasModes,
  isOrphan,
  leaderOf,
  looseSeniors,
  modePieces,
  repsOf,
  repsSum,
  seniorsUnder,
  supervisorRows,
} from './structure';
import { figure, leaderName, modeChip, teamOf } from './words';

/** Those without a team leader, as far as the sums above them tell. */
function unledSummary(matrix: TargetsMatrix): Pick<TeamLeaderEntry, 'reps' | 'pieces'> | null {
  const { supervisors, team_leaders: leaders } = matrix;
  if (hasModes(matrix)) return null;
  // The subtraction below holds only if no supervisor has a missing sum; otherwise the board's own
  // entry without a person is used, if there is one.
  const isWhole = supervisors.length > 0 && supervisors.every(({ reps, pieces }) => reps !== null && pieces !== null);
  if (!isWhole) return leaderOf(matrix, null) ?? null;
  const sum = (of: 'reps' | 'pieces') => {
    const total = (entries: readonly Partial<Record<typeof of, number | null>>[]) =>
      add(0, ...entries.map((entry) => entry[of])) ?? 0;
    const orphans = leaders.filter((leader) => isOrphan(matrix, leader));
    // Leaves what sits under no named leader. Supervisors 100, orphans 25 (20 of a named leader, 5
    // of the entry without a person) and named leaders 90 give 100 + 25 - 90 = 35: the named
    // orphan cancels out.
    return total(supervisors) + total(orphans) - total(leaders.filter(({ employee_id: id }) => id !== null));
  };
  return { reps: sum('reps'), pieces: sum('pieces') };
}

/** The team by its leaders, to read only. */
export function supervisorBoardVM(ctx: ViewContext, matrix: TargetsMatrix, options: BoardOptions): BoardView {
  const named = matrix.team_leaders.filter(({ employee_id: id }) => id !== null);
  // Takes in both people with no leader and people whose leader is not on the board, so nobody is
  // dropped from the groups.
  const unled = matrix.reps.filter((rep) => !named.some(({ employee_id: id }) => id === rep.team_leader_id));

  function groupVM(leader: TeamLeaderEntry | null): BoardGroup {
    const id = leader?.employee_id ?? null;
    const reps = id === null ? unled : repsOf(matrix, id);
    const summary = leader ?? unledSummary(matrix);
    const mode = leader?.target_mode ?? null;
    // With a mode the leader's figure counts, even when it is null; without one the summary's
    // does. People's own figures are added up only when there is no summary.
    const pieces = leader && mode !== null ? modePieces(leader) : summary ? summary.pieces : repsSum(reps);
    const own = matrix.managers.filter((manager) => manager.role === 'team_leader' && manager.employee_id === id);
    const seniors = id === null ? looseSeniors(matrix) : seniorsUnder(matrix, id);
    return {
      key: id ?? 'none',
      ...(leader && id !== null ? faceOf(ctx, { ...leader, employee_id: id }) : { initials: '', avatar: null }),
      title: leaderName(ctx, leader),
      meta: joined(teamOf(ctx, matrix, id), repsLine(ctx, summary?.reps ?? reps.length)),
      value: mode === 'none' ? '' : figure(ctx, pieces),
      chip: modeChip(ctx, mode),
      target: null,
      open: false,
      children: [
        ...own.map((manager) => managerRowVM(ctx, matrix, manager, false)),
        ...seniors.map((senior) => seniorRow(ctx, matrix, senior)),
        ...reps.map((rep): BoardRow => repRow(ctx, matrix, rep, true)),
      ],
    };
  }

  const own = supervisorRows(matrix, null).map((manager): BoardGroup =>
    Object.assign({ open: false, children: [] }, managerRowVM(ctx, matrix, manager, false)),
  );
  const groups = [...own, ...named.map(groupVM), ...(unled.length > 0 ? [groupVM(null)] : [])];
  return {
    ...boardVM(ctx, matrix, { ...options, pending: false }),
    actions: [],
    ways: [],
    repsTitle: null,
    reps: [],
    leaders: [],
    leadersTitle: groups.length > own.length ? ctx.t('team_targets.team_leaders_sum') : null,
    groups: groups.map((group, at) => Object.assign(group, { open: at === 0 })),
    footer: ctx.t('team_targets.error_forbidden'),
  };
}
