import type { BilingualName } from './names';
import { normalizeSearch } from './search';

export interface Searchable {
  readonly name: BilingualName;
  readonly jobTitle?: BilingualName | null;
  readonly team?: BilingualName | null;
}

const keys = new WeakMap<Searchable, string>();
let last = { query: '', words: [] as readonly string[] };

function keyOf(person: Searchable): string {
  let key = keys.get(person);
  if (key === undefined) {
    const { name, jobTitle, team } = person;
    key = normalizeSearch([name, jobTitle, team].map((words) => (words ? `${words.ar} ${words.en}` : '')).join(' '));
    keys.set(person, key);
  }
  return key;
}

/** Every word of the query is in the name, the job title or the team, in either language. Fast for the same record. */
export function matches(person: Searchable, query: string): boolean {
  if (query !== last.query) last = { query, words: normalizeSearch(query).split(' ').filter(Boolean) };
  return last.words.every((word) => keyOf(person).includes(word));
}
