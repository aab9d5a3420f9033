/*
 * Writes small secondary text, and draws nothing for null, undefined or an empty string.
 */
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const INK = { color: tokens.textColors.secondary };

/** A line of explanation, or nothing. */
export const Quiet = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <Text variant="meta" style={INK}>
      {text}
    </Text>
  ) : null;
