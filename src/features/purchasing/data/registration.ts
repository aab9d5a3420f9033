import { listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';

import { brandOf, numbers, type Read, rowsOf, texts, textsOrEmpty, withIds } from './fields';

const readRegistration = withIds(['id', 'sku_id'], (wire) => ({
  ...texts(wire, 'sku_name', 'registration_number', 'submitted_on', 'approved_on', 'expires_on'),
  ...textsOrEmpty(wire, 'status'),
  ...numbers(wire, 'days_to_expiry'),
  ...brandOf(wire),
  effective_status: textOf(wire['effective_status']) ?? textOf(wire['status']) ?? '',
}));
export type PoRegistration = Read<typeof readRegistration>;
export const readRegistrations = (value: unknown): PoRegistration[] => rowsOf(value, readRegistration);

const readProduct = withIds(['sku_id'], (wire) => ({
  ...textsOrEmpty(wire, 'sku_name'),
  ...texts(wire, 'sku_code', 'brand_id', 'registration_id'),
  ...brandOf(wire),
}));

export function readMissingDates(value: unknown) {
  const wire = recordOf(value);
  const products = listOf(wire['products'], readProduct);
  return { products, count: Math.max(products.length, numberOf(wire['count']) ?? 0) };
}
export type PoMissingDates = Read<typeof readMissingDates>;
