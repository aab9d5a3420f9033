import { isolate } from '@/core/format/bidi';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import type { Person } from './PersonSchema';

export interface PersonLines {
  readonly id: string;
  readonly name: string;
  readonly meta: string | null;
}

export const personVM = ({ lang }: ViewContext, { id, name, team }: Person): PersonLines => ({
  id,
  name: run(name, lang),
  meta: team ? isolate(team) : null,
});

/** The test of a search: the text is part of the name, in either language. */
export function namedLike(query: string): (person: Person) => boolean {
  const wanted = query.trim().toLowerCase();
  return ({ name }) => `${name.ar} ${name.en}`.toLowerCase().includes(wanted);
}
