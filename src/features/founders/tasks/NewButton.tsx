import { StyleSheet } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../kit/Icon';

export function NewButton({ onPress }: { onPress: () => void }) {
  const t = useT();
  return (
    <Press accessibilityLabel={t('founders.new_task')} hitSlop={6} dim={0.8} onPress={onPress} style={styles.button}>
      <Icon name="plus" size={15} stroke={2.4} color={tokens.textColors.onFill} />
      <Text variant="label" style={styles.label}>
        {t('founders.new')}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    gap: 5,
    minHeight: 36,
    paddingHorizontal: 13,
    borderRadius: 99,
    backgroundColor: tokens.brand.red,
  },
  label: { fontSize: 13, color: tokens.textColors.onFill },
});
