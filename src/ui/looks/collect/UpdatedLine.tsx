import { tx, type ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { agoUnit, minutesSince } from './collectText';

/** How long ago the server put the data together. */
export function UpdatedLine({ ctx, asOf }: { ctx: ViewContext; asOf: string | null | undefined }) {
  const text = updatedText(ctx, minutesSince(asOf, ctx.now));
  return text ? (
    <Text variant="caption" style={{ color: tokens.textColors.tertiary }}>
      {text}
    </Text>
  ) : null;
}

function updatedText(ctx: ViewContext, minutes: number | null): string | null {
  if (minutes === null) return null;
  if (minutes < 1) return tx(ctx, 'collect.updated_now');
  const { unit, count } = agoUnit(minutes);
  return tx(ctx, 'collect.updated_ago', { ago: ctx.t(`card.ago_${unit}`, { count }) });
}
