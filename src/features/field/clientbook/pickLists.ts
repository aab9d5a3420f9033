/*
 * Supplies the choices that forms offer: specialities, products, and the products lately discussed
 * with one client. The first two share one path, which reads the server's list or the pack's copy
 * with the same item reader, so a form gets the same shape from either. The third is worked out
 * from the visits on the client's card.
 */
import { skipToken } from '@tanstack/react-query';

import { type JsonRecord, membersOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { DAY_MS } from '@/core/format/days';

import { crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import { orOffline } from '../base/requestErrors';
import { commonestFirst } from './book/commonestFirst';
import { cardToClient } from './crmClient';
import { getFieldPack } from './fieldPack';
import { fetchClientCard } from './useClient';

/** The server's list, or without an answer the pack's. */
function fetchList<Item>(name: 'specialities' | 'products', member: string, read: (item: JsonRecord) => Item | null) {
  // `name` is both the end of the path and the pack's field, so the two must stay alike. `member`
  // is separate because the server puts specialities under `items`.
  return orOffline(
    crmBff(`/field/${name}`),
    (body) => recordsOf(recordOf(body)[member], read),
    () => {
      // Without a pack, or with a pack that lacks this list, the result is null or undefined and
      // not an empty list.
      const kept = getFieldPack()?.[name];
      return kept && recordsOf(kept, read);
    },
  );
}

/**
 * The code is required, while a missing label becomes an empty string.
 */
function specialityOf(item: JsonRecord) {
  const { code, ar, en } = membersOf(item, textOf, ['code', 'ar', 'en']);
  return code ? { code, ar: ar ?? '', en: en ?? '' } : null;
}

/**
 * Here the name is what an item cannot do without; the other members may be null.
 */
function productOf(item: JsonRecord) {
  const { name, ...rest } = membersOf(item, textOf, ['name', 'sku_code', 'brand_id', 'brand', 'category']);
  return name ? { name, ...rest } : null;
}

export type Speciality = NonNullable<ReturnType<typeof specialityOf>>;
export type CrmProduct = NonNullable<ReturnType<typeof productOf>>;

const fetchSpecialities = (): Promise<Speciality[]> => fetchList('specialities', 'items', specialityOf);
export const fetchProducts = (): Promise<CrmProduct[]> => fetchList('products', 'products', productOf);

/**
 * Kept fresh for a day, against five minutes for the products.
 */
export const useSpecialities = (enabled = true) =>
  useQueryRead({ queryKey: ['field-specialities'], queryFn: fetchSpecialities, enabled, staleTime: DAY_MS });

export function useCrmProducts() {
  const { enabled } = useFieldUser();
  return useQueryRead({ queryKey: ['crm-products'], queryFn: fetchProducts, enabled, staleTime: 300_000 });
}

async function fetchRecentProducts(clientId: string): Promise<string[]> {
  const { recent_visits: visits } = cardToClient(await fetchClientCard(clientId));
  // Takes the first three visits in the card's order. Repeats must survive the flattening, since
  // they are what is counted: [A, B], [B] and [C] give A, B, B, C, and B leads.
  return commonestFirst(visits.slice(0, 3).flatMap((visit) => visit.products_discussed));
}

/** Those of the last three visits, the most discussed first. */
export const useRecentProductsForClient = (clientId: string | null | undefined) =>
  useQueryRead({
    queryKey: ['crm-recent-products', clientId],
    queryFn: clientId ? () => fetchRecentProducts(clientId) : skipToken,
    staleTime: 60_000,
  });
