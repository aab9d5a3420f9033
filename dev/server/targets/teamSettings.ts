/*
 * Serves and changes the rules on who sets targets and how people are measured. A rule belongs to
 * a level, and a person may have an exception that goes before it. Reading returns the rules
 * together with the value in force for each candidate. Writing passes the role check, then once,
 * then change, which picks the rule set by key. In change the write comes after all the checks, so
 * a refused request leaves the settings as they were.
 */
import type { Json, Route, State } from '../area';
import { once } from '../http/once';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { type Person, below } from '../people';
import { brandsOf } from '../sales/rights';
import {
  ACHIEVEMENT_MODES,
  achievementModeOf,
  isCredited,
  provinceOf,
  type Rules,
  SOURCES,
  TARGET_MODES,
  targetModeOf,
  teamSettingsOf,
} from './settings';

const CAPABILITY = 'team.settings';
const PATH = '/sales/team-settings';

const mayChange = ({ role }: Person) => role === 'country_manager';
/**
 * This list is also the limit for writing: change looks the person up here, so somebody blocked,
 * of another level or not below the caller gives a 404.
 */
const candidatesOf = (state: State, caller: Person) =>
  below(state.people, caller).filter(
    ({ level, blocked }) => !blocked && (level === 'rep' || level === 'team_leader' || level === 'supervisor'),
  );

const peopleIn = <Value>(people: ReadonlyMap<string, Value>) =>
  [...people].map(([employee_id, value]) => ({ employee_id, value }));

function settingsOf(state: State, caller: Person): Json {
  const { editing, targetModes, achievementModes, sources } = teamSettingsOf(state);
  const byBrand = (modes: ReadonlyMap<string, Rules<string>>) => ({
    brands: brandsOf(caller).map(({ id, name }) => {
      // One brand of the caller without rules makes the whole read answer 404, not just that
      // brand's part.
      const { roles, people } = modes.get(id) ?? refuse(404, 'not_found');
      const levels = [...roles].map(([level, value]) => [level, { value, source: 'default' }]);
      return { brand_id: id, name, roles: Object.fromEntries(levels) as Json, people: peopleIn(people) };
    }),
  });
  return {
    target_mode: byBrand(targetModes),
    achievement_mode: byBrand(achievementModes),
    achievement_source: { people: peopleIn(sources) },
    targets_edit: { roles: Object.fromEntries(editing.roles), people: peopleIn(editing.people) },
  };
}

function candidateOf(state: State, person: Person): Json {
  const settings = teamSettingsOf(state);
  // The value is the one in force, whether it comes from the level or an exception. The source
  // tells which: it says person only when the brand's rules hold an entry for that id.
  const modes = (read: (brand: string) => string, rules: ReadonlyMap<string, Rules<string>>) =>
    Object.fromEntries(
      person.brands.map(({ id }) => [
        id,
        { value: read(id), source: rules.get(id)?.people.has(person.id) ? 'person' : 'role' },
      ]),
    );
  return {
    employee_id: person.id,
    name: person.name,
    title: person.job,
    team_name: person.team,
    photo_v: person.photoVersion,
    level: person.level,
    target_modes: modes((brand) => targetModeOf(state, person, brand), settings.targetModes),
    achievement_modes: modes((brand) => achievementModeOf(state, person, brand), settings.achievementModes),
    ...(person.level === 'rep' && {
      achievement_source: {
        value: isCredited(state, person) ? 'alpha_province' : 'own',
        source: settings.sources.has(person.id) ? 'person' : 'default',
      },
    }),
  };
}

/**
 * It never returns. Callers still write return before it where TypeScript must know afterwards
 * that a value is present.
 */
const wrong = (field: string, code: string): never => refuseFields([{ field, code }]);

/**
 * The comparison is strict, so the text "true" doesn't pass for true. A false that is found is
 * kept, because ?? gives way only to null and undefined.
 */
function oneOf<Value>(value: unknown, values: readonly Value[]): Value {
  return values.find((each) => each === value) ?? wrong('value', 'invalid');
}

