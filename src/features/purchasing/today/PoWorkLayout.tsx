import { Tabs } from 'expo-router/js-tabs';

import { pageLayout } from '@/ui/page/pageLayout';

const OPTIONS = {
  headerShown: false,
  lazy: true,
  animation: 'none',
  sceneStyle: { backgroundColor: 'transparent' },
} as const;
const noBar = () => null;

/** The five views. The strip inside each moves between them, and back leaves them all in one step. */
export const PoWorkLayout = () => (
  <Tabs backBehavior="none" screenLayout={pageLayout} screenOptions={OPTIONS} tabBar={noBar} />
);
