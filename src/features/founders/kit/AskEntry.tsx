/*
 * Two ways into the assistant, which differ in looks and words but share a base style and a single
 * `onPress`. Neither sends a question or knows the screen that it stands on: what is opened, and
 * with which context, is up to the caller's handler. Each label is translated once, then both
 * drawn and given to the screen reader.
 */
import { StyleSheet } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from './Icon';

interface Props {
  onPress: () => void;
}

/** Asks the assistant about what is on the screen. */
export function AskAboutButton({ onPress }: Props) {
  const label = useT()('founders.ask_about_this');
  return (
    <Press accessibilityLabel={label} dim={0.8} onPress={onPress} style={[styles.entry, styles.strong]}>
      <Icon name="spark" size={16} color={textColors.onFill} />
      <Text variant="label" numberOfLines={1} style={styles.strongLabel}>
        {label}
      </Text>
    </Press>
  );
}

/** Opens the assistant. It looks like the field that it leads to. */
export function AskBar({ onPress }: Props) {
  const label = useT()('founders.ask_bar');
  return (
    <Press accessibilityLabel={label} dim={0.8} onPress={onPress} style={[styles.entry, styles.bar]}>
      <Icon name="spark" size={16} color={textColors.tertiary} />
      <Text variant="meta" numberOfLines={1} style={styles.barLabel}>
        {label}
      </Text>
    </Press>
  );
}

/**
 * Read by the components above, which works because they run at render, when the module has been
 * evaluated. Code that runs during loading could not use these names before this line.
 */
const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 46,
    paddingHorizontal: 14,
    borderRadius: 14,
  },
  strong: { justifyContent: 'center', marginTop: 8, backgroundColor: textColors.primary },
  strongLabel: { flexShrink: 1, fontSize: 13, color: textColors.onFill },
  bar: { marginTop: 14, borderWidth: 1, borderColor: line.hair, backgroundColor: surfaces.card },
  barLabel: { flex: 1, color: textColors.tertiary },
});
