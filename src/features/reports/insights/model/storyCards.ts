/*
 * Turns the server's insight cards into finished stories for the screen. Each card that is
 * available and has a builder is handed to it with a shared model, and what comes back is joined
 * with a rule line, a link target and a sentence for screen readers. Cards that fail a check on
 * the way drop out, so the result may be shorter than the input or empty.
 */
import { isKeyOf } from '@/core/feature/lookUp';
import { iso } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { FigureContext } from '@/features/sales/figureContext';

import type { InsightsBody } from '../data/answer';
import { ctaTarget, type StoryCta } from './cta';
import { ruleOf } from './rule';
import { type InsightId, STORY_BUILDERS } from './stories';
import type { StoryContent, StoryOptions } from './story';

export interface StoryCard extends StoryContent {
  readonly id: InsightId;
  /** How the figure was worked out. */
  readonly rule: string | null;
  readonly cta: StoryCta | null;
  /** The whole story as one sentence. */
  readonly a11y: string;
}

/**
 * One trailing full stop is cut from each piece before joining, so "Up." and "Good" give "Up.
 * Good" and not "Up.. Good". Null and empty pieces leave no gap.
 */
function sentence(ctx: ViewContext, { kick, big, msg, body, rows }: StoryContent, rule: string | null): string {
  const lines = rows.map(({ title, meta, value }) => [title, meta, value].filter(Boolean).join(' '));
  return [
    kick,
    big && iso(ctx, big.value + (big.unit ?? '')),
    msg,
    body,
    ...lines,
    rule && `${ctx.t('insights.how_worked_out')} ${rule}`,
  ]
    .flatMap((piece) => (piece ? piece.replace(/\.$/, '') : []))
    .join('. ');
}

/** The stories that can be told, in the server's order. */
export function storyCardsVM(ctx: FigureContext, body: InsightsBody, options: StoryOptions): StoryCard[] {
  const model = { ...options, ctx, teamTarget: body.team_target };
  return body.cards.flatMap((card) => {
    const { id } = card;
    // An id without a builder is skipped, so a kind of card this app does not know cannot break
    // the list. The check also narrows `id` for the lookup below.
    if (!card.available || !isKeyOf(STORY_BUILDERS, id)) return [];
    const content = STORY_BUILDERS[id](model, card);
    if (!content) return [];
    const rule = ruleOf(model, id, card);
    return { ...content, id, rule, cta: ctaTarget(model, card.link), a11y: sentence(ctx, content, rule) };
  });
}
