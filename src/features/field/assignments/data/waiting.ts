import { isRecord, type JsonRecord, listOf, membersOf, numberOf, recordOf, textOf } from '@/core/feature/parse';

// Clients that wait to get onto a representative's list.

const SOURCES = ['repzo_history', 'auto_visit', 'other'] as const;

export interface TeamRep extends Readonly<Record<'name' | 'team' | 'scope', string | null>> {
  readonly employee_id: string;
  readonly waiting: number;
  readonly active: number;
  readonly by_source: Readonly<Record<(typeof SOURCES)[number], number>>;
}

export interface AssignmentTeam {
  readonly can_decide: boolean;
  readonly reps: readonly TeamRep[];
}

const ITEM_TEXTS = ['name', 'type', 'speciality', 'class', 'district', 'area', 'source', 'last_visit', 'at'] as const;

export interface WaitingItem extends Readonly<Record<(typeof ITEM_TEXTS)[number], string | null>> {
  readonly id: number;
  readonly visits: number | null;
}

export interface WaitingPage {
  readonly employee_id: string;
  readonly can_decide: boolean;
  /** Of all pages. */
  readonly total: number;
  readonly items: readonly WaitingItem[];
}

/** Whole, and never below 0. */
export const countOf = (value: unknown): number => Math.max(0, Math.trunc(numberOf(value) ?? 0));

function repOf(value: unknown): TeamRep | null {
  const rep = recordOf(value);
  const id = textOf(rep['employee_id']);
  if (!id) return null;
  return {
    ...membersOf(rep, textOf, ['name', 'team', 'scope']),
    employee_id: id,
    waiting: countOf(rep['waiting']),
    active: countOf(rep['active']),
    by_source: membersOf(recordOf(rep['by_source']), countOf, SOURCES),
  };
}

export const parseTeam = (body: unknown): AssignmentTeam | null =>
  isRecord(body) ? { can_decide: body['can_decide'] === true, reps: listOf(body['reps'], repOf) } : null;

function itemOf(value: unknown): WaitingItem | null {
  const item: JsonRecord = recordOf(value);
  const id = numberOf(item['id']);
  if (id === null || !Number.isInteger(id) || id < 1) return null;
  return { ...membersOf(item, textOf, ITEM_TEXTS), id, visits: numberOf(item['visits']) };
}

export function parseWaitingPage(body: unknown): WaitingPage | null {
  const { employee_id, can_decide, total, items } = recordOf(body);
  const id = textOf(employee_id);
  return id
    ? { employee_id: id, can_decide: can_decide === true, total: countOf(total), items: listOf(items, itemOf) }
    : null;
}

export function withoutIds(page: WaitingPage, ids: readonly number[]): WaitingPage {
  const items = page.items.filter(({ id }) => !ids.includes(id));
  return { ...page, items, total: Math.max(0, page.total - (page.items.length - items.length)) };
}

export const teamWithout = (team: AssignmentTeam, employeeId: string, n: number): AssignmentTeam => ({
  ...team,
  reps: team.reps.map((rep) =>
    rep.employee_id === employeeId ? { ...rep, waiting: Math.max(0, rep.waiting - n) } : rep,
  ),
});
