import { Redirect, Stack } from 'expo-router';

import { useFieldRedirect } from '@/core/nav/routeGuards';

/** The layout of a group of field routes. */
export function FieldRouteStack() {
  const target = useFieldRedirect();
  if (target) return <Redirect href={target} />;
  return <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: 'transparent' } }} />;
}
