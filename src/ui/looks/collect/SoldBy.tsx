import { isolate } from '@/core/format/bidi';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** Who brought the goods. */
export function SoldBy({ ctx, driver }: { ctx: ViewContext; driver: string | null | undefined }) {
  if (!driver) return null;
  return (
    <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
      {tx(ctx, 'collect.sold_by', { driver: isolate(driver) })}
    </Text>
  );
}
