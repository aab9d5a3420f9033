import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';

interface Props {
  label: string;
  icon?: IconName;
  onPress: () => void;
}

export const PillButton = ({ label, icon, onPress }: Props) => (
  <Press accessibilityLabel={label} hitSlop={8} dim={0.7} onPress={onPress} style={styles.pill}>
    {icon && <Icon name={icon} size={11} stroke={2.2} color={tokens.textColors.primary} />}
    <Text variant="caption" numberOfLines={1} style={styles.label}>
      {label}
    </Text>
  </Press>
);

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 5,
    minHeight: 28,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    borderRadius: 99,
    backgroundColor: tokens.surfaces.card,
  },
  label: { color: tokens.textColors.primary },
});
