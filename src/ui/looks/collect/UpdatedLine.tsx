import { useSaysAge } from '@/core/feature/pageReads';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { agoText, minutesSince } from '@/core/format/when';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** How long ago the server put the data together. */
export function UpdatedLine({ ctx, asOf }: { ctx: ViewContext; asOf: string | null | undefined }) {
  const text = updatedText(ctx, asOf);
  useSaysAge(text && (asOf ?? null));
  return text ? (
    <Text variant="caption" style={{ color: tokens.textColors.tertiary }}>
      {text}
    </Text>
  ) : null;
}

function updatedText(ctx: ViewContext, asOf: string | null | undefined): string | null {
  const minutes = minutesSince(asOf, ctx.now);
  if (minutes === null) return null;
  if (minutes < 1) return tx(ctx, 'collect.updated_now');
  return tx(ctx, 'collect.updated_ago', { ago: agoText(ctx, asOf) });
}
