import { type State, perState } from '../area';
import type { Person } from '../people';
import { type Span, within } from './calendar';
import { clientOf } from './clients';
import type { Visit } from './records';
import { overlaid, sampleWork } from './seed/fieldWork';

export interface VisitFilter extends Partial<Span> {
  readonly employees?: readonly string[];
  /** With the visits of the clients that were merged into it. */
  readonly client?: string;
}

const changesOf = perState(() => new Map<string, Visit>());

/** Oldest first, also open and cancelled ones. */
export function visitsOf(state: State, filter: VisitFilter = {}): readonly Visit[] {
  const { employees, client } = filter;
  return overlaid(
    sampleWork(state, filter).flatMap(({ visits }) => visits),
    changesOf(state),
    (visit) =>
      within(visit.business_day, filter) &&
      (!employees || employees.includes(visit.rep_id)) &&
      (!client || clientOf(state, visit.client_id)?.id === client),
  );
}

export const visitById = (state: State, id: string): Visit | undefined =>
  changesOf(state).get(id) ?? visitsOf(state).find((visit) => visit.id === id);

/** Adds a visit, or replaces the one with its id. */
export function putVisit(state: State, visit: Visit): void {
  changesOf(state).set(visit.id, visit);
}

/** A visit off the list counts once its client is approved. */
export const isCounted = ({ status, not_counted_rule, outside_list }: Visit): boolean =>
  status === 'completed' && not_counted_rule === null && outside_list !== 'pending' && outside_list !== 'rejected';

export const countVisits = (state: State, filter: VisitFilter): number =>
  visitsOf(state, filter).filter(isCounted).length;

export const minutesOf = ({ started_at, ended_at }: Visit): number | null =>
  ended_at === null ? null : Math.round((Date.parse(ended_at) - Date.parse(started_at)) / 60_000);

export interface VisitTarget {
  readonly doctors: number;
  readonly pharmacies: number;
  readonly total: number;
}

const USUAL = [90, 50] as const;
/** By the employee's number. Rusul is too new to have one. */
const OWN = new Map<number, readonly [number, number] | null>([
  [1003, [120, 80]],
  [1007, [0, 130]],
  [1061, null],
]);

/** Visits a month, for representatives who work outside. */
export function visitTargetOf({ no, role, entitlements }: Person): VisitTarget | null {
  const own = OWN.get(no);
  if (own === null || !role.endsWith('_rep') || !entitlements.includes('crm')) return null;
  const [doctors, pharmacies] = own ?? USUAL;
  return { doctors, pharmacies, total: doctors + pharmacies };
}
