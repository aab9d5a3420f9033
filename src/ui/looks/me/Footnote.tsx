import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A quiet line under a card. */
export function Footnote({ text }: { text: string }) {
  return (
    <Text variant="caption" style={{ marginTop: 8, marginHorizontal: 8, color: tokens.textColors.tertiary }}>
      {text}
    </Text>
  );
}
