/*
 * Draws the floating tab bar and turns presses into navigation. The tabs come from FOUNDERS_TABS,
 * and each is matched by name to a route of the navigator; one without a route is left out. While
 * the keyboard is up nothing is drawn.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useT } from '@/core/lang/useT';
import { keyboard } from '@/platform/keyboard/keyboard';
import { DockFill } from '@/ui/dock/DockFill';
import { DOCK, dockBottom } from '@/ui/dock/dockGeometry';
import { pressTab, type TabNavigation } from '@/ui/dock/pressTab';
import { tokens } from '@/ui/theme/tokens';

import { splitShadow } from '../tabs/splitShadow';
import { FoundersTab, RISE } from './FoundersTab';
import { dockTabFor, FOUNDERS_TABS, stackToPop, type TabRoute } from './tabs';

interface Props {
  state: { readonly index: number; readonly routes: readonly TabRoute[] };
  navigation: TabNavigation & { dispatch(action: { type: string; target: string }): void };
}

/** The area's floating bar of tabs. It stays where it is, except that a keyboard would lift it into the text. */
export function FoundersDock({ state: { routes, index }, navigation }: Props) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const isTyping = useIsTyping();
  // Compared by identity in `press`, which works because both routes come from the same array. An
  // alert lights Today's tab but is a different route, so pressing Today still leads back to the
  // board.
  const focused = routes[index];

  function press(tab: string, route: TabRoute): void {
    // a stack would answer a second press by going back to its first screen
    if (route === focused) return;
    const stack = stackToPop(tab, route);
    if (stack) navigation.dispatch({ type: 'POP_TO_TOP', target: stack });
    // without the route's parameters: they may name the screen that was just closed
    pressTab(navigation, { name: route.name, key: route.key }, false);
  }

  // Has to come after the hooks, which React needs to run in the same order on each render.
  if (isTyping) return null;
  return (
    <View style={[styles.place, { bottom: dockBottom(bottom) }]}>
      <View style={styles.ground}>
        <DockFill />
      </View>
      <View accessibilityRole="tablist" accessibilityLabel={t('founders.navigation')} style={styles.tabs}>
        {FOUNDERS_TABS.map((tab) => {
          const route = routes.find(({ name }) => name === tab.route);
          const selected = dockTabFor(focused?.name) === tab.key;
          return (
            route && <FoundersTab key={tab.key} tab={tab} selected={selected} onPress={() => press(tab.key, route)} />
          );
        })}
      </View>
    </View>
  );
}

function useIsTyping(): boolean {
  const [isTyping, setIsTyping] = useState(false);
  // What subscribe returns becomes the effect's cleanup, so the listener ends with the dock.
  useEffect(() => keyboard.subscribe(setIsTyping), []);
  return isTyping;
}

/**
 * The place is taller than its ground by RISE, which leaves room for the raised icon inside the
 * parent. With 'box-none' the empty parts let touches through to the page beneath, while the tabs
 * still take theirs.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', start: DOCK.side, end: DOCK.side, paddingTop: RISE, pointerEvents: 'box-none' },
  ground: {
    ...StyleSheet.absoluteFill,
    top: RISE,
    borderRadius: DOCK.radius,
    boxShadow: splitShadow(tokens.shadow.dock).outer,
  },
  tabs: { flexDirection: 'row', height: DOCK.height, padding: DOCK.padding, pointerEvents: 'box-none' },
});
