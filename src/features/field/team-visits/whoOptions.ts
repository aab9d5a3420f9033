import { isKeyOf } from '@/core/feature/lookUp';
import { isolate } from '@/core/format/bidi';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import type { FilterPerson, PharmacyFilterOptions } from '../reading/filterOptions';
import type { People } from '../reading/tiers';
import { type WhoPick, whoValue } from './companyFilters';

export interface WhoOption extends WhoPick {
  readonly value: string;
  /** On the pill. */
  readonly label: string;
  readonly name: string;
  readonly sub: string | null;
}

type Candidate = Pick<FilterPerson, 'id' | 'name'> & Partial<FilterPerson>;

interface Sources {
  readonly tiers: boolean;
  readonly server: PharmacyFilterOptions | null;
  /** These two are the screen's own data, for when the server's options are missing. */
  readonly people: People;
  readonly reps: readonly Candidate[];
}

const TEAM_OF = { supervisor: 'common.teams_of', team_leader: 'team_targets.team_of' } as const;

function optionOf(
  ctx: ViewContext,
  kind: WhoPick['kind'],
  { id, name: names, people_count, team_label }: Candidate,
): WhoOption | null {
  const name = pick(names, ctx.lang);
  if (!name) return null;
  const label = kind === 'rep' ? isolate(name) : ctx.t(TEAM_OF[kind], { name: isolate(name) });
  const sub = joined(
    ctx.t(`field.who_${kind}`),
    pick(team_label, ctx.lang),
    counted(ctx, 'field.people_count', people_count || null),
  );
  return { kind, id, value: whoValue({ kind, id }), label, name, sub };
}

/** Supervisors, team leaders, then representatives. */
export function whoOptions(ctx: ViewContext, { tiers, server, people, reps }: Sources): WhoOption[] {
  const atLevel = (wanted: string) =>
    [...people].flatMap(([id, { level, name }]) => (level === wanted ? { id, name } : []));
  const listed = (kind: WhoPick['kind'], given: readonly Candidate[] | undefined, own: readonly Candidate[]) =>
    (given?.length ? given : own).flatMap((person) => optionOf(ctx, kind, person) ?? []);
  const options = [
    ...(tiers ? listed('supervisor', server?.supervisors, atLevel('supervisor')) : []),
    ...(tiers ? listed('team_leader', server?.team_leaders, atLevel('team_leader')) : []),
    ...listed('rep', server?.reps, [
      ...reps.filter(({ id }) => !isKeyOf(TEAM_OF, people.get(id)?.level)),
      ...atLevel('rep'),
    ]),
  ];
  const seen = new Set<string>();
  return options.filter(({ value }) => !seen.has(value) && seen.add(value));
}
