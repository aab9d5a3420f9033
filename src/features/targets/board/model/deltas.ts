/*
 * Works out how changes to single people move the sums of leaders, supervisors and seniors, as
 * rows with a figure before and after. Each level picks the changes that count towards it, adds
 * them up and gives a row only if the result is not 0. The levels are counted independently, so
 * one change can show up in several of them.
 */
import { num } from '@/core/format/figures';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { add, type MatrixPerson, type TargetsMatrix } from '../../matrix';
import { leaderOf, modePieces, repSupervisor, type SupervisorGroup } from './structure';
import { leaderName, supervisorName } from './words';

/** A figure before and after a change. */
export interface DiffRow {
  readonly key: string;
  readonly title: string;
  readonly from: string | null;
  readonly to: string;
}

type Led = Pick<MatrixPerson, 'employee_id' | 'team_leader_id'>;

/**
 * How the sums above the representatives move. `changes`: pieces by employee. `others`: people whom the board does not
 * list among its representatives.
 */
export function modeDeltas(
  ctx: ViewContext,
  matrix: TargetsMatrix,
  others: readonly Led[],
  changes: ReadonlyMap<string, number>,
  groups: readonly SupervisorGroup[] | null,
  tiers: boolean,
): Record<'leaders' | 'supervisors' | 'seniors', DiffRow[]> {
  const reps = new Map(matrix.reps.map((rep) => [rep.employee_id, rep]));
  const managers = new Map(matrix.managers.map((manager) => [manager.employee_id, manager]));
  const known = new Map(others.map((person) => [person.employee_id, person]));
  // The board's reps are asked before the others. Somebody in neither list has no leader and so
  // counts towards the entry with a null id.
  const leaderIdOf = (id: string) => (reps.get(id) ?? known.get(id))?.team_leader_id ?? null;
  const changed = [...changes.keys()];
  // The values are differences and not new figures: changes of 10 and -4 move a sum by 6.
  const sum = (ids: readonly string[]) => add(0, ...ids.map((id) => changes.get(id))) ?? 0;
  // A sum that stays the same gives no row, even if changes behind it cancel out. An unknown
  // figure before counts as 0, so a delta of 12 reads as 0 to 12.
  const row = (key: string, title: string, before: number | null, delta: number): DiffRow[] =>
    delta === 0 ? [] : [{ key, title, from: num(ctx, before ?? 0), to: num(ctx, (before ?? 0) + delta) ?? '0' }];

  const leaders = matrix.team_leaders.flatMap((leader) => {
    const { employee_id: id, target_mode: mode } = leader;
    if (mode === 'none') return [];
    if (mode === 'individual')
      return row(id ?? 'none', leaderName(ctx, leader), modePieces(leader), id && managers.has(id) ? sum([id]) : 0);
    // A leader in another mode moves with the team: the changed people who have this leader,
    // without managers, whose own targets are not part of it.
    const own = changed.filter(
      (each) =>
        !managers.has(each) &&
        leaderIdOf(each) === id &&
        // with tiers these are their supervisor's
        !(tiers && id === null && reps.get(each)?.supervisor_id),
    );
    return row(id ?? 'none', leaderName(ctx, leader), leader.pieces, sum(own));
  });

  const seniors = (matrix.senior_reps ?? []).flatMap(({ employee_id: id, name, pieces, rep_ids: ids }) =>
    row(`sr:${id}`, run(name, ctx.lang), pieces, sum(ids.filter((rep) => !managers.has(rep)))),
  );

  // The supervisor whose group a change falls in. A manager goes by their own leader entry first,
  // a listed rep by repSupervisor, and anyone else by their leader. A supervisor who has no group
  // here becomes null, so the change goes to the group without one.
  function supervisorOf(id: string): string | null {
    const [manager, rep] = [managers.get(id), reps.get(id)];
    const over = manager
      ? (leaderOf(matrix, id)?.supervisor_id ?? manager.supervisor_id)
      : rep
        ? repSupervisor(matrix, rep)
        : (leaderOf(matrix, leaderIdOf(id))?.supervisor_id ?? null);
    return groups?.some((group) => group.id !== null && group.id === over) ? over : null;
  }
  const unled = { id: null, supervisor: null, pieces: null };
  // Adds a group without a supervisor when there is none, or changes that supervisorOf maps to
  // null would be lost. Null groups give no supervisor rows at all.
  const walked = groups && (groups.some(({ id }) => id === null) ? groups : [...groups, unled]);
  const supervisors = (walked ?? []).flatMap((group) => {
    const { id, supervisor, pieces } = group;
    const mode = supervisor?.target_mode;
    if (mode === 'none') return [];
    // An individual target moves only with the supervisor's own change. Otherwise everybody in the
    // group counts except managers in the supervisor role.
    const own =
      mode === 'individual'
        ? changed.filter((each) => each === id && managers.has(each))
        : changed.filter((each) => managers.get(each)?.role !== 'supervisor' && supervisorOf(each) === id);
    return row(id ?? 'none', supervisorName(ctx, group), pieces, sum(own));
  });
  return { leaders, supervisors, seniors };
}
