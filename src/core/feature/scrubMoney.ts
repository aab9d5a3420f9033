import { isRecord } from './parse';

const MONEY_KEY = /(^|_)(iqd|usd)($|_)/i;

const isMoney = (value: unknown): boolean => isRecord(value) && 'amount' in value && 'currency' in value;

interface Options {
  /** What stays whole, such as `detail.amount`; a path goes through every entry of a list. */
  readonly keep?: readonly string[];
  /** Further members that hold money. Asked once for each name. */
  readonly alsoKeys?: (key: string) => boolean;
}

/** A copy without any amount, at any depth, for people who may not see them. */
export function scrubMoney<Value>(value: Value, { keep = [], alsoKeys }: Options = {}): Value {
  // thousands of rows have the same few names, and this runs before a screen's first frame
  const verdicts = new Map<string, boolean>([['__proto__', true]]);
  function goes(key: string): boolean {
    let verdict = verdicts.get(key);
    if (verdict === undefined) verdicts.set(key, (verdict = MONEY_KEY.test(key) || alsoKeys?.(key) === true));
    return verdict;
  }

  /** `prefix` is null where nothing is to be kept. */
  function walk(each: unknown, prefix: string | null): unknown {
    if (typeof each !== 'object' || each === null) return each;
    if (Array.isArray(each)) return each.filter((entry) => !isMoney(entry)).map((entry) => walk(entry, prefix));
    const copy: Record<string, unknown> = {};
    for (const key of Object.keys(each)) {
      const child = (each as Record<string, unknown>)[key];
      if (prefix !== null && keep.includes(prefix + key)) copy[key] = child;
      else if (!goes(key) && !isMoney(child)) copy[key] = walk(child, prefix === null ? null : `${prefix}${key}.`);
    }
    return copy;
  }
  return walk(value, keep.length > 0 ? '' : null) as Value;
}
