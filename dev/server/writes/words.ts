import { listOf, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';

/** One member of each record in a list of an answer. */
export async function words(path: string, name: string, member: string): Promise<unknown[]> {
  const answer = recordOf(await realReadPorts.request('GET', path));
  return listOf(answer[name], recordOf).map((record) => record[member]);
}
