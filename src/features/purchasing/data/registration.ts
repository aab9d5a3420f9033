import { listOf, membersOf, numberOf, recordOf, textOf, textOrEmpty } from '@/core/feature/parse';

import { brandOf, type Read, rowsOf, withIds } from './fields';

const readRegistration = withIds(['id', 'sku_id'], (wire) => ({
  ...membersOf(wire, textOf, ['sku_name', 'registration_number', 'submitted_on', 'approved_on', 'expires_on']),
  status: textOrEmpty(wire['status']),
  days_to_expiry: numberOf(wire['days_to_expiry']),
  ...brandOf(wire),
  effective_status: textOf(wire['effective_status']) ?? textOf(wire['status']) ?? '',
}));
export type PoRegistration = Read<typeof readRegistration>;
export const readRegistrations = (value: unknown): PoRegistration[] => rowsOf(value, readRegistration);

const readProduct = withIds(['sku_id'], (wire) => ({
  sku_name: textOrEmpty(wire['sku_name']),
  ...membersOf(wire, textOf, ['sku_code', 'brand_id', 'registration_id']),
  ...brandOf(wire),
}));

export function readMissingDates(value: unknown) {
  const wire = recordOf(value);
  const products = listOf(wire['products'], readProduct);
  return { products, count: Math.max(products.length, numberOf(wire['count']) ?? 0) };
}
export type PoMissingDates = Read<typeof readMissingDates>;
