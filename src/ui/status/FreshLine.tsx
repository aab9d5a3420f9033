import { StyleSheet, View } from 'react-native';

import { F6Icon } from '@/ui/icon/F6Icon';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { successInk, secondary, warningInk } = tokens.textColors;
const INK = { green: successInk, quiet: secondary, warn: warningInk } as const;

interface Props {
  icon: IconName;
  text: string;
  tone: keyof typeof INK;
}

/** How old the list is, in one line. */
export function FreshLine({ icon, text, tone }: Props) {
  const color = INK[tone];
  return (
    <View accessibilityLiveRegion="polite" style={styles.row}>
      <F6Icon name={icon} size={15} strokeWidth={2.2} color={color} />
      <Text variant="caption" style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1 },
});
