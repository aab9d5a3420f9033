/*
 * Reads from a request whom, which days and which brands it is about, and refuses what is
 * malformed or not the caller's to see. The refusals end the request, so callers can use the
 * results without further checks. Below that stand the common selections of visits and open flags,
 * which keep the figures of the different reports in agreement.
 */
import { isRealDate } from '../../../../src/core/format/days';
import type { State } from '../../area';
import type { Span } from '../../company/calendar';
import { flagsOf } from '../../company/flags';
import type { Flag, Visit } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { refuse, refuseFields } from '../../http/refuse';
import { isOwner, type Person } from '../../people';
import { seesWorkOf } from '../fieldRoute';
import { teamOf } from '../workday/teamToday';

const MOST_BRANDS = 5;
/** The one sample employee whose account at the outside service is not linked. */
const UNLINKED = 1062;

export const isLinked = ({ no }: Person): boolean => no !== UNLINKED;
/** They also see money. */
export const seesCompany = (person: Person): boolean => isOwner(person) || person.role === 'country_manager';

/** Oneself or somebody below. Of anybody else not even the existence is told. */
export function subjectOf(state: State, caller: Person, id: string | null): Person {
  const person = state.people.get(id === null || id === 'me' ? caller.id : id);
  // An unknown id and a person outside the caller's sight end in the same refusal.
  return person && seesWorkOf(state, caller, person.id) ? person : refuse(404, 'not_found');
}

export function dayAsked(query: URLSearchParams, field: string): string {
  const day = query.get(field) ?? '';
  return isRealDate(day) ? day : refuseFields([{ field, code: 'invalid' }]);
}

export function spanAsked(query: URLSearchParams, isTooLong: (span: Span) => boolean): Span {
  const span = { from: dayAsked(query, 'from'), to: dayAsked(query, 'to') };
  // Days are texts of the form year, month, day, so comparing them as text compares them in time.
  // A span of a single day is allowed.
  if (span.to < span.from) refuseFields([{ field: 'to', code: 'invalid' }]);
  return isTooLong(span) ? refuseFields([{ field: 'to', code: 'range_too_long' }]) : span;
}

/** Undefined stands for all. */
export function brandsAsked(caller: Person, query: URLSearchParams): readonly string[] | undefined {
  // If both fields are present, brand_ids is used and brand_id is ignored.
  const field = query.has('brand_ids') ? 'brand_ids' : 'brand_id';
  const ids = query.get(field)?.split(',');
  // Five brands pass, a sixth is refused, and a brand given twice counts twice.
  if (ids && ids.length > MOST_BRANDS) refuseFields([{ field, code: 'too_many' }]);
  // One brand that the caller does not carry refuses the whole request; it is not silently
  // dropped.
  if (ids?.some((id) => !caller.brands.some((brand) => brand.id === id)))
    refuseFields([{ field, code: 'not_allowed' }]);
  return ids;
}

/** A brand narrows a team to those who carry it. */
export const teamWith = (state: State, leader: Person, brands: readonly string[] | undefined): readonly Person[] =>
  teamOf(state, leader).filter((person) => !brands || person.brands.some(({ id }) => brands.includes(id)));

/**
 * Visits still running are included, so a caller who needs finished ones has to filter further.
 */
export const visitsMade = (state: State, people: readonly Person[], span: Span): readonly Visit[] =>
  visitsOf(state, { ...span, employees: people.map(({ id }) => id) }).filter(({ status }) => status !== 'cancelled');

export const openFlags = (state: State): readonly Flag[] =>
  [...flagsOf(state).values()].filter(({ status }) => status !== 'reviewed');

/**
 * A flag can cover several visits, and each of them then counts as flagged until the flag is
 * reviewed.
 */
export const isFlagged = (state: State, { id }: Visit): boolean =>
  openFlags(state).some(({ visit_ids }) => visit_ids.includes(id));
