import { iso, millionsText, pcs } from '@/core/format/figures';
import { plain } from '@/core/format/numbers';
import { serverText } from '@/core/format/viewContext';
import { periodClosed } from '@/features/sales/periodLabels';

import type { InsightCard } from '../data/answer';
import type { InsightId } from './stories';
import type { StoryModel } from './story';
import { isFull, ranksByPieces, smallRiser } from './storyFigures';

const RULES: Record<InsightId, string> = {
  projected_end: 'insights.heading_rule',
  same_days_ly: 'insights.yoy_rule',
  weakest_3: 'insights.weakest_rule',
  top_growers: 'insights.growers_rule',
  provinces_same_days: 'insights.provinces_rule',
  stock_expiring: 'insights.stock_rule',
  pharmacies_stopped: 'insights.stopped_rule',
};

/** A product counts from so many pieces a month. */
const MIN_PIECES = 50;

function ruleKey(model: StoryModel, id: InsightId, card: InsightCard): string {
  const { ctx, money, source, period } = model;
  if (id === 'projected_end' && periodClosed(ctx, period)) return 'insights.ended_rule';
  const isKnown = card.rule?.startsWith('insights.') && ctx.has(card.rule);
  const proposed = isKnown && card.rule ? card.rule : RULES[id];
  // these two depend on what is shown, which the server does not know
  if (id === 'top_growers') return money && !ranksByPieces(card) ? proposed : 'insights.growers_rule_pieces';
  if (id !== 'provinces_same_days') return proposed;
  const key = source === 'vendaro' ? 'insights.areas_rule' : proposed;
  return isFull(model, card) && ctx.has(`${key}_full`) ? `${key}_full` : key;
}

/** From which size on a growth is told in percent, where an item is too small for that. */
function smallBaseRule({ ctx, money }: StoryModel, card: InsightCard): string | null {
  const { small_base_floor: floor, items, risers } = card;
  if (!floor || ![...items, ...risers].some(smallRiser)) return null;
  const value = money && !ranksByPieces(card) ? millionsText(ctx, floor.net) : null;
  const text = value ? ctx.t('sales.bi_value_m', { value }) : pcs(ctx, floor.pieces);
  return text && ctx.t('insights.small_base_rule', { floor: text });
}

/** How the figure was worked out. */
export function ruleOf(model: StoryModel, id: InsightId, card: InsightCard): string | null {
  const { ctx, period } = model;
  const min = iso(ctx, plain(MIN_PIECES * period.months.length));
  const text = serverText(ctx, ruleKey(model, id, card), { min });
  return text && [text, smallBaseRule(model, card)].filter(Boolean).join(' ');
}
