import { isolate } from '@/core/format/bidi';
import { compareNames } from '@/core/format/compareNames';
import { type BilingualName, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import type { FilterPerson, PharmacyFilterOptions } from '../../reading/filterOptions';
import { knownId, NO_TIER, type People, tierSelect } from '../../reading/tiers';
import type { Pick, PharmacyListFilters } from '../data/filters';
import type { PharmacyRow } from '../data/pharmacyRecords';

export interface FilterOption {
  readonly value: string;
  readonly label: string;
}
export type PersonRow = globalThis.Pick<PharmacyRow, 'employee_id' | 'rep_name' | 'team_leader_id' | 'supervisor_id'>;

export interface OptionInput {
  readonly manager: boolean;
  readonly level: string | null;
  /** The server's own choices; without them the rows tell what there is. */
  readonly server: PharmacyFilterOptions | null;
  /** The rows are one page of many, so their areas are not all. */
  readonly serverMode: boolean;
  readonly rows: readonly (PersonRow & Partial<globalThis.Pick<PharmacyRow, 'region' | 'city'>>)[];
  readonly people: People;
  readonly team: string | null;
}

type Tier = globalThis.Pick<FilterPerson, 'supervisor_id' | 'team_leader_id'>;

/** The choices of a filter, each once, and none without a name. */
function opts(entries: readonly (readonly [string | null, string])[]): FilterOption[] {
  const labels = new Map(entries.flatMap(([value, label]) => (value && label ? [[value, label] as const] : [])));
  return Array.from(labels, ([value, label]) => ({ value, label }));
}

const isListed = (people: readonly FilterPerson[], id: string | null) => people.some((each) => each.id === id);

export function teamOptions(ctx: ViewContext, input: OptionInput): FilterOption[] {
  const { manager, level, server, rows, people } = input;
  if (!manager) return [];
  const named = (key: 'common.teams_of' | 'team_targets.team_of') => (each: FilterPerson) => {
    const name = run(each.name, ctx.lang);
    return [each.id, name && ctx.t(key, { name })] as const;
  };
  if (level === 'country_manager' && server?.supervisors.length) {
    const { supervisors, reps, has_no_supervisor } = server;
    const others = has_no_supervisor ?? reps.some((rep) => !isListed(supervisors, rep.supervisor_id));
    return opts([
      ...supervisors.map(named('common.teams_of')),
      [others ? NO_TIER : null, ctx.t('team_targets.no_supervisor')],
    ]);
  }
  if (level === 'supervisor' && server?.team_leaders.length) {
    return opts([
      ...server.team_leaders.map(named('team_targets.team_of')),
      [server.has_no_team_leader ? NO_TIER : null, ctx.t('team_targets.no_team_leader')],
    ]);
  }
  const tiered: readonly Tier[] = level === 'supervisor' && server?.reps.length ? server.reps : rows;
  return opts(tierSelect(ctx, level, tiered, people, null).chips.map(({ key, label }) => [key, label]));
}

export function inTeam(ctx: ViewContext, { level, server, people, team }: OptionInput, row: Tier): boolean {
  if (!team || (level !== 'supervisor' && level !== 'country_manager')) return true;
  const [leader, listed] =
    level === 'supervisor' ? [row.team_leader_id, server?.team_leaders] : [row.supervisor_id, server?.supervisors];
  const known = listed?.length ? isListed(listed, leader) : knownId(ctx, people, leader) !== null;
  return (known ? leader : NO_TIER) === team;
}

export function repOptions(ctx: ViewContext, input: OptionInput): FilterOption[] {
  const { manager, server, rows } = input;
  if (!manager) return [];
  const people = server?.reps.length
    ? server.reps
    : rows.map(({ employee_id, rep_name, team_leader_id, supervisor_id }) => ({
        id: employee_id,
        name: rep_name,
        team_leader_id,
        supervisor_id,
      }));
  return opts(people.filter((each) => inTeam(ctx, input, each)).map(({ id, name }) => [id, pick(name, ctx.lang)]));
}

export function areaOptions(ctx: ViewContext, { server, serverMode, rows }: OptionInput): FilterOption[] {
  if (server?.areas.length) return opts(server.areas.map(({ key, name }) => [key, pick(name, ctx.lang)]));
  if (serverMode) return [];
  const areas = new Set(rows.flatMap(({ region, city }) => region ?? city ?? []));
  return opts([...areas].toSorted(compareNames(ctx.lang)).map((area) => [area, isolate(area)]));
}

export const brandOptions = (
  ctx: ViewContext,
  brands: readonly { readonly id: string; readonly name: BilingualName | null }[],
): FilterOption[] => opts(brands.map(({ id, name }) => [id, pick(name, ctx.lang)]));

/** The rows that the phone can tell to belong to a choice. A row does not name its brands, so those are the server's. */
export function localNarrow<Row extends PharmacyRow>(
  ctx: ViewContext,
  rows: readonly Row[],
  { rep, area }: PharmacyListFilters,
  input: OptionInput,
): readonly Row[] {
  const asked = input.server?.areas.find(({ key }) => key === area)?.name;
  const places = new Set([area, asked?.ar, asked?.en]);
  return rows.filter(
    (row) =>
      (!rep || row.employee_id === rep) &&
      (!area || places.has(row.region ?? row.city ?? undefined)) &&
      inTeam(ctx, input, row),
  );
}

export type Choices = Readonly<Record<Pick, readonly FilterOption[]>>;
