import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { primary, secondary } = tokens.textColors;

export function SheetHeading({ title, body }: { title: string; body?: string | null }) {
  return (
    <>
      <Text variant="sheetTitle" accessibilityRole="header" style={{ color: primary }}>
        {title}
      </Text>
      {body ? (
        <Text variant="meta" style={{ color: secondary }}>
          {body}
        </Text>
      ) : null}
    </>
  );
}
