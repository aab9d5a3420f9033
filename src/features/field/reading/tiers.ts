import { recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { compareNames } from '@/core/format/compareNames';
import { type BilingualName, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TabChip } from '@/ui/form/FlatChipRow';

/** The tier of those without a team leader, or without a supervisor. */
export const NO_TIER = 'none';

/** The people whom an answer names, by id. */
export type People = ReadonlyMap<string, { readonly level: string | null; readonly name: BilingualName | null }>;

export interface Tiered {
  readonly team_leader_id: string | null;
  readonly supervisor_id: string | null;
}

export const parsePeople = (value: unknown): People =>
  new Map(
    Object.entries(recordOf(value)).map(([id, person]) => {
      const { level, name } = recordOf(person);
      return [id, { level: textOf(level), name: wordsOf(name) }];
    }),
  );

const personName = (ctx: ViewContext, people: People, id: string | null): string =>
  pick(people.get(id ?? '')?.name, ctx.lang);

export const knownId = (ctx: ViewContext, people: People, id: string | null): string | null =>
  personName(ctx, people, id) ? id : null;

export function teamOfLine(ctx: ViewContext, people: People, leaderId: string | null): string | null {
  const name = run(people.get(leaderId ?? '')?.name, ctx.lang);
  return name ? ctx.t('team_targets.team_of', { name }) : null;
}

export const leaderCount = (ctx: ViewContext, rows: readonly Tiered[], people: People): number =>
  new Set(rows.flatMap((row) => knownId(ctx, people, row.team_leader_id) ?? [])).size;

/** A supervisor's rows by team leader, a country manager's by supervisor: by name, and those without one last. */
export function tiersOf<Row extends Tiered>(
  ctx: ViewContext,
  level: string | null,
  rows: readonly Row[],
  people: People,
) {
  const isTop = level === 'country_manager';
  const tiers = new Map<string, Row[]>();
  for (const row of rows) {
    const key = knownId(ctx, people, isTop ? row.supervisor_id : row.team_leader_id) ?? NO_TIER;
    const own = tiers.get(key) ?? [];
    own.push(row);
    tiers.set(key, own);
  }
  const nobody = ctx.t(isTop ? 'field.no_supervisor' : 'field.no_team_leader');
  const byName = compareNames(ctx.lang);
  return Array.from(tiers, ([key, own]) => ({ key, name: personName(ctx, people, key) || nobody, rows: own })).toSorted(
    (a, b) => Number(a.key === NO_TIER) - Number(b.key === NO_TIER) || byName(a.name, b.name),
  );
}

/** There are no chips at another level or with one tier alone, and a choice without a chip counts as none. */
export function tierSelect<Row extends Tiered>(
  ctx: ViewContext,
  level: string | null,
  rows: readonly Row[],
  people: People,
  wanted: string | null,
): { chips: readonly TabChip[]; rows: readonly Row[]; selected: string | null } {
  const tiers = level === 'supervisor' || level === 'country_manager' ? tiersOf(ctx, level, rows, people) : [];
  if (tiers.length < 2) return { chips: [], rows, selected: null };
  const chosen = tiers.find(({ key }) => key === wanted);
  const chips = [
    { key: '', label: ctx.t('common.all'), selected: !chosen },
    ...tiers.map(({ key, name }) => ({ key, label: name, selected: key === wanted })),
  ];
  return { chips, rows: chosen?.rows ?? rows, selected: chosen?.key ?? null };
}
