/*
 * Draws one tab of the founders' dock, either flat or raised. Both forms share the label, the
 * press handling and the focus ring; the `raised` flag of the entry decides on icon and ground.
 * The dock owns the selection and passes it in.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { DOCK } from '@/ui/dock/dockGeometry';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { tabStyles } from '../tabs/tabStyles';
import { useFocusRing } from '../tabs/useFocusRing';
import type { FoundersTabEntry } from './tabs';

/** How far the raised icon stands above the other tabs. */
export const RISE = 18;

interface Props {
  tab: FoundersTabEntry;
  selected: boolean;
  onPress: () => void;
}

export function FoundersTab({ tab: { icon, labelKey, raised }, selected, onPress }: Props) {
  const t = useT();
  // `ring` is a style and belongs in the style list; the rest are props that are spread onto
  // Press.
  const { ring, ...focus } = useFocusRing();
  // Colours the label in both forms, but the icon only in the flat one. A raised tab gets no
  // selected ground, so its label's colour is what shows the selection.
  const ink = selected ? tokens.textColors.redInk : tokens.textColors.secondary;
  const label = (
    <Text variant="micro" numberOfLines={1} maxFontSizeMultiplier={1.3} style={[tabStyles.label, { color: ink }]}>
      {t(labelKey)}
    </Text>
  );
  return (
    <Press
      {...focus}
      accessibilityRole="tab"
      accessibilityLabel={t(labelKey)}
      aria-selected={selected}
      onPress={onPress}
      style={({ pressed }) => [
        tabStyles.tab,
        raised ? styles.raised : (selected || pressed) && tabStyles.selected,
        ring,
      ]}
    >
      {raised ? (
        <View style={styles.square}>
          <PulseIcon name={icon} size={22} strokeWidth={1.9} color={tokens.textColors.onFill} />
        </View>
      ) : (
        <PulseIcon name={icon} size={DOCK.icon} strokeWidth={selected ? 1.9 : 1.8} color={ink} />
      )}
      {label}
    </Press>
  );
}

/**
 * The negative margin equals RISE, by which the dock lowers its ground, so the square stands out
 * by just that much. 'space-between' then holds the square at the top and the label at the bottom.
 */
const styles = StyleSheet.create({
  // taller than the others: Android hands on no touches beyond the edge of a view
  raised: { marginTop: -RISE, paddingBottom: 6, justifyContent: 'space-between' },
  square: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: tokens.textColors.primary,
    boxShadow: '0 8px 16px -8px rgba(23,24,27,0.5)',
  },
});
