import { UnreadableError } from '@/core/feature/failureOf';
import { isMadeSince, type OnlineWrite } from '@/core/feature/onlineWrite';
import { realReadPorts } from '@/core/feature/readPorts';

import { REQUESTS_READ } from '../desk/apiPaths';
import type { StudioSource } from '../desk/designSource';
import { parseRequests } from '../desk/requestSchemas';
import { actingFor } from './actingSource';
import { POST_REQUESTS_PATH } from './filingSchemas';
import type { postBody } from './postForm';

type Filing = ReturnType<typeof postBody>;

/** It has no key, and the studio's own list does not tell when a request was made: the requester's does. */
async function findFiled({ on_behalf_of: card, brand_id: brandId, due_date: day }: Filing, since: number) {
  const page = parseRequests(await realReadPorts.request('GET', REQUESTS_READ, undefined, actingFor(card ?? '')));
  if (!page) throw new UnreadableError(REQUESTS_READ);
  const request = page.items.find(
    ({ brand, requested_by_date: date, created_at: at }) =>
      brand?.id === brandId && date === day && isMadeSince(at, since),
  );
  return request ? { request } : null;
}

export const filingWrite = (source: StudioSource, body: Filing): OnlineWrite<Filing> => ({
  method: 'POST',
  path: POST_REQUESTS_PATH,
  body,
  repeat: { look: findFiled },
  about: body.on_behalf_of ?? '',
  via: source.write,
});
