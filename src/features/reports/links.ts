import { pathOf, withQuery } from '@/core/net/paths';

/** "ego" is the principal: the company whose products are sold, and which is sent their figures. */
export const EGO_PATH = '/ego';
export const EGO_SHARES_PATH = '/ego/shares';
export const EGO_CUSTOMERS_PATH = '/ego/customers';
export const EGO_CAPABILITY = 'ego.feed';

export const egoCustomerPath = (id: string, month?: string | null): string =>
  withQuery(pathOf('/ego/customer', id), { month });