/** Null takes an exception away; a rank always has a rule. */
function put<Value>(rules: Rules<Value>, level: string, person: Person | null, value: Value | null): void {
  // Without a person the change is for the whole level, and null is refused there since nothing
  // would be left to fall back on.
  if (!person) rules.roles.set(level, value ?? wrong('value', 'required'));
  else if (value === null) rules.people.delete(person.id);
  else rules.people.set(person.id, value);
}

function change(state: State, caller: Person, body: Json): Json {
  const { key, brand_id, scope, level: rank, employee_id, value } = body;
  const settings = teamSettingsOf(state);
  // For any scope other than person this is null, and the change then applies to a level.
  const person =
    scope === 'person'
      ? (candidatesOf(state, caller).find(({ id }) => id === employee_id) ?? refuse(404, 'not_found'))
      : null;
  // A person's own level wins over the one in the body, so the two can't disagree.
  const level = person?.level ?? String(rank);
  const brand = String(brand_id);
  if (key === 'targets_edit') {
    // Without this check an unknown level would be added to the map as a new rule.
    if (!settings.editing.roles.has(level)) wrong('level', 'invalid');
    put(settings.editing, level, person, value === null ? null : oneOf(value, [true, false]));
    return {};
  }
  if (key === 'achievement_source') {
    if (!person) return wrong('scope', 'invalid');
    const source = value === null ? null : oneOf(value, SOURCES);
    // Crediting by province needs a province. Taking the exception away with null doesn't.
    if (source === 'alpha_province' && !provinceOf(person)) wrong('value', 'no_province');
    if (source === null) settings.sources.delete(person.id);
    else settings.sources.set(person.id, source);
    return {};
  }
  if (key !== 'target_mode' && key !== 'achievement_mode') return wrong('key', 'invalid');
  // The brand must be the caller's, and for a personal change the person's as well. A missing
  // brand_id becomes the text "undefined" and is refused here.
  if (!brandsOf(caller).some(({ id }) => id === brand)) wrong('brand_id', 'not_allowed');
  if (person && !person.brands.some(({ id }) => id === brand)) wrong('employee_id', 'not_allowed');
  const [targets, achievement] = [settings.targetModes.get(brand), settings.achievementModes.get(brand)];
  if (!targets || !achievement || !targets.roles.has(level)) return wrong('level', 'invalid');
  if (key === 'target_mode') {
    const mode = value === null ? null : oneOf(value, TARGET_MODES);
    // Representatives keep an individual target. Null gets past this line because it removes an
    // exception; for the level as a whole, put refuses it.
    if (level === 'rep' && mode !== null && mode !== 'individual') wrong('value', 'rep_always_own');
    put(targets, level, person, mode);
  } else {
    // The target mode in force decides: someone whose own exception is none can't be given an
    // achievement mode, even if their level has targets.
    const target = person ? targetModeOf(state, person, brand) : targets.roles.get(level);
    if (target === 'none') wrong('value', 'not_applicable');
    put(achievement, level, person, value === null ? null : oneOf(value, ACHIEVEMENT_MODES));
  }
  return {};
}

/** Who may set targets, and what somebody is measured by. The owner only reads it. */
export const teamSettingsRoutes: readonly Route[] = [
  served(
    CAPABILITY,
    signedIn('GET', PATH, ({ state, caller: { person } }) => ({
      body: {
        editable: mayChange(person),
        team: { candidates: candidatesOf(state, person).map((each) => candidateOf(state, each)) },
        settings: settingsOf(state, person),
      },
    })),
  ),
  served(
    CAPABILITY,
    signedIn('PUT', PATH, ({ state, body, caller: { person } }) => {
      // The role is checked before once is called, so a forbidden request doesn't reach it.
      if (!mayChange(person)) refuse(403, 'forbidden');
      return { body: once(state, person, body['client_uuid'], () => change(state, person, body)) };
    }),
  ),
];
