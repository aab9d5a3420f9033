import type { authedFetch } from '@/core/net/direct';

import { recordOf, textOf } from '../record';
import type { SyncHandler } from './syncHandler';

/**
 * Calls a function of the hosted backend. The server cannot tell a second attempt from a second call: whoever queues one
 * puts an id of its own into `args`.
 */
export const createRpcHandler =
  (fetch: typeof authedFetch): SyncHandler =>
  async (payload) => {
    const { rpcName, args = {} } = recordOf(payload);
    const name = textOf(rpcName);
    if (!name) return { ok: false, error: 'rpc_payload_missing_rpcName', permanent: true };
    await fetch(`/rest/v1/rpc/${encodeURIComponent(name)}`, { method: 'POST', body: JSON.stringify(args) });
    return { ok: true };
  };
