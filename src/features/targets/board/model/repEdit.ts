import { type FloorCheck, floorCheckOf } from '../../data/targetFloors';
import type { MatrixPerson, TargetsMatrix } from '../../matrix';
import { type Pieces, samePieces } from '../../pieces';
import type { RepDraft, TargetScope } from '../data/draft';

// A person's saved targets with the draft's figures over them.

type Values = Readonly<Record<string, Pieces>>;

const savedOf = ({ cells }: MatrixPerson, sku: string): Pieces => cells[sku]?.pieces ?? null;

export const repValues = ({ skus }: TargetsMatrix, person: MatrixPerson, edit: RepDraft | null): Values =>
  Object.fromEntries(
    skus.map(({ sku_code: sku }) => [
      sku,
      edit && Object.hasOwn(edit.skus, sku) ? (edit.skus[sku] ?? null) : savedOf(person, sku),
    ]),
  );

/** The products whose figure is no longer the saved one. */
export function repChanges(matrix: TargetsMatrix, person: MatrixPerson, edit: RepDraft | null): readonly string[] {
  const values = repValues(matrix, person, edit);
  return matrix.skus.map(({ sku_code: sku }) => sku).filter((sku) => !samePieces(values[sku], savedOf(person, sku)));
}

/** A month that has figures of its own goes on having them. */
export const defaultScope = ({ cells }: MatrixPerson, isPast: boolean): TargetScope =>
  isPast || Object.values(cells).some(({ source }) => source === 'override') ? 'month' : 'standing';

/** What the month would be worth. Null without dinars. */
export function floorCheck(matrix: TargetsMatrix, person: MatrixPerson, edit: RepDraft | null): FloorCheck | null {
  const { value_iqd, floor_iqd } = person;
  const cells = repValues(matrix, person, null);
  return floorCheckOf(matrix.skus, { value_iqd, floor_iqd, cells }, repValues(matrix, person, edit));
}
