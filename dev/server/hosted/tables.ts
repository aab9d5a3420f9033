import { type State, perState } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';

export type Row = Readonly<Record<string, unknown>>;

/** `{ from: 'client_id' }` is the one row with that id; `{ to: 'visit_id' }` is the list of rows that name this one. */
export interface Relation {
  /** When it is not the relation's own name. */
  readonly table?: string;
  readonly from?: string;
  readonly to?: string;
}

export interface Table {
  /** A view of other records has a getter here, and `save` if it can be written. */
  rows: readonly Row[];
  /** Who may see a row; every signed-in employee if not said. */
  readonly shows?: (row: Row, person: Person) => boolean;
  /** Asked of a row before and after a change; nobody writes if not said. */
  readonly mayWrite?: (row: Row, person: Person) => boolean;
  /** The columns that a PATCH may set; all if not said. */
  readonly writable?: readonly string[];
  /** Of a new row, beside `id` and `created_at`. */
  readonly defaults?: (person: Person) => Row;
  /** Keys beside `id`, as `on_conflict` writes them: "client_id,day". */
  readonly unique?: readonly string[];
  /** What `select` can embed, by the name before the bracket; with a hint it is "people!owner_id". */
  readonly relations?: Readonly<Record<string, Relation>>;
  /** In place of writing `rows`. `before` is null for a new row, `row` for a deleted one. */
  readonly save?: (row: Row | null, before: Row | null, person: Person) => void;
}

/** The tables behind /rest/v1; an area adds its own while seeding. */
export const tablesOf = perState(() => new Map<string, Table>());

export function tableOf(state: State, name: string): Table {
  return tablesOf(state).get(name) ?? refuse(404, 'PGRST205', {}, `Could not find the table '${name}'`);
}

/** Nothing for the public key, and that is no error. */
export function shownRows({ rows, shows }: Table, person: Person | null): readonly Row[] {
  if (!person) return [];
  return shows ? rows.filter((row) => shows(row, person)) : rows;
}
