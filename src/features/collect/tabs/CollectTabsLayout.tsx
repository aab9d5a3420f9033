import { Tabs } from 'expo-router/js-tabs';

import { pageLayout } from '@/ui/page/pageLayout';

const OPTIONS = {
  headerShown: false,
  lazy: true,
  freezeOnBlur: false,
  animation: 'none',
  sceneStyle: { backgroundColor: 'transparent' },
} as const;
const noBar = () => null;

/** Each page draws `CollectTabs` under its own title. */
export const CollectTabsLayout = () => (
  <Tabs backBehavior="none" tabBar={noBar} screenLayout={pageLayout} screenOptions={OPTIONS} />
);
