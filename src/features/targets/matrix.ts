import { z } from 'zod';

import { lookUp } from '@/core/feature/lookUp';
import { count, flag, id, month, number, text, words } from '@/core/feature/members';
import { numberOf, oneOf, recordOf } from '@/core/feature/parse';
import { lenient, lenientList, parseWith, readBy } from '@/core/feature/schema';
import type { BilingualName } from '@/core/format/names';
import { alphaPiecesOf, alphaSourced, iqdOf, rowSource, v2Sku } from '@/features/sales/targetsV2';

import type { Pieces } from './pieces';

const FLOOR_STATES = ['ok', 'unset', 'below'] as const;
const SOURCES = ['override', 'standing', 'brand'] as const;

const photo = readBy((value) => (Number.isInteger(value) ? (value as number) : null));
const person = { employee_id: id, name: words, photo_v: photo };
// the raw row goes along: in some members "absent" and null say different things
const Row = z.looseObject({ ...person, team_leader_id: text, supervisor_id: text, team_head_id: text });
const byPerson = readBy((value) => recordOf(value) as Readonly<Record<string, Readonly<Record<string, Pieces>>>>);
const sums = { reps: count, pieces: number, target_mode: text };

interface TeamHead {
  readonly name: BilingualName | null;
  readonly photo_v: number | null;
}

const headsOf = (value: unknown): Readonly<Record<string, TeamHead>> =>
  Object.fromEntries(
    Object.entries(recordOf(value)).map(([key, head]) => [
      key,
      z.object({ name: words, photo_v: photo }).parse(recordOf(head)),
    ]),
  );

const MatrixSchema = z.object({
  period: month.pipe(z.string()),
  brand_id: id,
  skus: lenientList(
    z.object({ sku_code: id, name: words, unit_price: z.unknown().optional(), unit_price_iqd: z.unknown().optional() }),
  ),
  reps: lenientList(Row),
  managers: lenientList(Row.extend({ role: text })),
  base: lenient(z.object({ period: month.pipe(z.string()), cells_by_rep: byPerson, sold_by_rep: byPerson })),
  team_leaders: lenientList(
    z.object({ ...person, ...sums, employee_id: text, supervisor_id: text, own_pieces: number }),
  ),
  supervisors: lenientList(z.object({ ...person, ...sums, reps: number })),
  senior_reps: lenientList(
    z.object({ ...person, ...sums, team_leader_id: text, supervisor_id: text, rep_ids: lenientList(id) }),
  ),
  team_heads: readBy(headsOf),
  editable: flag,
  brands: lenientList(z.object({ id, name: words })),
});

type Body = z.output<typeof MatrixSchema>;

export interface TargetCell {
  readonly pieces: Pieces;
  /** Whose figure it is: this month's own, the person's lasting one, or the brand's for everybody. */
  readonly source: (typeof SOURCES)[number] | null;
}
const EMPTY_CELL: TargetCell = { pieces: null, source: null };
type BySku<Value> = Readonly<Record<string, Value>>;

const readPerson = (row: Body['reps'][number], skus: Body['skus'], { money, v2 }: MatrixRights) => {
  const { employee_id, name: called, photo_v, team_leader_id, supervisor_id, team_head_id } = row;
  const raw = recordOf(row['cells']);
  const source = rowSource(row, { v2, money: false });
  const perSku = <Value>(valueOf: (cell: unknown) => Value): BySku<Value> =>
    Object.fromEntries(skus.map(({ sku_code: sku }) => [sku, valueOf(lookUp(raw, sku))]));
  const floor = v2 ? oneOf(row['floor_state'], FLOOR_STATES) : null;
  const mode = row['achievement_mode'];
  return {
    employee_id,
    name: called,
    photo_v,
    team_leader_id,
    supervisor_id,
    ...(team_head_id && { team_head_id }),
    cells: perSku(cellOf),
    ...source,
    ...(alphaSourced(v2, source) && { alpha_pieces: perSku((cell) => alphaPiecesOf(recordOf(cell)['alpha_pieces'])) }),
    ...(floor && { floor_state: floor }),
    // null: what they achieve counts nowhere
    ...(v2 && mode !== undefined && { achievement_mode: typeof mode === 'string' ? mode : null }),
    ...(v2 && money && row['value_iqd'] !== undefined && { value_iqd: iqdOf(row['value_iqd']) }),
    ...(v2 && money && row['floor_iqd'] !== undefined && { floor_iqd: iqdOf(row['floor_iqd']) }),
  };
};

