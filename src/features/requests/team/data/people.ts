/*
 * Reads the people a manager may file a request about, and turns the untyped answer into
 * `TeamPerson` values.
 */
import { isRecord, listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';

import type { TeamPerson } from './teamRequest';

function personOf(entry: unknown): TeamPerson | null {
  const { id, name, job_title: job, team_label: team, direct } = recordOf(entry);
  const key = textOf(id);
  // An entry without an id or a name object gives no person.
  if (!key || !isRecord(name)) return null;
  return {
    id: key,
    name: wordsOf(name) ?? { ar: '', en: '' },
    jobTitle: wordsOf(job),
    teamLabel: textOf(team),
    direct: direct === true,
  };
}

/** The manager's own reports first. */
function parsePeople(body: unknown): readonly TeamPerson[] {
  const people = listOf(recordOf(body)['items'], personOf);
  // Two filters instead of a sort: within each group the server's order stays.
  return [...people.filter(({ direct }) => direct), ...people.filter(({ direct }) => !direct)];
}

export const fetchPeople = async (): Promise<readonly TeamPerson[]> =>
  parsePeople(await realReadPorts.request('GET', '/team-requests/people'));
