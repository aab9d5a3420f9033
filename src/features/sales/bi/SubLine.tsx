/*
 * Draws a quiet line of text, or nothing when the text is empty, so callers need no check.
 */
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const QUIET = { color: tokens.textColors.secondary } as const;

/** A quiet line under a title. */
export const SubLine = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <Text variant="meta" style={QUIET}>
      {text}
    </Text>
  ) : null;
