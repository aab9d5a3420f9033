import { refreshReads } from '@/core/feature/cachedQuery';
import { type Failure, failureOf } from '@/core/feature/failureOf';
import { numberOf, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import type { Point } from '@/core/format/metresBetween';
import type { TextKey } from '@/core/lang/i18n';
import { pathOf } from '@/core/net/paths';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { dropCached } from '@/core/storage/readCache';

import { COLLECT_QUERY_ROOT } from './cachedRead';

export type Written =
  | { readonly ok: true; readonly answer: unknown }
  | { readonly ok: false; readonly failure: Failure };

export const postCollect = (path: string, body: object): Promise<unknown> => realReadPorts.request('POST', path, body);

/** Nothing is queued: money is only taken while the server can say that it was. Never throws. */
async function write(path: string, body: object): Promise<Written> {
  const owner = getOfflineOwner();
  try {
    const answer = await postCollect(path, body);
    dropCached(owner, `${COLLECT_QUERY_ROOT}:`);
    queryClient.removeQueries({ queryKey: [COLLECT_QUERY_ROOT], type: 'inactive' });
    void refreshReads(COLLECT_QUERY_ROOT);
    return { ok: true, answer };
  } catch (error) {
    const failure = failureOf(error);
    // it may have been saved, or somebody else was quicker: what is on show is in doubt either way
    if (failure.unanswered || failure.kind === 'conflict') void refreshReads(COLLECT_QUERY_ROOT);
    return { ok: false, failure };
  }
}

interface Placed {
  readonly note: string | null;
  readonly lat: number | null;
  readonly lng: number | null;
}
/** The server answers a reference that it knows with its first answer, whatever the rest of the body says. */
interface Once {
  readonly client_ref: string;
}
export interface Collection extends Placed {
  readonly cust_acc: string;
  readonly items: readonly { readonly key: string; readonly amount: number }[];
  readonly discount: number;
  readonly received: number;
}
export type RequestKind = 'returns' | 'reports' | 'discounts';

const ofAccount = (acc: string, ...tail: string[]) => pathOf('/collect/accounts', acc, ...tail);

export const collectWrites = {
  receipt: (body: Once & Collection) => write('/collect/receipts', body),
  visit: (body: Once & Placed & { cust_acc: string; outcome: string }) => write('/collect/visits', body),
  claim: (body: { key: string; amount: number; method: 'cash'; note: string | null }) => write('/collect/claims', body),
  reminder: (body: {
    cust_acc: string | null;
    inv_key: string | null;
    at: string;
    repeat_days: number | null;
    note: string | null;
  }) => write('/collect/reminders', body),
  rating: (acc: string, level: string | null, reason: string | null) =>
    write(ofAccount(acc, 'rating'), { level, reason }),
  proposeBlacklist: (acc: string, reason: string) => write(ofAccount(acc, 'blacklist'), { reason }),
  decideBlacklist: (acc: string, approve: boolean) => write(ofAccount(acc, 'blacklist', 'decide'), { approve }),
  phone: (acc: string, body: { phone?: string; wrong?: string }) => write(ofAccount(acc, 'phone'), body),
  report: (body: Once & Placed & { key: string; reason: string }) => write('/collect/reports', body),
  discount: (
    body: Once & { cust_acc: string; paying: number; current_pct: number; wanted_pct: number; note: string | null },
  ) => write('/collect/discounts', body),
  returnRequest: (body: Once & { key: string; whole: boolean; lines?: readonly object[]; note: string | null }) =>
    write('/collect/returns', body),
  decide: (kind: RequestKind, id: number, decision: object) => write(pathOf('/collect', kind, id, 'decide'), decision),
  withdraw: (kind: RequestKind, id: number) => write(pathOf('/collect', kind, id, 'withdraw'), {}),
};

export const noteOf = (typed: string): string | null => typed.trim() || null;
export const placeOf = (point: Point | null) => ({ lat: point?.lat ?? null, lng: point?.lng ?? null });
/** Of `{ return: { id } }` and its like. */
export const createdId = (answer: unknown, name: string): number | null =>
  numberOf(recordOf(recordOf(answer)[name])['id']);

export function writeErrorKey({ unanswered, code, details }: Failure): TextKey {
  if (unanswered) return 'collect.err_unsure';
  if (details['reason'] === 'view_only') return 'collect.err_view_only';
  if (code === 'already_decided') return 'collect.err_decided';
  if (code === 'amount_changed') return 'collect.err_changed';
  return code === 'validation_failed' ? 'collect.err_refused' : 'collect.err_generic';
}
