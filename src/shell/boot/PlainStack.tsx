import { Stack } from 'expo-router';

import { pageLayout } from '@/ui/page/pageLayout';

/** Screens without a header that draw their own page. */
export function PlainStack() {
  return (
    <Stack
      screenLayout={pageLayout}
      screenOptions={{ headerShown: false, contentStyle: { backgroundColor: 'transparent' } }}
    />
  );
}
