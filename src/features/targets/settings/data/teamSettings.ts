/*
 * Turns an untyped answer into the typed, read-only settings of a team, or into null when it holds
 * no settings object. parseTeamSettings is the way in: candidateOf reads the people, and
 * settingsOf passes the two mode settings to modesOf and the switch to switchOf. Those two build a
 * rule for all the ranks they know, with a default where the answer gives no usable one, so later
 * code need not ask whether a rank is there. Entries for single people get no such default: one
 * that cannot be read is left out. No state is kept between calls.
 */
import { isRecord, type JsonRecord, listOf, numberOf, oneOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { ACHIEVEMENT_MODES, ACHIEVEMENT_SOURCES } from '@/features/sales/targetsV2';

/** A target of one's own, the sum of those under one, or none. */
export const TARGET_MODES = ['individual', 'team_sum', 'none'] as const;
export type TargetMode = (typeof TARGET_MODES)[number];
export type AchievementMode = (typeof ACHIEVEMENT_MODES)[number];
export type AchievementSource = (typeof ACHIEVEMENT_SOURCES)[number];

/** Yes or no for a rank: who may set the targets of the own team. */
export const SWITCH_KEYS = ['targets_edit'] as const;
export type SwitchKey = (typeof SWITCH_KEYS)[number];
/**
 * Compares one by one, because includes on this tuple would accept a SwitchKey and not just any
 * string.
 */
export const isSwitch = (key: string): key is SwitchKey => SWITCH_KEYS.some((each) => each === key);
export const SWITCH_LEVELS = ['supervisor', 'team_leader'] as const;
/**
 * A rep has a rule for modes but none for switches, so switchOf reads nothing for that rank.
 */
export const MODE_LEVELS = [...SWITCH_LEVELS, 'rep'] as const;
export type Level = (typeof MODE_LEVELS)[number];

/** Somebody for whom another value holds than for the rank. */
export interface Exception<Value> {
  readonly employee_id: string;
  readonly value: Value;
}

export interface ModeBrand<Mode> {
  readonly brand_id: string;
  readonly name: BilingualName;
  /**
   * Keyed by rank. The source is the server's own text and is not checked against a list, unlike
   * the source in Effective.
   */
  readonly roles: Readonly<Record<string, { readonly value: Mode; readonly source: string }>>;
  readonly people: readonly Exception<Mode>[];
}

interface ModeSetting<Mode> {
  readonly brands: readonly ModeBrand<Mode>[];
}

interface SwitchSetting {
  readonly roles: Readonly<Record<string, boolean>>;
  readonly people: readonly Exception<boolean>[];
}

/**
 * Holds one switch for each of SWITCH_KEYS, so a key added there makes the compiler ask for it in
 * settingsOf too.
 */
export interface TeamSettings extends Readonly<Record<SwitchKey, SwitchSetting>> {
  /**
   * Null where the answer has no object for this setting, which is not the same as a setting with
   * an empty list of brands.
   */
  readonly target_mode: ModeSetting<TargetMode> | null;
  readonly achievement_mode: ModeSetting<AchievementMode> | null;
  readonly achievement_source: { readonly people: readonly Exception<AchievementSource>[] } | null;
}

/** What holds for somebody, and where it comes from. */
interface Effective<Value> {
  readonly value: Value;
  readonly source: 'default' | 'role' | 'person';
}
type EffectiveModes<Mode> = Readonly<Record<string, Effective<Mode>>> | null;

export interface SettingsCandidate {
  readonly employee_id: string;
  /**
   * Somebody without a name stays in this list, but the picker and the rows of exceptions pass
   * over them.
   */
  readonly name: BilingualName | null;
  readonly title: BilingualName | null;
  readonly team_name: BilingualName | null;
  readonly photo_v: number | null;
  /**
   * Kept as the server's text, so it can be a rank outside MODE_LEVELS.
   */
  readonly level: string | null;
  /** By brand; a missing one does not concern the person. */
  readonly target_modes: EffectiveModes<TargetMode>;
  /**
   * May lack a brand that target_modes has; pickable then goes by the target entry.
   */
  readonly achievement_modes: EffectiveModes<AchievementMode>;
  /** Null where it does not apply to the person. */
  readonly achievement_source: Effective<AchievementSource> | null;
}

export interface SettingsTeam {
  readonly candidates: readonly SettingsCandidate[];
}

/**
 * An unknown word makes the whole result null, while an unknown source only falls back: { value:
 * 'none', source: 'x' } is read as 'none' with source 'default'.
 */
function effectiveOf<Value extends string>(value: unknown, values: readonly Value[]): Effective<Value> | null {
  const { value: word, source } = recordOf(value);
  const known = oneOf(word, values);
  return known && { value: known, source: oneOf(source, ['role', 'person']) ?? 'default' };
}

function effectiveModes<Mode extends string>(field: unknown, modes: readonly Mode[]): EffectiveModes<Mode> {
  // Null means that there was no map at all; a map in which no mode was known gives an empty
  // object instead.
  if (!isRecord(field)) return null;
  const entries = Object.entries(field).flatMap(([brand, value]) => {
    const mode = effectiveOf(value, modes);
    // Drops just this brand. With the target modes, { a: { value: 'team_sum' }, b: { value: 'x' }
    // } keeps a alone, and b then counts as a brand that does not concern the person.
    return mode ? [[brand, mode] as const] : [];
  });
  return Object.fromEntries(entries);
}

function candidateOf(value: unknown): SettingsCandidate | null {
  const row = recordOf(value);
  const id = textOf(row['employee_id']);
  // Exceptions and changes find a person by this id, so a row without one cannot become a
  // candidate.
  if (!id) return null;
  return {
    employee_id: id,
    name: wordsOf(row['name']),
    title: wordsOf(row['title']),
    team_name: wordsOf(row['team_name']),
    photo_v: numberOf(row['photo_v']),
    level: textOf(row['level']),
    target_modes: effectiveModes(row['target_modes'], TARGET_MODES),
    achievement_modes: effectiveModes(row['achievement_modes'], ACHIEVEMENT_MODES),
    achievement_source: effectiveOf(row['achievement_source'], ACHIEVEMENT_SOURCES),
  };
}

const exceptionsOf = <Value>(people: unknown, read: (value: unknown) => Value | null): Exception<Value>[] =>
  listOf(people, (entry) => {
    const { employee_id, value } = recordOf(entry);
    const [id, known] = [textOf(employee_id), read(value)];
    // Tested against null and not for truth, because false from yesOrNo is a real exception. A
    // plain truth test would lose everybody for whom a switch is off.
    return id && known !== null ? { employee_id: id, value: known } : null;
  });

/** Each rank has a rule, also where the server names none. */
function modesOf<Mode extends string>(
  setting: unknown,
  modes: readonly Mode[],
  defaults: Readonly<Record<Level, Mode>>,
): ModeSetting<Mode> | null {
  if (!isRecord(setting)) return null;
  const brandOf = (value: unknown): ModeBrand<Mode> | null => {
    const { brand_id, name, roles, people } = recordOf(value);
    const [id, words] = [textOf(brand_id), wordsOf(name)];
    // A brand needs both an id to be addressed by and a name to be shown with.
    if (!id || !words) return null;
    // Goes through the known ranks and not through what was sent, so no rank is missing and an
    // unknown one disappears.
    const rules = MODE_LEVELS.map((level) => {
      const { value: mode, source } = recordOf(recordOf(roles)[level]);
      // The mode and its source fall back separately: a rep sent as { value: 'x', source: 'role' }
      // gets the default mode but keeps the source 'role'.
      return [level, { value: oneOf(mode, modes) ?? defaults[level], source: textOf(source) ?? 'default' }] as const;
    });
    return {
      brand_id: id,
      name: words,
      roles: Object.fromEntries(rules),
      people: exceptionsOf(people, (mode) => oneOf(mode, modes)),
    };
  };
  return { brands: listOf(setting['brands'], brandOf) };
}

/**
 * Null stands for "no answer", since false is itself one.
 */
const yesOrNo = (value: unknown) => (typeof value === 'boolean' ? value : null);

function switchOf(setting: unknown): SwitchSetting {
  const { roles, people } = recordOf(setting);
  // Only a real true switches a rank on; a missing value, 1 or 'true' gives false. For a person
  // such a value drops the exception instead.
  const rules = SWITCH_LEVELS.map((level) => [level, recordOf(roles)[level] === true] as const);
  return { roles: Object.fromEntries(rules), people: exceptionsOf(people, yesOrNo) };
}

/**
 * modesOf demands a mode for each Level, so a new rank in MODE_LEVELS needs an entry in both
 * tables.
 */
const TARGET_DEFAULTS = { supervisor: 'team_sum', team_leader: 'team_sum', rep: 'individual' } as const;
const ACHIEVEMENT_DEFAULTS = { supervisor: 'team', team_leader: 'team', rep: 'own' } as const;

function settingsOf(settings: JsonRecord): TeamSettings {
  // This setting has no rule by rank and no brands, just people, and so does not go through
  // modesOf.
  const source = settings['achievement_source'];
  return {
    target_mode: modesOf(settings['target_mode'], TARGET_MODES, TARGET_DEFAULTS),
    achievement_mode: modesOf(settings['achievement_mode'], ACHIEVEMENT_MODES, ACHIEVEMENT_DEFAULTS),
    achievement_source: isRecord(source)
      ? { people: exceptionsOf(source['people'], (value) => oneOf(value, ACHIEVEMENT_SOURCES)) }
      : null,
    targets_edit: switchOf(settings['targets_edit']),
  };
}

export interface TeamSettingsBody {
  readonly editable: boolean;
  readonly team: SettingsTeam;
  readonly settings: TeamSettings;
}

export function parseTeamSettings(body: unknown): TeamSettingsBody | null {
  const { editable, team, settings } = recordOf(body);
  // Without settings there is nothing to show, so the whole answer is refused.
  if (!isRecord(settings)) return null;
  return {
    editable: editable === true,
    team: { candidates: listOf(recordOf(team)['candidates'], candidateOf) },
    settings: settingsOf(settings),
  };
}
