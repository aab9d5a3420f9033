import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Tab } from '../model/salesPreview';

interface Props<Key extends string> {
  tabs: readonly Tab<Key>[];
  onSide: (key: Key) => void;
}

/** Two or three small tabs, as wide as their words. */
export const SideSwitch = <Key extends string>({ tabs, onSide }: Props<Key>) => (
  <View accessibilityRole="tablist" style={styles.track}>
    {tabs.map(({ key, label, selected }) => (
      <Press
        key={key}
        accessibilityRole="tab"
        accessibilityLabel={label}
        aria-selected={selected}
        hitSlop={4}
        onPress={() => onSide(key)}
        style={selected ? styles.chosen : styles.tab}
      >
        <Text variant="label" style={selected ? styles.label : styles.rest}>
          {label}
        </Text>
      </Press>
    ))}
  </View>
);

const { textColors, surfaces, shadow } = tokens;
const tab = { justifyContent: 'center', minHeight: 36, paddingHorizontal: 12, borderRadius: 12 } as const;
const styles = StyleSheet.create({
  track: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    padding: 3,
    borderRadius: 15,
    backgroundColor: tokens.tint.track,
  },
  tab,
  chosen: { ...tab, backgroundColor: surfaces.card, boxShadow: shadow.lift1 },
  label: { color: textColors.primary },
  rest: { color: textColors.secondary },
});
