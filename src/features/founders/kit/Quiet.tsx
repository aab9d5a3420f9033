import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** In place of a list that is empty, or a word about the card above. */
export const Quiet = ({ text }: { text: string }) => (
  <Text variant="meta" style={{ alignSelf: 'stretch', marginTop: 4, color: tokens.textColors.secondary }}>
    {text}
  </Text>
);
