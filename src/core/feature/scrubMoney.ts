import { isRecord } from './parse';

const MONEY_KEY = /(^|_)(iqd|usd)($|_)/i;

const isMoney = (value: unknown): boolean => isRecord(value) && 'amount' in value && 'currency' in value;

/**
 * A copy without any amount, at any depth, for people who may not see them. `keepPaths` names what stays whole, such as
 * `detail.amount`; a path goes through every entry of a list.
 */
export function scrubMoney<Value>(value: Value, keepPaths: readonly string[] = []): Value {
  function walk(each: unknown, path: string): unknown {
    if (Array.isArray(each)) return each.filter((entry) => !isMoney(entry)).map((entry) => walk(entry, path));
    if (!isRecord(each)) return each;
    const kept = Object.entries(each).flatMap(([key, child]) => {
      const childPath = path ? `${path}.${key}` : key;
      if (keepPaths.includes(childPath)) return [[key, child]];
      return MONEY_KEY.test(key) || isMoney(child) ? [] : [[key, walk(child, childPath)]];
    });
    return Object.fromEntries(kept);
  }
  return walk(value, '') as Value;
}
