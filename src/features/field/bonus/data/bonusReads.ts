import { useMemo } from 'react';

import { appendNew } from '@/core/feature/appendNew';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { usePagedRead } from '@/core/feature/useQueryRead';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';
import { clock } from '@/platform/clock/clock';

import { useFieldUser } from '../../base/fieldUser';
import { callRpc, signPhotos } from '../../base/hosted';
import {
  type BonusRequest,
  parseAlertSettings,
  parseBalance,
  parseItems,
  parseRequest,
  parseRequests,
  parseStatusRows,
} from './bonusRecords';
import { parseDispensed } from './dispensed';

const BONUS_REQUEST_SELECT =
  '*,brand:brands(id,name,arabic_name),items:bonus_request_items(id,item_id,requested_qty,approved_qty,received_qty,item:bonus_items(id,name,arabic_name,sku_code))';
const BONUS_PAGE_SIZE = 40;
/** Below them lies everything that a write changes. */
export const REQUESTS_ROOT = 'bonus-requests';
export const REQUEST_ROOT = 'bonus-request';
export const ALERTS_ROOT = 'bonus-alert-settings';

const MINUTE_MS = 60_000;
const REQUESTS = '/rest/v1/bonus_requests';

type Maybe = string | null | undefined;
const is = (value: Maybe): string | null => (value ? `eq.${value}` : null);
const get = (path: string): Promise<unknown> => authedFetch(path, { headers: { Accept: 'application/json' } });

/** The items that can be asked for. */
export const useBonusItems = (brandId: Maybe) =>
  useCachedRead(
    ['bonus-items', brandId],
    withQuery('/rest/v1/bonus_items', {
      select: 'id,brand_id,name,arabic_name,sku_code,is_active',
      brand_id: is(brandId),
      is_active: 'eq.true',
      order: 'name',
    }),
    { parse: parseItems, get, enabled: Boolean(brandId), staleTime: 5 * MINUTE_MS },
  );

interface RequestFilter {
  readonly brandId?: Maybe;
  /** "all" filters nothing. */
  readonly status?: string;
}

const keyOf = ({ brandId, status }: RequestFilter) => [brandId || 'all', status || 'all'] as const;
const filterOf = ({ brandId, status }: RequestFilter) => ({
  select: BONUS_REQUEST_SELECT,
  brand_id: is(brandId),
  status: status === 'all' ? null : is(status),
});

/** All at once, newest first: for sums. */
export const useBonusRequests = (filter: RequestFilter = {}) =>
  useCachedRead(
    [REQUESTS_ROOT, ...keyOf(filter)],
    withQuery(REQUESTS, { ...filterOf(filter), order: 'created_at.desc' }),
    { parse: parseRequests, get, staleTime: MINUTE_MS },
  );

async function fetchPage(filter: RequestFilter, offset: number): Promise<readonly BonusRequest[]> {
  // the id keeps requests of one moment in the same order on every page
  const order = { order: 'created_at.desc,id.desc', limit: BONUS_PAGE_SIZE, offset };
  const page = parseRequests(await get(withQuery(REQUESTS, { ...filterOf(filter), ...order })));
  if (!page) throw new Error('unreadable');
  return page;
}

/** Page by page, newest first. */
export function useBonusRequestsPaged(filter: RequestFilter = {}) {
  const { id } = useFieldUser();
  const query = usePagedRead({
    queryKey: [REQUESTS_ROOT, 'paged', ...keyOf(filter)],
    queryFn: ({ pageParam }) => fetchPage(filter, pageParam),
    initialPageParam: 0,
    getNextPageParam: (last, pages) =>
      last.length < BONUS_PAGE_SIZE ? undefined : pages.reduce((rows, page) => rows + page.length, 0),
    enabled: id !== '',
    staleTime: MINUTE_MS,
  });
  const rows = useMemo(() => appendNew([], query.data?.pages.flat() ?? [], (row) => row.id), [query.data]);
  return { query, rows };
}

export const useBonusStatusRows = () =>
  useCachedRead([REQUESTS_ROOT, 'status-rows'], withQuery(REQUESTS, { select: 'status' }), {
    parse: parseStatusRows,
    get,
    staleTime: MINUTE_MS,
  });

async function getOne(path: string): Promise<unknown> {
  const rows = await get(path);
  if (Array.isArray(rows) && rows.length === 0) throw new Error('not_found');
  return rows;
}

export const useBonusRequest = (id: Maybe) =>
  useCachedRead([REQUEST_ROOT, id], withQuery(REQUESTS, { select: BONUS_REQUEST_SELECT, id: is(id) }), {
    parse: parseRequest,
    get: getOne,
    enabled: Boolean(id),
    staleTime: MINUTE_MS / 2,
  });

/** A function that reads. It is asked by a POST, so it is refused while viewing as somebody. */
const useBalance = (root: string, name: string, args: Readonly<Record<string, Maybe>>) =>
  useCachedRead([root, ...Object.values(args)], withQuery(`/rest/v1/rpc/${name}`, args), {
    parse: parseBalance,
    get: () => callRpc(name, args),
    enabled: Object.values(args).every(Boolean),
    staleTime: MINUTE_MS,
  });

/** What the store has left of a brand. */
export const useBonusStockBalance = (brandId: Maybe) =>
  useBalance('bonus-stock-balance', 'bonus_stock_balance', { p_brand_id: brandId });

/** What a representative's province has left of a brand. */
export const useProvinceBalance = ({ brandId, repId }: { brandId: Maybe; repId: Maybe }) =>
  useBalance('bonus-province-balance', 'bonus_province_balance', { p_rep_id: repId, p_brand_id: brandId });

/** The samples of this month's visits, by the phone's calendar; a manager's are the team's. */
export function useDispensedThisMonth(enabled = true) {
  const now = new Date(clock.now());
  const month = new Date(now.getFullYear(), now.getMonth(), 1).toISOString();
  const path = withQuery('/rest/v1/crm_visits', {
    select: 'samples_given',
    started_at: `gte.${month}`,
    status: 'neq.cancelled',
  });
  return useCachedRead(['bonus-dispensed-month'], path, {
    parse: parseDispensed,
    get,
    enabled,
    staleTime: MINUTE_MS,
    of: 'month',
  });
}

export const useBonusAlertSettings = (brandId: Maybe) =>
  useCachedRead(
    [ALERTS_ROOT, brandId],
    withQuery('/rest/v1/bonus_alert_settings', {
      select: 'id,brand_id,max_requests_per_month,min_days_between_requests,updated_at',
      brand_id: is(brandId),
      limit: 1,
    }),
    { parse: parseAlertSettings, get, enabled: Boolean(brandId), staleTime: MINUTE_MS },
  );

const isAddress = (path: string): boolean => path.startsWith('http');

/** Older requests hold whole addresses, which show as they are. */
export async function getSignedPhotoUrls(paths: readonly string[], expiresIn?: number) {
  const stored = paths.filter((path) => !isAddress(path));
  const links = await signPhotos('bonus-photos', stored, expiresIn);
  return { ...links, ...Object.fromEntries(paths.filter(isAddress).map((path) => [path, path])) };
}
