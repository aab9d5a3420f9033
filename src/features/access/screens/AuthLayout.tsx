import { Stack } from 'expo-router';

/** The screens that stand before the app. Each draws its own page. */
export function AuthLayout() {
  return (
    <Stack
      screenOptions={{ headerShown: false, animation: 'fade', contentStyle: { backgroundColor: 'transparent' } }}
    />
  );
}
