import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  readonly text: string | null | undefined;
  readonly ink?: keyof typeof tokens.textColors;
  readonly lines?: number;
}

/** A quiet line; nothing without a text. */
export const Caption = ({ text, ink = 'secondary', lines }: Props) =>
  text ? (
    <Text variant="caption" numberOfLines={lines} style={{ color: tokens.textColors[ink] }}>
      {text}
    </Text>
  ) : null;
