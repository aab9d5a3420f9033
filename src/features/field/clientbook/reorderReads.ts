import { skipToken } from '@tanstack/react-query';

import {
  dayOf,
  type JsonRecord,
  membersOf,
  numberOf,
  oneOf,
  recordOf,
  recordsOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { pathOf, withQuery } from '@/core/net/paths';

import { clientApi, crmBff } from '../base/crmBff';
import { errStatus } from '../base/requestErrors';
import { clientSkusKey } from './clientKeys';
import { type EasyOrderRow, packs, SKU_STATUSES, type SkuRow } from './reorderRhythm';

const STALE_MS = 600_000;

/** The employee has no pharmacies, or not this one. */
export const isForbidden = (error: unknown): boolean => errStatus(error) === 403;

function skuOf(row: JsonRecord): SkuRow | null {
  const { key, item, brand_id } = membersOf(row, textOf, ['key', 'item', 'brand_id']);
  if (!key || !item) return null;
  return {
    key,
    item,
    brand_id,
    status: oneOf(row['status'], SKU_STATUSES),
    last_day: dayOf(row['last_day']),
    buy_days: packs(row['buy_days']),
    ...membersOf(row, numberOf, ['days_since', 'gap']),
  };
}

function parseSkus(body: unknown) {
  const { items, brands, as_of: asOf } = recordOf(body);
  if (!Array.isArray(items)) return null;
  const brandOf = (brand: JsonRecord) => membersOf(brand, textOrEmpty, ['id', 'name']);
  return { items: recordsOf(items, skuOf), brands: recordsOf(brands, brandOf), as_of: textOf(asOf) };
}

export const useClientSkus = (clientId: string | null | undefined, enabled = true) =>
  useCachedRead(clientSkusKey(clientId), clientId ? pathOf('/field/clients', clientId, 'skus') : null, {
    parse: parseSkus,
    get: async () => crmBff(clientApi(clientId ?? '', 'skus')),
    enabled,
    staleTime: STALE_MS,
  });

async function fetchSkuHistory(clientId: string, item: string) {
  const history = recordOf(await crmBff(withQuery(clientApi(clientId, 'skus', 'history'), { item })));
  return {
    timeline: recordsOf(history['timeline'], ({ date, pieces, depot }) => {
      const day = dayOf(date);
      return day ? { date: day, pieces: packs(pieces), depot: textOf(depot) } : null;
    }),
    province: textOf(history['province']),
    /** False: nothing is known of that province, which is not "no stock". */
    stock_known: history['stock_known'] === true,
    stock: recordsOf(history['stock'], ({ depot }) => (textOf(depot) ? { depot: depot as string } : null)),
  };
}

/** `item` is the row's key. */
export const useSkuHistory = (clientId: string | null | undefined, item: string | null | undefined) =>
  useQueryRead({
    queryKey: ['field-sku-history', clientId, item],
    queryFn: clientId && item ? () => fetchSkuHistory(clientId, item) : skipToken,
    staleTime: STALE_MS,
    meta: { persist: false },
  });

export const parseEasyRows = (rows: unknown): EasyOrderRow[] =>
  recordsOf(rows, (row) => {
    const { client_id, name, ...texts } = membersOf(row, textOf, ['client_id', 'name', 'arabic_name', 'area']);
    const figures = {
      ...membersOf(row, packs, ['due', 'due_no_stock', 'pieces']),
      ...membersOf(row, numberOf, ['lat', 'lng']),
    };
    const top = recordsOf(row['top'], ({ key, item, status }) =>
      typeof item === 'string' ? { key: textOf(key) ?? item, item, status: oneOf(status, SKU_STATUSES) } : null,
    );
    return client_id ? { client_id, name: name ?? '', ...texts, ...figures, top } : null;
  });

function parseEasyOrders(body: unknown) {
  const { pharmacies, as_of: asOf } = recordOf(body);
  return Array.isArray(pharmacies) ? { pharmacies: parseEasyRows(pharmacies), as_of: textOf(asOf) } : null;
}

/** Without brands: of all the employee's. */
export function useEasyOrders(brandIds: readonly string[] | null = null, enabled = true) {
  const suffix = brandIds?.length ? `?brand_ids=${brandIds.map(encodeURIComponent).join(',')}` : '';
  const settings = { parse: parseEasyOrders, get: crmBff, enabled, staleTime: STALE_MS };
  return useCachedRead(['field-easy-orders', suffix], `/field/easy-orders${suffix}`, settings);
}
