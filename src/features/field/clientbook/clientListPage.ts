import {
  isRecord,
  type JsonRecord,
  membersOf,
  numberOf,
  numberOrZero,
  oneOf,
  recordOf,
  recordsOf,
  textOf,
} from '@/core/feature/parse';
import { withQuery } from '@/core/net/paths';

// One page of somebody's list of clients, as the server sends it.

export const LIST_PAGE_SIZE = 50;
export const LIST_GROUPS = ['main', 'older'] as const;
export type ListGroup = (typeof LIST_GROUPS)[number];

const TEXTS = [
  'name',
  'arabic_name',
  'client_kind',
  'speciality_code',
  'client_tag',
  'area_name',
  'district_ar',
  'area_ar',
  'area_en',
  'last_visit_at',
] as const;

export interface ClientListRow extends Readonly<Record<(typeof TEXTS)[number], string | null>> {
  readonly assignment_id: string;
  readonly client_id: string;
  readonly visits_90d: number;
  readonly grp: ListGroup;
  /** Somebody else has the client too. */
  readonly overlap: boolean;
}

export interface ClientListPage {
  /** The size of each group. A search does not change it. */
  readonly counts: Readonly<Record<ListGroup | 'all' | 'overlap', number>>;
  /** Of the group's rows that match the search. */
  readonly total: number;
  readonly items: readonly ClientListRow[];
  readonly canDecide: boolean;
  readonly employeeId: string | null;
}

function rowOf(row: JsonRecord): ClientListRow | null {
  const [assignment, id] = [textOf(row['assignment_id']) ?? numberOf(row['assignment_id']), textOf(row['client_id'])];
  if (assignment === null || !id) return null;
  return {
    ...membersOf(row, textOf, TEXTS),
    assignment_id: String(assignment),
    client_id: id,
    visits_90d: numberOf(row['visits_90d']) ?? 0,
    grp: oneOf(row['grp'], LIST_GROUPS) ?? 'main',
    overlap: row['overlap'] === true,
  };
}

/** A row that cannot be read is left out; only a body that is no page gives null. */
export function parseListPage(body: unknown): ClientListPage | null {
  const { counts, items, total, can_decide: canDecide, employee_id: employee } = recordOf(body);
  if (!isRecord(counts) || !Array.isArray(items) || typeof total !== 'number') return null;
  return {
    counts: membersOf(counts, numberOrZero, ['main', 'older', 'all', 'overlap']),
    total,
    items: recordsOf(items, rowOf),
    canDecide: canDecide === true,
    employeeId: textOf(employee),
  };
}

interface PageWanted {
  readonly group: ListGroup;
  readonly text: string;
  readonly offset: number;
  readonly limit?: number;
}

export const myListPath = ({ group, text, offset, limit = LIST_PAGE_SIZE }: PageWanted): string =>
  withQuery('/field/my-list', { group, q: text.trim() || null, offset, limit });

export const nextOffset = (loaded: number, lastLength: number, total: number): number | undefined =>
  lastLength > 0 && loaded < total ? loaded : undefined;
