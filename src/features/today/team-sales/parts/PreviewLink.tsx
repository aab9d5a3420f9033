import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  /** Where the words alone do not say what they lead to. */
  a11y?: string;
  onPress: () => void;
}

export const PreviewLink = ({ label, a11y = label, onPress }: Props) => (
  <Press accessibilityRole="link" accessibilityLabel={a11y} hitSlop={10} dim={0.6} onPress={onPress}>
    <Text variant="label" style={ink}>
      {label}
    </Text>
  </Press>
);

const ink = { color: tokens.textColors.redInk };
