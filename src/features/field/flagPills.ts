import { lookUp } from '@/core/feature/lookUp';
import { numberOf } from '@/core/feature/parse';
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import { type FlagTier, reasonText, RULE_TIERS } from './flagReason';
import type { VisitFlag } from './visitFlag';

type Rated = Pick<VisitFlag, 'rule_code' | 'tier'>;

export interface FlagPill {
  readonly tone: 'red' | 'amber';
  readonly label: string;
}

export const flagLevel = ({ tier, rule_code }: Rated): FlagTier | null => tier ?? lookUp(RULE_TIERS, rule_code) ?? null;

const toneOf = (level: FlagTier | null) => (level === 'strong' ? 'red' : 'amber');
const tierPill = (ctx: ViewContext, tier: FlagTier): FlagPill => ({
  tone: toneOf(tier),
  label: ctx.t(`field.tier.${tier}`),
});

export function reasonPill(ctx: ViewContext, flag: Rated): FlagPill | null {
  const label = reasonText(ctx, flag.rule_code);
  return label ? { tone: toneOf(flagLevel(flag)), label } : null;
}

export const levelPill = (ctx: ViewContext, flag: Rated): FlagPill => tierPill(ctx, flagLevel(flag) ?? 'review');

/** Only the server's own verdict, and `hidden` from the one whom it is about. */
export const flagPill = (ctx: ViewContext, { tier }: Rated, hidden: boolean): FlagPill | null =>
  tier && !hidden ? tierPill(ctx, tier) : null;

export function reasonDetail(ctx: ViewContext, flag: Pick<VisitFlag, 'rule_code' | 'evidence'>): string | null {
  const km = flag.rule_code === 'STARTED_FAR' ? numberOf(flag.evidence['km']) : null;
  return km === null ? null : ctx.t('field.started_far_detail_n1', { n1: num(ctx, km, 1) });
}

export const infoOnly = (ctx: ViewContext): string => ctx.t('field.info_only');
