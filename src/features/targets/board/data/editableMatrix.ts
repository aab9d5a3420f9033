import type { MatrixPerson, TargetsMatrix } from '../../matrix';

/** What somebody may edit: a leader never sets their own targets. */
export function editableMatrix(matrix: TargetsMatrix, ownId: string | null): TargetsMatrix {
  const others = ({ employee_id: id }: MatrixPerson) => id !== ownId;
  return { ...matrix, reps: matrix.reps.filter(others), managers: matrix.managers.filter(others) };
}
