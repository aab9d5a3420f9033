import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useT } from '@/core/lang/useT';
import { launchMetrics } from '@/core/launch/launchMetrics';
import { MYDAY_TAB, type Tab, TABS } from '@/core/nav/tabs';
import { useFieldRole } from '@/features/field/useFieldRole';
import { DockFill } from '@/ui/dock/DockFill';
import { DOCK, dockBottom } from '@/ui/dock/dockGeometry';
import { useDockContext } from '@/ui/dock/DockProvider';
import { pressTab, type TabNavigation } from '@/ui/dock/pressTab';
import { TapShield } from '@/ui/sheet/TapShield';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { DockTab } from './DockTab';
import { dockPlacement, focusedRouteMeta, type NavRoute, type NavState } from './focusedRoute';
import { MyDayButton } from './MyDayButton';
import { splitShadow } from './splitShadow';
import { dockContainerA11y } from './tabA11y';
import { NO_BADGE, type TabBadge } from './tabBadges';
import { useDockRoute } from './useDockRoute';
import { useDockSlide } from './useDockSlide';
import { type Preloading, usePreloadedTabs } from './usePreloadedTabs';
import { type TabJumping, useTabReturn } from './useTabReturn';
import { useTabShown } from './useTabShown';

interface Props {
  state: NavState;
  navigation: TabNavigation & Preloading & TabJumping;
  inboxBadge: TabBadge;
  approvalsBadge: TabBadge;
}

/** The floating bar of tabs. */
export function Dock({ state, navigation, inboxBadge, approvalsBadge }: Props) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { role, showTab } = useFieldRole();
  const dispatch = useDockContext()?.dispatch;
  const focused = state.routes[state.index ?? 0];
  const placement = dockPlacement(focusedRouteMeta(state));
  useDockRoute(state, placement);
  useTabShown(focused?.name);
  usePreloadedTabs(navigation, state);
  const forgetReturn = useTabReturn(navigation, state);
  const { slide, isHidden } = useDockSlide(bottom);

  const routeOf = ({ group }: Pick<Tab, 'group'>) => state.routes.find(({ name }) => name === group);
  const isSelected = ({ key, group }: Pick<Tab, 'group'> & { key: typeof placement.tab }) =>
    placement.tab ? placement.tab === key : focused?.name === group;

  function press(route: NavRoute): void {
    forgetReturn();
    const result = pressTab(navigation, route, route === focused);
    if (result !== 'prevented') dispatch?.({ type: result });
  }
  const badges = { inbox: inboxBadge, approvals: approvalsBadge };
  const myDay = showTab ? routeOf(MYDAY_TAB) : undefined;

  return (
    <Animated.View
      {...dockContainerA11y(isHidden, t)}
      style={[styles.dock, { bottom: dockBottom(bottom), pointerEvents: isHidden ? 'none' : 'auto' }, slide]}
    >
      <View {...hidden()} style={[styles.layer, { boxShadow: shadow.outer }]} />
      <DockFill />
      <View {...hidden()} style={[styles.layer, { boxShadow: shadow.inner }]} />
      {TABS.map((tab) => {
        const route = routeOf(tab);
        return (
          <Fragment key={tab.key}>
            {route && (
              <DockTab
                tab={tab}
                selected={isSelected(tab)}
                badge={tab.badge ? badges[tab.badge] : NO_BADGE}
                onPress={() => {
                  launchMetrics.tabPress();
                  press(route);
                }}
              />
            )}
            {tab.key === 'services' && myDay && (
              <MyDayButton role={role} selected={isSelected(MYDAY_TAB)} onPress={() => press(myDay)} />
            )}
          </Fragment>
        );
      })}
      {!isHidden && <TapShield />}
    </Animated.View>
  );
}

const shadow = splitShadow(tokens.shadow.dock);
const styles = StyleSheet.create({
  dock: {
    position: 'absolute',
    start: DOCK.side,
    end: DOCK.side,
    height: DOCK.height,
    flexDirection: 'row',
    padding: DOCK.padding,
    borderRadius: DOCK.radius,
  },
  layer: { ...StyleSheet.absoluteFill, borderRadius: DOCK.radius, pointerEvents: 'none' },
});
