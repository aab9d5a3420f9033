/*
 * Turns a design notification, given as a kind and loosely typed parameters, into a title, body
 * and tone in the reader's language. The kind picks the tone from a fixed table and also forms the
 * text keys. A missing brand or title parameter costs the notice its body but not its heading.
 * Reminders that name several brands take a separate path, because they join a list instead of
 * filling in one brand.
 */
import { lookUp } from '@/core/feature/lookUp';
import { isRecord, type JsonRecord, numberOf, recordOf, wordsOf } from '@/core/feature/parse';
import { num } from '@/core/format/figures';
import { joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { serverText, type ViewContext } from '@/core/format/viewContext';

import { REVISION_ROUNDS } from './desk/status';

const TONES = {
  'design.accepted': 'blue',
  'design.delivered': 'amber',
  'design.revision_delivered': 'amber',
  'design.replied': 'blue',
  'design.done': 'green',
  'design.opened_for': 'blue',
  'design.print.delivered': 'green',
  'design.request.new': 'blue',
  'design.revision.requested': 'amber',
} as const;

export interface DesignItemText {
  readonly title: string;
  readonly body: string | null;
  readonly tone: 'blue' | 'amber' | 'green';
}

/**
 * An empty result becomes null so that the ?? fallbacks of the callers take over; an empty string
 * would stop them.
 */
const shown = (ctx: ViewContext, value: unknown): string | null => run(wordsOf(value), ctx.lang) || null;

/** What a kind says beyond brand and title. */
function extrasOf(
  ctx: ViewContext,
  kind: string,
  { requester, designer, round, total }: JsonRecord,
): Record<string, string | null> {
  if (kind === 'design.opened_for') return { name: shown(ctx, recordOf(designer)['name']) };
  if (kind === 'design.revision.requested') {
    // A total that is missing or not above zero gives way to REVISION_ROUNDS, so the text never
    // counts rounds out of 0.
    const all = numberOf(total) ?? 0;
    return { round: num(ctx, numberOf(round)), total: num(ctx, all > 0 ? all : REVISION_ROUNDS) };
  }
  if (kind !== 'design.request.new') return {};
  // null is the company itself
  return {
    name:
      requester === null || isRecord(requester)
        ? (shown(ctx, recordOf(requester)['name']) ?? ctx.t('design.requester_tarvo'))
        : null,
  };
}

function campaignDueText(ctx: ViewContext, { brands }: JsonRecord): DesignItemText {
  // Wrapping and flattening accepts one brand as well as a list, and each entry may be plain words
  // or a record with a name.
  const names = joinNames(
    [brands].flat().map((brand) => shown(ctx, brand) ?? shown(ctx, recordOf(brand)['name'])),
    ctx.lang,
  );
  return {
    title: ctx.t('design.notify_campaign_due_title'),
    body: names ? ctx.t('design.notify_campaign_due_body', { brands: names }) : null,
    tone: 'amber',
  };
}

/** A notification of the design desk in words; null for any other kind. */
export function designItemText(ctx: ViewContext, kind: string, params: JsonRecord): DesignItemText | null {
  if (kind === 'design.campaign_due' || kind === 'design.posts_due') return campaignDueText(ctx, params);
  const tone = lookUp(TONES, kind);
  // For example, 'design.print.delivered' loses its prefix, becomes 'print_delivered' and leads to
  // 'design.notify_print_delivered_title'.
  const stem = `design.notify_${kind.slice('design.'.length).replace(/\./g, '_')}`;
  const title = tone && serverText(ctx, `${stem}_title`);
  if (!tone || !title) return null;
  const values = {
    brand: shown(ctx, params['brand']),
    title: shown(ctx, params['title']),
    ...extrasOf(ctx, kind, params),
  };
  // One empty value is enough to drop the whole body, so no sentence appears with a gap in it.
  return { title, tone, body: Object.values(values).every(Boolean) ? serverText(ctx, `${stem}_body`, values) : null };
}
