import { type OnlineWrite, says } from '@/core/feature/onlineWrite';
import { listOf, recordOf } from '@/core/feature/parse';
import { thenRead } from '@/core/feature/thenRead';

import type { confCreateBody } from './conference';
import type { incCreateBody } from './model/incentive';
import type { fmsCreateBody } from './model/samples';
import { refreshRq, rqGet, rqPath } from './reads';

const after = (): void => void refreshRq();

/** `filed`: the request as the server has it. */
const filing =
  <Body extends object>(kind: string, isAsSent: (filed: unknown, body: Body) => boolean) =>
  (body: Body): OnlineWrite<Body> => ({
    method: 'POST',
    path: rqPath(kind),
    body,
    repeat: { key: 'client_ref', isAsSent },
    via: thenRead((id) => rqGet(rqPath(kind, id))),
    after,
  });

/** A member of each record in a list of the request. */
const column = (filed: unknown, list: string, member: string): string =>
  listOf(recordOf(filed)[list], recordOf)
    .map((record) => record[member])
    .join();

/** What is asked of the owner, and what becomes of it. `path`: of the request. */
export const rqWrites = {
  samples: filing(
    'fms',
    (filed, { lines, ...rest }: ReturnType<typeof fmsCreateBody>) =>
      says(filed, rest) &&
      column(filed, 'lines', 'item_no') === column({ lines }, 'lines', 'item_no') &&
      column(filed, 'lines', 'asked') === column({ lines }, 'lines', 'qty'),
  ),
  incentive: filing<ReturnType<typeof incCreateBody>>('inc', says),
  conference: filing(
    'conf',
    (filed, { file_ids: files, ...rest }: ReturnType<typeof confCreateBody>) =>
      says(filed, rest) && column(filed, 'files', 'file_id') === files.join(),
  ),
  decide: (path: string, body: object): OnlineWrite => ({
    method: 'POST',
    path: `${path}/decide`,
    body,
    repeat: 'harmless',
    after,
  }),
  withdraw: (path: string): OnlineWrite => ({
    method: 'POST',
    path: `${path}/withdraw`,
    body: {},
    repeat: 'harmless',
    after,
  }),
};
