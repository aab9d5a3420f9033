import { compareNames } from '@/core/format/compareNames';
import { type BilingualName, pick } from '@/core/format/names';
import { normalizeSearch } from '@/core/format/search';

import type { DirectoryPerson } from '../../colleagues';

type Team = BilingualName | null;

export interface TeamGroup {
  readonly key: string;
  readonly team: Team;
  readonly isMine: boolean;
  readonly people: readonly DirectoryPerson[];
}

const namesOf = ({ ar, en }: BilingualName): string[] => [normalizeSearch(ar), normalizeSearch(en)];

/** Spellings that read alike in both languages are one section. */
const teamKey = (team: Team): string | null => team && namesOf(team).join('|');

/** One name in common is enough: the bootstrap may know the team in one language only. */
function sameTeam(a: Team, b: Team): boolean {
  return a !== null && b !== null && namesOf(a).some((name) => name !== '' && namesOf(b).includes(name));
}

const rankOf = ({ isMine, team }: TeamGroup) => (isMine ? 0 : team ? 1 : 2);

/** The own team first, those without one last, and all by name. Done once a list: a keystroke only filters. */
export function groupByTeam(people: readonly DirectoryPerson[], myTeam: Team, lang: string): readonly TeamGroup[] {
  const groups = new Map<string, { team: Team; named: [string, DirectoryPerson][] }>();
  for (const person of people) {
    const key = teamKey(person.team) ?? 'no_team';
    const group = groups.get(key) ?? { team: person.team, named: [] };
    group.named.push([pick(person.name, lang), person]);
    groups.set(key, group);
  }
  const compare = compareNames(lang);
  return [...groups]
    .map(([key, { team, named }]) => ({
      key,
      team,
      isMine: sameTeam(team, myTeam),
      people: named.toSorted(([a], [b]) => compare(a, b)).map(([, person]) => person),
    }))
    .toSorted((a, b) => rankOf(a) - rankOf(b) || compare(pick(a.team, lang), pick(b.team, lang)));
}
