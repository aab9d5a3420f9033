import { useMutation } from '@tanstack/react-query';

import { refreshReads } from '@/core/feature/cachedQuery';
import { listOf, textOf } from '@/core/feature/parse';
import { queryClient } from '@/core/storage/queryCache';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import type { MaybePoint } from '../../base/distance';
import { callRpc, insertRows, patchRows, readRows } from '../../base/hosted';
import { ALERTS_ROOT, REQUEST_ROOT, REQUESTS_ROOT } from './bonusReads';
import type { BonusRequestItem, BonusStatus, BonusType } from './bonusRecords';

/** Somebody else was faster: the request is no longer where this step starts. */
const CHANGED = 'changed';

/** After a failure too: the answer alone may have been lost. */
const write = <Input, Result>(mutationFn: (input: Input) => Promise<Result>, ...roots: readonly string[]) => ({
  mutationFn,
  onSettled: () => roots.forEach((root) => void refreshReads(root)),
});

/** Members without a value are left out of the row. */
export interface NewRequest {
  readonly brand_id: string;
  readonly type: BonusType;
  readonly client_name: string;
  readonly client_phone?: string;
  readonly notes?: string;
  readonly request_lat?: number;
  readonly request_lng?: number;
  readonly request_photos: readonly string[];
  readonly requested_by: string;
}

export interface NewItem {
  readonly item_id: string;
  readonly requested_qty: number;
}

interface Filing {
  /** The row of the request, or the id that it has got: then only its items are still to come. */
  readonly request: NewRequest | string;
  readonly items: readonly NewItem[];
  readonly onFiled?: (id: string) => void;
}

const ITEMS = 'bonus_request_items';
const hasItems = async (id: string): Promise<boolean> =>
  (await readRows(ITEMS, { select: 'id', request_id: `eq.${id}`, limit: 1 })).length > 0;

export async function createBonusRequest({ request, items, onFiled }: Filing): Promise<{ readonly id: string }> {
  const isFiled = typeof request === 'string';
  const id = isFiled ? request : textOf((await insertRows('bonus_requests', request))[0]?.['id']);
  if (!id) throw new Error('insert_failed');
  onFiled?.(id);
  if (items.length > 0 && !(isFiled && (await hasItems(id)))) {
    const rows = items.map((item) => ({ request_id: id, ...item }));
    await insertRows(ITEMS, rows);
  }
  return { id };
}
export const useCreateBonusRequest = () => useMutation(write(createBonusRequest, REQUESTS_ROOT), queryClient);

interface Approval {
  readonly requestId: string;
  readonly approvedItems: readonly (Pick<BonusRequestItem, 'item_id'> & { readonly approved_qty: number })[];
}
const approve = ({ requestId, approvedItems }: Approval) =>
  callRpc('bonus_approve_request', { p_request_id: requestId, p_approved_items: approvedItems });
export const useApproveBonus = () => useMutation(write(approve, REQUESTS_ROOT, REQUEST_ROOT), queryClient);

const reject = ({ requestId, reason }: { readonly requestId: string; readonly reason: string | null }) =>
  callRpc('bonus_reject_request', { p_request_id: requestId, p_reason: reason });
export const useRejectBonus = () => useMutation(write(reject, REQUESTS_ROOT, REQUEST_ROOT), queryClient);

/** The photos are storage paths. */
export interface HandOver extends MaybePoint {
  readonly requestId: string;
  readonly photos: readonly string[];
}

const folderOf = (photo: unknown) => String(photo).replace(/[^/]*$/, '');

/** Only from the status that it follows: an old page must not overwrite a later proof. */
async function step(
  { requestId, photos }: HandOver,
  from: BonusStatus,
  proof: 'delivery_photos' | 'receive_photos',
  patch: { readonly status: BonusStatus; readonly [more: string]: unknown },
): Promise<void> {
  const id = `eq.${requestId}`;
  if (await patchRows('bonus_requests', { id, status: `eq.${from}` }, { ...patch, [proof]: photos })) return;
  // photos lie in a folder of whoever sent them: this step may be the employee's own, whose answer was lost
  const [row] = await readRows('bonus_requests', { select: proof, id });
  if (!listOf(row?.[proof], folderOf).includes(folderOf(photos[0]))) throw new Error(CHANGED);
}
const now = () => isoTime(clock.now());

export const markDelivered = (proof: HandOver) => {
  const { lat = null, lng = null } = proof;
  const patch = { status: 'delivered', delivered_at: now(), delivery_lat: lat, delivery_lng: lng } as const;
  return step(proof, 'approved', 'delivery_photos', patch);
};
export const useMarkDelivered = () => useMutation(write(markDelivered, REQUESTS_ROOT, REQUEST_ROOT), queryClient);

export const markReceived = (proof: HandOver) =>
  step(proof, 'delivered', 'receive_photos', { status: 'received', received_at: now() });
export const useMarkReceived = () => useMutation(write(markReceived, REQUESTS_ROOT, REQUEST_ROOT), queryClient);

interface Limits {
  readonly brandId: string;
  readonly maxRequestsPerMonth: number;
  readonly minDaysBetweenRequests: number;
}
const LIMITS = 'bonus_alert_settings';

/** One row a brand. */
export async function saveAlertSettings({ brandId, ...limits }: Limits): Promise<void> {
  const row = {
    max_requests_per_month: limits.maxRequestsPerMonth,
    min_days_between_requests: limits.minDaysBetweenRequests,
  };
  const ofBrand = { brand_id: `eq.${brandId}` };
  const isKnown = (await readRows(LIMITS, { select: 'id', ...ofBrand, limit: 1 })).length > 0;
  const isSaved = isKnown
    ? await patchRows(LIMITS, ofBrand, row)
    : (await insertRows(LIMITS, { brand_id: brandId, ...row })).length > 0;
  if (!isSaved) throw new Error('http_403');
}
/** Over when the new limits can be shown: the form goes back to what was read. */
export const useUpsertBonusAlertSettings = () =>
  useMutation({ mutationFn: saveAlertSettings, onSettled: () => refreshReads(ALERTS_ROOT) }, queryClient);
