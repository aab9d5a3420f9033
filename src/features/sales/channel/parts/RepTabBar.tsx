import { ScrollView, StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { segA11y } from '@/ui/read/controlA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props<Key> {
  tabs: readonly { readonly key: Key; readonly label: string; readonly count: string | null }[];
  active: Key;
  onSelect: (key: Key) => void;
}

export const RepTabBar = <Key extends string>({ tabs, active, onSelect }: Props<Key>) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} accessibilityRole="tablist" style={styles.bar}>
    {tabs.map(({ key, label, count }) => (
      <Press
        key={key}
        {...segA11y(count ? `${label} ${count}` : label, key === active)}
        onPress={() => onSelect(key)}
        style={[styles.tab, key === active && styles.chosen]}
      >
        <Text
          variant="label"
          weight={key === active ? 'bold' : 'semibold'}
          style={key === active ? styles.ink : styles.quiet}
        >
          {label}
        </Text>
        {count ? (
          <Text variant="micro" style={styles.quiet}>
            {count}
          </Text>
        ) : null}
      </Press>
    ))}
  </ScrollView>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  bar: { flexGrow: 0, borderBottomWidth: 1, borderBottomColor: tokens.line.hair2 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 44,
    paddingHorizontal: 9,
    borderBottomWidth: 2.5,
    borderBottomColor: 'transparent',
  },
  chosen: { borderBottomColor: textColors.redInk },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
});
