import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf } from '@/core/feature/parse';

import type { confCreateBody } from './conference';
import type { ConfFile } from './data/confFiles';
import type { incCreateBody } from './model/incentive';
import type { fmsCreateBody } from './model/samples';
import { refreshRq, rqGet, rqPath } from './reads';

const after = (): void => void refreshRq();

/** The answer has the id alone. */
const filing = (kind: string, body: { readonly brand_id: string }, says: object): OnlineWrite => ({
  method: 'POST',
  path: rqPath(kind),
  body,
  repeat: {
    key: 'client_ref',
    about: body.brand_id,
    says,
    read: (answer) => rqGet(rqPath(kind, String(recordOf(answer)['id']))),
  },
  after,
});

/** What is asked of the owner, and what becomes of it. `path`: of the request. */
export const rqWrites = {
  samples(body: ReturnType<typeof fmsCreateBody>): OnlineWrite {
    const lines = body.lines.map(({ item_no, qty }) => ({ item_no, asked: qty }));
    return filing('fms', body, { ...body, lines });
  },
  incentive({ brand_id: brand, ...says }: ReturnType<typeof incCreateBody>): OnlineWrite {
    return filing('inc', { brand_id: brand, ...says }, says);
  },
  /** `files`: as they were chosen. */
  conference(body: ReturnType<typeof confCreateBody>, files: readonly Pick<ConfFile, 'mime' | 'size'>[]): OnlineWrite {
    const { file_ids: _, ...says } = body;
    return filing('conf', body, { ...says, files: files.map(({ mime, size }) => ({ mime, size })) });
  },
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
