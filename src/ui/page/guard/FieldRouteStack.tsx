import { Redirect, Stack } from 'expo-router';

import { useFieldRedirect } from '@/core/nav/routeGuards';

import { pageLayout } from '../pageLayout';

/** The layout of a group of field routes. */
export function FieldRouteStack() {
  const target = useFieldRedirect();
  if (target) return <Redirect href={target} />;
  return (
    <Stack
      screenLayout={pageLayout}
      screenOptions={{ headerShown: false, contentStyle: { backgroundColor: 'transparent' } }}
    />
  );
}
