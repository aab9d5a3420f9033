import { scrubMoney } from '@/core/feature/scrubMoney';

import { withoutQuery } from './fieldServed';

const MONEY_PATH = /^\/field\/(opportunities|(daily|pharmacies)(\/[^/]+)?|clients\/[^/]+)$/;
/** They go wherever they stand, so no field answer may use these names for anything else. */
const MONEY_KEYS = new Set(['net', 'est_monthly_value', 'value', 'amount']);

function fieldMoneyPath(path: string): boolean {
  const bare = withoutQuery(path).replace(/\/+$/, '');
  return MONEY_PATH.test(bare) && bare !== '/field/pharmacies/points';
}

/** Money stays only for those who may see it, and only in the reports that are about it. */
export const scrubFieldRead = (path: string, body: unknown, moneyAllowed: boolean): unknown =>
  moneyAllowed && fieldMoneyPath(path) ? body : scrubMoney(body, { alsoKeys: (key) => MONEY_KEYS.has(key) });
