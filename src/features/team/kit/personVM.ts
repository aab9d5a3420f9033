import { isolate } from '@/core/format/bidi';
import { run } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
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
export const namedLike =
  (query: string) =>
  ({ name }: Person): boolean =>
    searchIncludes(`${name.ar} ${name.en}`, query);
