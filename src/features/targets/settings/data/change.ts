import {
  type AchievementMode,
  type AchievementSource,
  type Exception,
  type ModeBrand,
  type SettingsTeam,
  type SwitchKey,
  TARGET_MODES,
  type TargetMode,
  type TeamSettings,
} from './teamSettings';

type Who =
  | { readonly scope: 'role'; readonly level: string }
  | { readonly scope: 'person'; readonly employee_id: string };
type What =
  | { readonly key: 'target_mode'; readonly brand_id: string; readonly value: TargetMode | null }
  | { readonly key: 'achievement_mode'; readonly brand_id: string; readonly value: AchievementMode | null }
  | { readonly key: 'achievement_source'; readonly value: AchievementSource | null }
  | { readonly key: SwitchKey; readonly value: boolean | null };

/** One change. The value null takes somebody's exception away, so that the rule of the rank holds again. */
export type SettingChange = What & Who;
export type SettingKey = SettingChange['key'];

export const isModeKey = (key: SettingKey) => key === 'target_mode' || key === 'achievement_mode';

function withPerson<Value>(
  people: readonly Exception<Value>[],
  id: string,
  value: Value | null,
): readonly Exception<Value>[] {
  if (value === null) return people.filter(({ employee_id }) => employee_id !== id);
  const own = { employee_id: id, value };
  return people.some(({ employee_id }) => employee_id === id)
    ? people.map((each) => (each.employee_id === id ? own : each))
    : [...people, own];
}

function applyModes<Mode>(
  setting: { readonly brands: readonly ModeBrand<Mode>[] } | null,
  change: Who & { readonly brand_id: string; readonly value: Mode | null },
) {
  const changed = (brand: ModeBrand<Mode>): ModeBrand<Mode> => {
    if (brand.brand_id !== change.brand_id) return brand;
    if (change.scope === 'person')
      return { ...brand, people: withPerson(brand.people, change.employee_id, change.value) };
    if (change.value === null) return brand;
    return { ...brand, roles: { ...brand.roles, [change.level]: { value: change.value, source: 'cm' } } };
  };
  return setting && { brands: setting.brands.map(changed) };
}

/** The settings as they will be once the server has taken the change. */
export function applyChange(settings: TeamSettings, change: SettingChange): TeamSettings {
  switch (change.key) {
    case 'target_mode':
      return { ...settings, target_mode: applyModes(settings.target_mode, change) };
    case 'achievement_mode':
      return { ...settings, achievement_mode: applyModes(settings.achievement_mode, change) };
    case 'achievement_source': {
      const { achievement_source: sources } = settings;
      if (!sources || change.scope === 'role') return settings;
      const people = withPerson(sources.people, change.employee_id, change.value);
      return { ...settings, achievement_source: { people } };
    }
    default: {
      const { roles, people } = settings[change.key];
      const next =
        change.scope === 'person'
          ? { roles, people: withPerson(people, change.employee_id, change.value) }
          : { roles: { ...roles, [change.level]: change.value === true }, people };
      return { ...settings, [change.key]: next };
    }
  }
}

/** The one asked for, else the first. */
export const brandOf = <Mode>(
  setting: { readonly brands: readonly ModeBrand<Mode>[] } | null,
  brandId: string | null,
): ModeBrand<Mode> | null => setting?.brands.find(({ brand_id }) => brand_id === brandId) ?? setting?.brands[0] ?? null;

export const exceptionOf = <Value>(people: readonly Exception<Value>[] | undefined, id: string): Value | null =>
  people?.find(({ employee_id }) => employee_id === id)?.value ?? null;

/** How somebody's target of a brand is set; null when nothing says so. */
export function targetFor(
  { candidates }: SettingsTeam,
  settings: TeamSettings,
  brandId: string,
  employeeId: string,
): TargetMode | null {
  const person = candidates.find(({ employee_id }) => employee_id === employeeId);
  if (person?.level === 'rep') return 'individual';
  const brand = settings.target_mode?.brands.find(({ brand_id }) => brand_id === brandId);
  return (
    exceptionOf(brand?.people, employeeId) ??
    (person?.level ? brand?.roles[person.level]?.value : null) ??
    person?.target_modes?.[brandId]?.value ??
    null
  );
}

/** Whether there is a target to measure by. */
export const hasTarget = (mode: TargetMode | null | undefined): boolean => Boolean(mode) && mode !== 'none';

/** What may be chosen for somebody of a rank. Nobody works under a representative, so there is no sum. */
export function roleModes(level: string, v2: boolean): readonly TargetMode[] {
  if (level !== 'rep') return TARGET_MODES;
  return v2 ? ['individual'] : ['individual', 'none'];
}
