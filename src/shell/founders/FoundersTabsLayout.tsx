import { Tabs } from 'expo-router/js-tabs';

import { pageLayout } from '@/ui/page/pageLayout';

import { FoundersDock } from './FoundersDock';

/** Back leads to the first tab. */
export const FoundersTabsLayout = () => (
  <Tabs
    initialRouteName="index"
    backBehavior="initialRoute"
    screenLayout={pageLayout}
    screenOptions={{ headerShown: false, lazy: true, freezeOnBlur: true }}
    tabBar={({ state, navigation }) => <FoundersDock state={state} navigation={navigation} />}
  />
);
