import { NoAnswerError } from '@/core/net/NoAnswerError';
import { RefusedError } from '@/core/net/RefusedError';

import { dataOf, type Parser } from './dataOf';
import { UnreadableError } from './failureOf';
import type { PathSource } from './pathSource';

/** What the server has at a path now, for the `list` or `read` of a write. Rejects when it cannot tell. */
export async function readNow<Data>(
  { load }: Pick<PathSource, 'load'>,
  path: string,
  parse: Parser<Data>,
): Promise<Data> {
  const outcome = await load(path, { cache: false, force: true });
  if (outcome.kind === 'forbidden') throw new RefusedError(outcome.kind, 403);
  if (outcome.kind === 'not_found' || outcome.kind === 'not_served') throw new RefusedError(outcome.kind, 404);
  if (outcome.kind !== 'fresh') throw new NoAnswerError(outcome.kind);
  const data = dataOf(parse, outcome.body);
  if (data === null) throw new UnreadableError(path);
  return data;
}
