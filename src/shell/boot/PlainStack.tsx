import { Stack } from 'expo-router';

/** Screens without a header that draw their own page. */
export function PlainStack() {
  return <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: 'transparent' } }} />;
}
