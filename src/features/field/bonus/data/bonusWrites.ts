import { refreshReads } from '@/core/feature/cachedQuery';
import { failureOf, localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { changing, hosted, type Road } from '@/core/feature/roads';
import { withQuery } from '@/core/net/paths';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import { readRows } from '../../base/hosted';
import { ALERTS_ROOT, REQUEST_ROOT, REQUESTS_ROOT } from './bonusReads';
import type { BonusRequestItem, BonusStatus, BonusType } from './bonusRecords';
import type { ProofPhoto, SentProofs } from './uploadProofs';

const REQUESTS = '/rest/v1/bonus_requests';
const ITEMS = '/rest/v1/bonus_request_items';
const LIMITS = '/rest/v1/bonus_alert_settings';

type Upload = () => Promise<SentProofs>;

/** Uploads the photos, then sends what names them. Without them nothing has gone out that could count. */
async function withProofs(upload: Upload, send: (proofs: SentProofs) => Promise<WriteOutcome>): Promise<WriteOutcome> {
  let proofs: SentProofs;
  try {
    proofs = await upload();
  } catch (error) {
    return { ...failureOf(error), unanswered: false };
  }
  return send(proofs);
}
/** They tell one try from another: a photo that was added after a lost answer is a correction. */
const namesOf = (photos: readonly ProofPhoto[]) => photos.map(({ uri }) => uri);

/** Members without a value are left out of the row. */
export interface NewRequest {
  readonly brand_id: string;
  readonly type: BonusType;
  readonly client_name: string;
  readonly client_phone?: string;
  readonly notes?: string;
  readonly requested_by: string;
}

/** Files a request. The answer names it, for `requestIdOf`. */
export const fileRequest = (request: NewRequest, photos: readonly ProofPhoto[], upload: Upload) =>
  ({
    method: 'POST',
    path: REQUESTS,
    body: { ...request, photos: namesOf(photos) },
    repeat: {
      about: request.brand_id,
      many: true,
      says: request,
      list: () =>
        readRows('bonus_requests', {
          select: '*,items:bonus_request_items(item_id)',
          order: 'created_at.desc',
          limit: 20,
          requested_by: `eq.${request.requested_by}`,
        }),
      time: 'created_at',
      // one that has its items is an older request, and must not get these too
      by: ({ items }) => listOf(items, recordOf).length === 0,
    },
    via: (method, path) =>
      withProofs(upload, ({ paths, place }) =>
        changing(method, path, {
          ...request,
          request_photos: paths,
          request_lat: place?.lat,
          request_lng: place?.lng,
        }),
      ),
    after: () => void refreshReads(REQUESTS_ROOT),
  }) satisfies OnlineWrite;

export const requestIdOf = (answer: unknown): string | null => textOf(recordOf([answer].flat()[0])['id']);

export interface NewItem {
  readonly item_id: string;
  readonly requested_qty: number;
}

export const addItems = (requestId: string, items: readonly NewItem[]): OnlineWrite => ({
  method: 'POST',
  path: ITEMS,
  body: { request_id: requestId, items },
  repeat: {
    about: requestId,
    says: { items },
    async list() {
      const rows = await readRows('bonus_request_items', {
        select: 'item_id,requested_qty',
        request_id: `eq.${requestId}`,
      });
      return rows.length > 0 ? [{ items: rows }] : [];
    },
    isOnly: true,
  },
  via: (method, path) =>
    changing(
      method,
      path,
      items.map((item) => ({ request_id: requestId, ...item })),
    ),
  after: () => void refreshReads(REQUESTS_ROOT),
});

/** A step of a request is over when its page can show it, or the same button could be pressed again. */
const shown =
  (road: Road): Road =>
  async (...write) => {
    const outcome = await road(...write);
    void refreshReads(REQUESTS_ROOT);
    const read = refreshReads(REQUEST_ROOT);
    if (outcome.kind === 'ok') await read;
    return outcome;
  };

const DECIDED = 'status,rejection_reason,items:bonus_request_items(item_id,approved_qty)';
type Approved = Pick<BonusRequestItem, 'item_id'> & { readonly approved_qty: number };
/** The server refuses a second decision, also the same one. */
const decide = (requestId: string, name: string, more: JsonRecord, says: object): OnlineWrite => ({
  method: 'POST',
  path: `/rest/v1/rpc/${name}`,
  body: { p_request_id: requestId, ...more },
  repeat: {
    about: requestId,
    says,
    async list() {
      const rows = await readRows('bonus_requests', { select: DECIDED, id: `eq.${requestId}` });
      return rows.filter(({ status }) => status !== 'pending');
    },
    isOnly: true,
  },
  via: shown(hosted),
});
export const approveRequest = (requestId: string, items: readonly Approved[]): OnlineWrite =>
  decide(requestId, 'bonus_approve_request', { p_approved_items: items }, { items });
export const rejectRequest = (requestId: string, reason: string | null): OnlineWrite =>
  decide(requestId, 'bonus_reject_request', { p_reason: reason }, { status: 'rejected', rejection_reason: reason });

const HAND_OVERS = {
  deliver: { from: 'approved', to: 'delivered', proof: 'delivery_photos', at: 'delivered_at' },
  receive: { from: 'delivered', to: 'received', proof: 'receive_photos', at: 'received_at' },
} as const satisfies Record<string, { from: BonusStatus; to: BonusStatus; proof: string; at: string }>;
export type ProofMode = keyof typeof HAND_OVERS;

/** Only from the status that it follows: an old page must not overwrite a later proof. `employee` has sent the photos. */
export function handOver(
  mode: ProofMode,
  { requestId, employee }: { readonly requestId: string; readonly employee: string },
  photos: readonly ProofPhoto[],
  upload: Upload,
): OnlineWrite {
  const { from, to, proof, at } = HAND_OVERS[mode];
  return {
    method: 'PATCH',
    path: withQuery(REQUESTS, { id: `eq.${requestId}`, status: `eq.${from}` }),
    body: { photos: namesOf(photos) },
    repeat: {
      about: requestId,
      says: { isOwn: true },
      async list() {
        const [row] = await readRows('bonus_requests', { select: proof, id: `eq.${requestId}` });
        const paths = listOf(row?.[proof], textOf);
        // photos lie in a folder of whoever sent them
        return paths.length > 0 ? [{ isOwn: paths.some((path) => path.includes(`/${employee}/`)) }] : [];
      },
      isOnly: true,
    },
    via: shown((method, path) =>
      withProofs(upload, async ({ paths, place }) => {
        const spot = mode === 'deliver' && { delivery_lat: place?.lat ?? null, delivery_lng: place?.lng ?? null };
        const outcome = await changing(method, path, {
          status: to,
          [at]: isoTime(clock.now()),
          [proof]: paths,
          ...spot,
        });
        // somebody else was faster
        return outcome.kind === 'not_found' ? localFailure('conflict') : outcome;
      }),
    ),
  };
}

interface Limits {
  readonly maxRequestsPerMonth: number;
  readonly minDaysBetweenRequests: number;
}

/** One row a brand. The form goes back to what was read, so the write is over once that can be shown. */
export const saveAlertSettings = (brandId: string, limits: Limits): OnlineWrite => ({
  method: 'POST',
  path: LIMITS,
  body: {
    max_requests_per_month: limits.maxRequestsPerMonth,
    min_days_between_requests: limits.minDaysBetweenRequests,
  },
  repeat: 'harmless',
  async via(method, path, row) {
    const ofBrand = { brand_id: `eq.${brandId}` };
    const isKnown = (await readRows('bonus_alert_settings', { select: 'id', ...ofBrand, limit: 1 })).length > 0;
    const outcome = await (isKnown
      ? changing('PATCH', withQuery(path, ofBrand), row)
      : changing(method, path, { brand_id: brandId, ...row }));
    await refreshReads(ALERTS_ROOT);
    // the server hides a row from whoever may not change it
    return outcome.kind === 'not_found' ? localFailure('forbidden') : outcome;
  },
});
