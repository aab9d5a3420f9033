/*
 * Settles the terms of a sale from the customer: days until payment is due, and which salesman has
 * the account.
 */
import { addDays } from '../../../src/core/format/days';
import { clientIdOf } from './clientId';
import { DEPOTS, type Province, type SALESMEN, storeOf } from './places';

/** What a depot pays of a product's price. */
export const DEPOT_SHARE = 0.9;
/** Two pharmacies that buy like wholesalers. */
export const LARGE_PHARMACIES: readonly string[] = [clientIdOf(21), clientIdOf(25)];

export const isDepot = (customer: string): boolean => DEPOTS.some(({ key }) => key === customer);

export const dueOf = (day: string, customer: string): string => addDays(day, isDepot(customer) ? 90 : 60);

/**
 * The order matters: depots and large pharmacies go to '12' wherever they are, before the province
 * is looked at.
 */
export function salesmanOf(customer: string, province: Province): keyof typeof SALESMEN {
  if (isDepot(customer) || LARGE_PHARMACIES.includes(customer)) return '12';
  if (province === 'BG') return '14';
  return storeOf(province) === 20 ? '13' : '11';
}
