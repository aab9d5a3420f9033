import type { State } from '../../area';
import { addMonths, firstDayOf } from '../calendar';
import { NEW_SKU, type Product } from '../products';

/** The ledger begins so early that last year has a last year too. */
export const ledgerStart = (state: State): string => `${Number(firstDayOf(state).slice(0, 4)) - 2}-01-01`;

export const launchOf = (state: State): string => `${addMonths(firstDayOf(state), -3)}-01`;

export const onSale = (products: readonly Product[], day: string, launch: string): readonly Product[] =>
  day < launch ? products.filter(({ sku }) => sku !== NEW_SKU) : products;

/** Business grows by a tenth a year. */
export const grown = (pieces: number, day: string): number =>
  Math.max(1, Math.round(pieces * 1.1 ** (Number(day.slice(0, 4)) - 2026)));
