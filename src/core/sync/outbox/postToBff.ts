import type { bffFetch } from '@/core/net/bff';
import { BffError } from '@/core/net/BffError';

/** The record that the app API answers; an empty one for no body. */
export async function postToBff<Answer extends object>(
  fetch: typeof bffFetch,
  path: string,
  body: object,
): Promise<Partial<Answer>> {
  const answer = await fetch(path, { method: 'POST', body });
  // some gateway's page: the app API may never have seen the change, so it must be sent again
  if (typeof answer.body === 'string') throw new BffError({ code: 'bad_answer', kind: 'http' });
  return answer.body ?? {};
}
