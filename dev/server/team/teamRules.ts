/*
 * Holds what the country manager has decided and answers questions from it: who stands in today,
 * who belongs to her, who approves a short leave. `rulesOf` gives the one rules object of a state,
 * and the other functions read from it. It is changed in place, so a saved rule counts from the
 * next read, and `noteChange` adds to its history.
 */
import { addDays } from '../../../src/core/format/days';
import { type State, perState } from '../area';
import { type Span, firstDayOf, within } from '../company/calendar';
import { CARDEVA, DERMALIN, type Person, TEAMS, below, idOf, personOf } from '../people';
import { dayAt } from '../sampleTime';

export interface ShortLeave {
  readonly team_label: string;
  readonly mode: 'country_manager' | 'direct_manager' | 'person';
  readonly person_id: string | null;
}

export interface BrandDay extends Span {
  readonly id: string;
  readonly brand_id: string;
  readonly reason: string;
  readonly applies: 'team' | 'only' | 'except';
  readonly people: readonly string[];
  readonly set_by: string;
}

/** What the country manager has decided for her teams. Her design pool is the company's `designPoolOf`. */
export interface Rules {
  readonly manager: string;
  short_leave: readonly ShortLeave[];
  standin: (Span & { readonly person_id: string }) | null;
  notices: Readonly<Record<'supervisor' | 'team_leader' | 'country_manager', boolean>>;
  blocked_days: readonly string[];
  max_off_per_day: number | null;
  readonly brandDays: Map<string, BrandDay>;
  /** The newest first. */
  readonly history: { readonly id: number; readonly area: string; readonly at: string; readonly actor: string }[];
}

/**
 * The sample days are counted from `firstDayOf`, so they keep their distance to it: `days(20, 21)`
 * runs from the 20th to the 21st day after it.
 */
export const rulesOf = perState((state): Rules => {
  const manager = idOf(1001);
  const days = (from: number, to: number) => ({
    from: addDays(firstDayOf(state), from),
    to: addDays(firstDayOf(state), to),
  });
  const forAll = { applies: 'team', people: [], set_by: manager } as const;
  const brandDays: BrandDay[] = [
    { ...forAll, ...days(0, 0), id: 'bd-a', brand_id: DERMALIN.id, reason: 'تدريب على المنتج الجديد' },
    { ...forAll, ...days(20, 21), id: 'bd-b', brand_id: CARDEVA.id, reason: 'مؤتمر القلب السنوي' },
  ];
  // Each team starts with a `direct_manager` row without a person, for which `shortLeaveApprover`
  // returns null.
  return {
    manager,
    short_leave: TEAMS.map(({ ar }) => ({ team_label: ar, mode: 'direct_manager', person_id: null })),
    standin: { ...days(-1, 7), person_id: idOf(1002) },
    notices: { supervisor: true, team_leader: true, country_manager: false },
    blocked_days: [],
    max_off_per_day: null,
    brandDays: new Map(brandDays.map((day) => [day.id, day])),
    history: [],
  };
});

export const countryManagerOf = (state: State): Person => personOf(state, rulesOf(state).manager);
/**
 * Blocked people are taken out of the result, after `below` was given everyone, so this filter
 * does not itself cut off the people under a blocked lead.
 */
export const membersOf = (state: State): readonly Person[] =>
  below(state.people, countryManagerOf(state)).filter(({ blocked }) => !blocked);
export const isLead = ({ level }: Person): boolean => level === 'supervisor' || level === 'team_leader';

export function standsIn(state: State, person: Person): boolean {
  const { standin } = rulesOf(state);
  return standin?.person_id === person.id && within(dayAt(state), standin);
}

/** Who decides a leave of up to two working days in place of the direct manager; null where the rules name nobody. */
export function shortLeaveApprover(state: State, requester: string, workingDays: unknown): string | null {
  // Exactly two days still count as short; 3, or a value that is not a number, gives null.
  if (typeof workingDays !== 'number' || workingDays > 2) return null;
  const { manager, short_leave: rows } = rulesOf(state);
  // Rows are matched by the Arabic label of the team. A requester who is unknown or has no team
  // matches no row and ends with null.
  const rule = rows.find(({ team_label: label }) => label === state.people.get(requester)?.team?.ar);
  const approver = rule?.mode === 'country_manager' ? manager : (rule?.person_id ?? null);
  // Nobody is named as approver of their own leave: if the country manager asks and her team's row
  // says `country_manager`, the answer is null.
  return approver === requester ? null : approver;
}

export function noteChange(state: State, actor: Person, area: string): void {
  const { history } = rulesOf(state);
  // The id is taken from the length before the entry goes in: 1 for the first, 3 when two are
  // there. Removing entries would make ids repeat.
  history.unshift({ id: history.length + 1, area, actor: actor.id, at: new Date(state.now()).toISOString() });
}
