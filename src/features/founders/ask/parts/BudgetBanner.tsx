import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import { Icon } from '../../kit/Icon';
import { TONES } from '../../kit/tones';

/** How much of the month's budget is left for questions. */
export function BudgetBanner({ text, blocked }: { text: string; blocked: boolean }) {
  const { ink, fill } = blocked ? TONES.bad : TONES.warn;
  return (
    <View accessibilityRole={blocked ? 'alert' : undefined} style={[styles.banner, { backgroundColor: fill }]}>
      <Icon name="cash" size={15} color={ink} />
      <Text variant="caption" style={[styles.text, { color: ink }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 11, borderRadius: 12 },
  text: { flex: 1 },
});
