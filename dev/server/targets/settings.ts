import { type State, perState } from '../area';
import type { Province } from '../company/places';
import { BASRA, BRANDS, type Level, type Person, idOf } from '../people';

/** A leader's own target, the sum of the team, or no figure. */
export const TARGET_MODES = ['individual', 'team_sum', 'none'] as const;
export type TargetMode = (typeof TARGET_MODES)[number];
/** Whose sales count against the target. */
export const ACHIEVEMENT_MODES = ['own', 'team'] as const;
export type AchievementMode = (typeof ACHIEVEMENT_MODES)[number];
/** What counts as sold: the own orders, or what the ERP sold in the province. */
export const SOURCES = ['own', 'alpha_province'] as const;
export type Source = (typeof SOURCES)[number];

/** What holds for a rank, and for those who are an exception. */
export interface Rules<Value> {
  readonly roles: Map<string, Value>;
  readonly people: Map<string, Value>;
}

const rules = <Value>(roles: Partial<Record<Level, Value>>, people: readonly (readonly [string, Value])[] = []) => ({
  roles: new Map(Object.entries(roles)),
  people: new Map(people),
});
const byBrand = <Value>(make: () => Rules<Value>) => new Map(BRANDS.map(({ id }) => [id, make()]));

/** What the country manager has decided about her team. */
export const teamSettingsOf = perState(() => ({
  /** Who may set the targets of the own team. */
  editing: rules<boolean>({ supervisor: false, team_leader: false }, [[idOf(1005), true]]),
  targetModes: byBrand(() => rules<TargetMode>({ supervisor: 'team_sum', team_leader: 'team_sum', rep: 'individual' })),
  achievementModes: byBrand(() => rules<AchievementMode>({ supervisor: 'team', team_leader: 'team', rep: 'own' })),
  sources: new Map<string, Source>([[idOf(1009), 'alpha_province']]),
}));

const valueFor = <Value>(of: Rules<Value> | undefined, { id, level }: Person) =>
  of?.people.get(id) ?? of?.roles.get(level ?? '');

export const maySetTargets = (state: State, person: Person): boolean =>
  valueFor(teamSettingsOf(state).editing, person) ?? false;
export const targetModeOf = (state: State, person: Person, brand: string): TargetMode =>
  valueFor(teamSettingsOf(state).targetModes.get(brand), person) ?? 'team_sum';
export const achievementModeOf = (state: State, person: Person, brand: string): AchievementMode =>
  valueFor(teamSettingsOf(state).achievementModes.get(brand), person) ?? 'own';

const [DUAA, NOOR] = [1009, 1011];

/** Where the ERP's sales can count as a representative's. Noor makes no visits, so she has no province. */
export function provinceOf({ no, team, level }: Person): Province | null {
  if (no === NOOR || level !== 'rep') return null;
  if (no === DUAA) return 'DQ';
  return team === BASRA ? 'BS' : 'BG';
}

/** Credited with what the ERP sells in the province, each product up to its target. */
export const isCredited = (state: State, { id }: Person): boolean =>
  teamSettingsOf(state).sources.get(id) === 'alpha_province';
