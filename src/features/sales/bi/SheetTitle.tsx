/*
 * Sets a sheet's title, marked as a header for screen readers, above an optional quiet line.
 */
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SubLine } from './SubLine';

export const SheetTitle = ({ title, sub }: { title: string; sub?: string | null }) => (
  <>
    <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
      {title}
    </Text>
    <SubLine text={sub} />
  </>
);
