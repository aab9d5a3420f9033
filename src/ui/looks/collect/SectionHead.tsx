import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export const SectionHead = ({ title }: { title: string }) => (
  <Text variant="heading" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
    {title}
  </Text>
);
