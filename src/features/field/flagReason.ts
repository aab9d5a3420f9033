import { serverText, tx, type ViewContext } from '@/core/format/viewContext';

export type FlagTier = 'strong' | 'review';

/** What the server's rules find odd about a visit, and how much weight that has. */
export const RULE_TIERS: Readonly<Record<string, FlagTier>> = {
  CHAIN_ONE_SPOT: 'strong',
  RAPID_FIRE: 'strong',
  STARTED_FAR: 'strong',
  MANY_SHORT_DAY: 'strong',
  OUTSIDE_FIELD_HOURS: 'strong',
  NO_VISITS_DAY: 'strong',
  SHARED_DEVICE: 'strong',
  DEVICE_RETURN: 'strong',
  SHORT_VISIT: 'review',
  OVERLAP: 'review',
  IMPOSSIBLE_TRAVEL: 'review',
  MANY_VISITS_DAY: 'review',
};
const UNKNOWN_REASON_KEY = 'field.flag.unknown_code';

export const isRuleCode = (code: unknown): code is string =>
  typeof code === 'string' && Object.hasOwn(RULE_TIERS, code);

export const reasonKey = (code: unknown): string =>
  isRuleCode(code) ? `field.flag.${code.toLowerCase()}` : UNKNOWN_REASON_KEY;

/** Why a visit was flagged. */
export const reasonText = (ctx: ViewContext, code: unknown): string | null =>
  serverText(ctx, reasonKey(code)) ?? tx(ctx, UNKNOWN_REASON_KEY);
