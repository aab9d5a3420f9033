import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import type { Tab } from '@/core/nav/tabs';
import { Press } from '@/ui/button/Press';
import { DOCK } from '@/ui/dock/dockGeometry';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { tabA11y } from './tabA11y';
import type { TabBadge } from './tabBadges';
import { TabIcon } from './TabIcon';
import { tabStyles } from './tabStyles';
import { useFocusRing } from './useFocusRing';

interface Props {
  tab: Tab;
  selected: boolean;
  badge: TabBadge;
  onPress: () => void;
}

export function DockTab({ tab, selected, badge, onPress }: Props) {
  const t = useT();
  const { ring, ...focus } = useFocusRing();
  const ink = selected ? tokens.textColors.redInk : tokens.textColors.secondary;
  return (
    <Press
      {...tabA11y(tab, selected, badge, t)}
      {...focus}
      onPress={onPress}
      style={({ pressed }) => [tabStyles.tab, (selected || pressed) && tabStyles.selected, ring]}
    >
      <TabIcon name={tab.icon} color={ink} active={selected} />
      <Text variant="micro" numberOfLines={1} maxFontSizeMultiplier={1.3} style={[tabStyles.label, { color: ink }]}>
        {t(tab.labelKey)}
      </Text>
      {badge.text !== null && <Badge text={badge.text} />}
    </Press>
  );
}

/** Stays beside the icon however wide the tab is, and grows away from it with its number. */
function Badge({ text }: { text: string }) {
  return (
    <View {...hidden()} style={styles.middle}>
      <View style={styles.badge}>
        <Text fixed style={styles.count}>
          {text}
        </Text>
      </View>
    </View>
  );
}

const { badge } = DOCK;
const styles = StyleSheet.create({
  middle: {
    position: 'absolute',
    top: badge.top,
    start: '50%',
    marginStart: badge.endFromCentre - badge.min,
    width: 2 * badge.endFromCentre,
    alignItems: 'flex-start',
    pointerEvents: 'none',
  },
  badge: {
    minWidth: badge.min,
    height: badge.min,
    justifyContent: 'center',
    paddingHorizontal: badge.padX,
    borderRadius: badge.radius,
    backgroundColor: tokens.surfaces.brandRed,
    boxShadow: `0 0 0 ${badge.ring}px #FFFFFF`,
  },
  count: {
    color: tokens.textColors.onFill,
    fontFamily: tokens.fonts.display.heavy,
    fontSize: 11,
    lineHeight: 13,
    textAlign: 'center',
  },
});
