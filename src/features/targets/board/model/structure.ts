import {
  add,
  type MatrixManager,
  type MatrixPerson,
  repTotal,
  type SeniorEntry,
  type SupervisorEntry,
  type TargetsMatrix,
  type TeamLeaderEntry,
} from '../../matrix';

// Who leads whom on a board, and what their figures add up to.

type Summed = Pick<TeamLeaderEntry | SupervisorEntry, 'target_mode' | 'pieces'> & {
  readonly own_pieces?: number | null;
};

/** Whether the leaders' figures follow a mode: sum of the team, a target of their own, or none. */
export const hasModes = ({ team_leaders: leaders, supervisors }: TargetsMatrix): boolean =>
  [...leaders, ...supervisors].some((entry) => entry.target_mode !== null);

export const modePieces = ({ target_mode: mode, pieces, own_pieces: own }: Summed): number | null =>
  mode === 'individual' ? (own ?? pieces) : pieces;

export const repsSum = (reps: readonly MatrixPerson[]): number | null =>
  add(...reps.map(({ cells }) => repTotal(cells)));

export const repsOf = ({ reps }: TargetsMatrix, leaderId: string | null): readonly MatrixPerson[] =>
  reps.filter((rep) => rep.team_leader_id === leaderId);

/** What a leader adds to the figure above: the team's pieces, and a target of their own. */
const leaderShare = (matrix: TargetsMatrix, leader: TeamLeaderEntry): number | null =>
  add(repsSum(repsOf(matrix, leader.employee_id)), leader.target_mode === 'individual' ? modePieces(leader) : null);

/** The rows of supervisors with a target of their own: of one, or of all. */
export const supervisorRows = ({ managers }: TargetsMatrix, id: string | null): readonly MatrixManager[] =>
  managers.filter(({ role, employee_id: own }) => role === 'supervisor' && (id === null || own === id));

export const seniorsUnder = ({ senior_reps: seniors = [] }: TargetsMatrix, leaderId: string): readonly SeniorEntry[] =>
  seniors.filter((senior) => senior.team_leader_id === leaderId);

const isLed = ({ team_leaders: leaders }: TargetsMatrix, id: string | null) =>
  leaders.some(({ employee_id: leader }) => leader !== null && leader === id);
/** Seniors whose team leader is not on the board. */
export const looseSeniors = (matrix: TargetsMatrix): readonly SeniorEntry[] =>
  (matrix.senior_reps ?? []).filter((senior) => !isLed(matrix, senior.team_leader_id));

export const leaderOf = ({ team_leaders: leaders }: TargetsMatrix, id: string | null): TeamLeaderEntry | undefined =>
  leaders.find(({ employee_id: leader }) => leader === id);

export const repSupervisor = (
  matrix: TargetsMatrix,
  rep: Pick<MatrixPerson, 'supervisor_id' | 'team_leader_id'>,
): string | null =>
  rep.supervisor_id ?? (rep.team_leader_id && leaderOf(matrix, rep.team_leader_id)?.supervisor_id) ?? null;

export interface SupervisorGroup {
  /** Null holds the leaders without a supervisor on the board. */
  readonly id: string | null;
  readonly supervisor: SupervisorEntry | null;
  readonly leaders: readonly TeamLeaderEntry[];
  /** Representatives right under the supervisor. */
  readonly direct: readonly MatrixPerson[];
  readonly directReps: number;
  readonly directPieces: number | null;
  readonly leaderCount: number;
  readonly reps: number;
  readonly pieces: number | null;
}

export const isOrphan = ({ supervisors }: TargetsMatrix, { employee_id: id, supervisor_id: over }: TeamLeaderEntry) =>
  id === null || !supervisors.some(({ employee_id: supervisor }) => supervisor === over);

function groupOf(
  matrix: TargetsMatrix,
  supervisor: SupervisorEntry | null,
  leaders: readonly TeamLeaderEntry[],
  direct: readonly MatrixPerson[],
): SupervisorGroup {
  const leadersReps = add(0, ...leaders.map(({ reps }) => reps)) ?? 0;
  const leadersPieces = add(...leaders.map(({ pieces }) => pieces));
  const directSum = repsSum(direct);
  const [reps, pieces] = [supervisor?.reps ?? null, supervisor?.pieces ?? null];
  const group = {
    id: supervisor?.employee_id ?? null,
    supervisor,
    leaders,
    direct,
    leaderCount: leaders.filter(({ employee_id: id }) => id !== null).length,
    reps: reps ?? leadersReps + direct.length,
  };
  if (hasModes(matrix)) {
    const summed = add(...leaders.map((leader) => leaderShare(matrix, leader)), directSum);
    const own = supervisor?.target_mode === 'individual' ? modePieces(supervisor) : (pieces ?? summed);
    const figure = supervisor?.target_mode === 'none' ? null : own;
    return { ...group, directReps: direct.length, directPieces: directSum, pieces: figure };
  }
  // without modes the supervisor's own sums tell what is not under a leader
  const directReps = reps === null ? direct.length : Math.max(0, reps - leadersReps);
  const rest = directReps > 0 ? (pieces ?? 0) - (leadersPieces ?? 0) : null;
  return {
    ...group,
    directReps,
    directPieces: pieces === null ? directSum : rest,
    pieces: pieces ?? add(leadersPieces, directSum),
  };
}

/** The leaders under their supervisors; null where the board has no such tier. */
export function supervisorGroups(matrix: TargetsMatrix, tiers: boolean): readonly SupervisorGroup[] | null {
  const { supervisors, team_leaders: leaders, reps, managers } = matrix;
  if (!tiers || supervisors.length === 0) return null;
  const isManager = (id: string) => managers.some(({ employee_id: manager }) => manager === id);
  const groups = supervisors
    .map((supervisor) => {
      const { employee_id: id } = supervisor;
      const own = leaders.filter((leader) => leader.employee_id !== null && leader.supervisor_id === id);
      const direct = reps.filter(
        (rep) => rep.team_leader_id === null && rep.supervisor_id === id && !isManager(rep.employee_id),
      );
      return groupOf(matrix, supervisor, own, direct);
    })
    .filter(
      (group) =>
        group.leaders.length > 0 ||
        group.direct.length > 0 ||
        group.directReps > 0 ||
        (group.id !== null && supervisorRows(matrix, group.id)[0]),
    );
  const orphans = leaders.filter((leader) => isOrphan(matrix, leader));
  return orphans.length > 0 ? [...groups, groupOf(matrix, null, orphans, [])] : groups;
}
