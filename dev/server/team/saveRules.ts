/*
 * Takes a change of the team rules from the country manager and stores it whole or not at all.
 * saveRules picks the setters whose names occur in the body and runs their checks, and each check
 * hands back a step that does the writing. The steps run after the last check has passed, so a
 * refused member leaves the other members unwritten too. Most values go into the shared rules
 * object, the two design members into the design pool, and one history entry closes the change.
 */
import { isRealDate } from '../../../src/core/format/days';
import type { Json, State } from '../area';
import { designPoolOf } from '../company/designPool';
import { refuse } from '../http/refuse';
import { BRANDS, type Person, reportsOf } from '../people';
import { dayAt } from '../sampleTime';
import { rerouting } from './rerouting';
import { type Rules, isLead, membersOf, noteChange, rulesOf } from './teamRules';
import { demand, textsOf, trimmed } from './wire';

export function candidatesOf(state: State) {
  const members = membersOf(state);
  // Leads qualify even with nobody under them; other members qualify once somebody reports to
  // them.
  const standins = members.filter((person) => isLead(person) || reportsOf(state.people, person).length > 0);
  return { leads: members.filter(isLead), standins, members };
}

const isAmong = (people: readonly Person[], id: unknown): boolean => people.some((person) => person.id === id);
const rowsOf = (value: unknown): readonly Json[] => (Array.isArray(value) ? (value as Json[]) : []);

/** Checks one member of a body, and gives the step that stores it. */
type Setter = (value: unknown, rules: Rules, state: State) => () => unknown;

const shortLeave: Setter = (value, rules, state) => {
  const rows = rules.short_leave.map((stored) => {
    // The stored rows drive the result: a label unknown to them is ignored, and one that the body
    // leaves out keeps its stored values, which then go through the same check.
    const row = rowsOf(value).find(({ team_label: label }) => label === stored.team_label) ?? { ...stored };
    const mode = (['country_manager', 'direct_manager', 'person'] as const).find((word) => word === row['mode']);
    const person = mode === 'person' ? trimmed(row['person_id']) : null;
    // An unknown mode is undefined here and is refused. With a mode other than person the id is
    // null, which needs no candidate and clears the one stored before.
    demand(mode && (person === null || isAmong(candidatesOf(state).leads, person)), 'short_leave', 'not_eligible');
    return { team_label: stored.team_label, mode, person_id: person };
  });
  return () => rerouting(state, () => void (rules.short_leave = rows));
};

const standin: Setter = (value, rules, state) => {
  if (value === null) return () => (rules.standin = null);
  const [person = '', from = '', to = ''] = ['person_id', 'from', 'to'].map((name) => trimmed((value as Json)[name]));
  demand(isAmong(candidatesOf(state).standins, person), 'standin', 'not_eligible');
  demand(isRealDate(from) && isRealDate(to) && from <= to, 'standin', 'invalid');
  // Just the last day must not be past, so a running period can still be saved: on the 10th, the
  // 1st to the 10th passes and the 1st to the 9th is refused.
  demand(to >= dayAt(state), 'standin', 'past');
  return () => (rules.standin = { person_id: person, from, to });
};

const notices: Setter = (value, rules) => {
  const isOn = (role: string) => (value as Json | null)?.[role] === true;
  const [supervisor, leader, manager] = [isOn('supervisor'), isOn('team_leader'), isOn('country_manager')];
  return () => (rules.notices = { supervisor, team_leader: leader, country_manager: manager });
};

const blockedDays: Setter = (value, rules, state) => {
  const days = textsOf(value).toSorted();
  demand(days.every(isRealDate), 'blocked_days', 'invalid');
  // A past day passes if it is stored already. Without that, sending the whole list back with one
  // new day would fail as soon as an older day had gone by.
  demand(
    days.every((day) => day >= dayAt(state) || rules.blocked_days.includes(day)),
    'blocked_days',
    'past',
  );
  return () => (rules.blocked_days = days);
};

const maxOff: Setter = (value, rules) => {
  // Null is stored as it is, and numeric text is converted: "12" becomes 12, while 0, 2.5, 51 and
  // text that is no number are refused.
  const most = value === null ? null : Number(value);
  demand(most === null || (Number.isInteger(most) && most >= 1 && most <= 50), 'max_off_per_day', 'out_of_range');
  return () => (rules.max_off_per_day = most);
};

const designPeople: Setter = (value, _, state) => {
  const people = rowsOf(value).map((row) => {
    // Unknown brand ids are dropped without an error, but the person is refused if no brand is
    // left.
    const brands = textsOf(row['brand_ids']).filter((id) => BRANDS.some((brand) => brand.id === id));
    demand(isAmong(membersOf(state), row['employee_id']), 'design_people', 'not_in_team');
    demand(brands.length, 'design_people', 'no_brand');
    return { employee_id: trimmed(row['employee_id']), brand_ids: brands };
  });
  return () => (designPoolOf(state).people = people);
};

const designApproval: Setter = (value, _, state) => () => (designPoolOf(state).needs_approval = value === true);

const MEMBERS: readonly (readonly [name: string, area: string, Setter])[] = [
  ['short_leave', 'short_leave', shortLeave],
  ['standin', 'standin', standin],
  ['notices', 'notices', notices],
  ['blocked_days', 'blocked_days', blockedDays],
  ['max_off_per_day', 'max_off', maxOff],
  ['design_people', 'design', designPeople],
  ['design_needs_approval', 'design', designApproval],
];

export function saveRules(state: State, caller: Person, body: Json): void {
  const rules = rulesOf(state);
  if (caller.id !== rules.manager) refuse(403, 'forbidden');
  const given = MEMBERS.filter(([name]) => name in body);
  const [, area] = given[0] ?? refuse(400, 'bad_request');
  // The list of steps is complete before the loop calls the first one. Checking and storing member
  // by member would leave half a change behind when a later check refuses.
  for (const store of given.map(([name, , check]) => check(body[name], rules, state))) store();
  noteChange(state, caller, area);
}