function cellOf(value: unknown): TargetCell {
  const { pieces, source } = recordOf(value);
  const figure = numberOf(pieces);
  return figure === null ? EMPTY_CELL : { pieces: figure, source: oneOf(source, SOURCES) };
}

export interface MatrixRights {
  /** May see dinars. */
  readonly money: boolean;
  /** The second scheme of targets is served. */
  readonly v2: boolean;
}

function read(body: Body, rights: MatrixRights) {
  const { skus, senior_reps: seniors, team_heads: heads, brands, ...rest } = body;
  return {
    ...rest,
    skus: skus.map((sku) => v2Sku(sku, rights.v2 && rights.money)),
    reps: body.reps.map((row) => readPerson(row, skus, rights)),
    managers: body.managers.map((row) => ({ ...readPerson(row, skus, rights), role: row.role })),
    // people without a team leader stand last
    team_leaders: body.team_leaders.toSorted((a, b) => Number(!a.employee_id) - Number(!b.employee_id)),
    ...(seniors.length > 0 && { senior_reps: seniors }),
    ...(Object.keys(heads).length > 0 && { team_heads: heads }),
    ...(brands.length > 0 && { brands }),
  };
}

/** A team's targets of one brand in one month: everybody's pieces by product, and who leads whom. */
export type TargetsMatrix = ReturnType<typeof read>;
export type MatrixPerson = TargetsMatrix['reps'][number];
export type MatrixManager = TargetsMatrix['managers'][number];
export type TeamLeaderEntry = TargetsMatrix['team_leaders'][number];
export type SupervisorEntry = TargetsMatrix['supervisors'][number];
export type SeniorEntry = NonNullable<TargetsMatrix['senior_reps']>[number];

/** Without options it is a list of a brand's products and people, without amounts. */
export function parseMatrix(
  body: unknown,
  { money = false, v2 = false }: Partial<MatrixRights> = {},
): TargetsMatrix | null {
  const parsed = parseWith(MatrixSchema, body);
  return parsed && read(parsed, { money, v2 });
}

type Cells = MatrixPerson['cells'];

/** Null when there is no figure at all. */
export function add(...figures: readonly (number | null | undefined)[]): number | null {
  const known = figures.filter((figure) => typeof figure === 'number');
  return known.length > 0 ? known.reduce((sum, figure) => sum + figure, 0) : null;
}

export const repTotal = (cells: Cells): number | null => add(...Object.values(cells).map(({ pieces }) => pieces));

export type RepState = 'manual' | 'brand' | 'none';

/** "manual": somebody has set this person's own figures. */
export function repState(cells: Cells): RepState {
  const sources = new Set(Object.values(cells).map(({ source }) => source));
  if (sources.has('override') || sources.has('standing')) return 'manual';
  return sources.has('brand') ? 'brand' : 'none';
}

/** The people whose targets are set on the board: representatives, then managers with a target of their own. */
export const editRows = ({ reps, managers }: TargetsMatrix): readonly MatrixPerson[] => [...reps, ...managers];

export interface TeamCounts {
  /** Without those whose achievement counts nowhere. */
  readonly total: number;
  readonly manual: number;
  readonly pieces: number;
  /** Absent when nobody has a floor. */
  readonly set_ok?: number;
}

export function teamCounts(matrix: TargetsMatrix): TeamCounts {
  const rows = editRows(matrix);
  const counted = rows.filter((row) => row.achievement_mode !== null);
  return {
    total: counted.length,
    // of the same people, or it could read "2 of 1 set"
    manual: counted.filter(({ cells }) => repState(cells) === 'manual').length,
    pieces: add(0, ...rows.map(({ cells }) => repTotal(cells))) ?? 0,
    ...(rows.some((row) => row.floor_state) && {
      set_ok: counted.filter((row) => row.floor_state === 'ok').length,
    }),
  };
}
