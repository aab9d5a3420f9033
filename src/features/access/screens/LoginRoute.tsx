import { useLocalSearchParams } from 'expo-router';

import { LoginScreen } from './LoginScreen';

/** Each way of signing in starts with an empty form of its own. */
export function LoginRoute() {
  const { mode } = useLocalSearchParams<{ mode?: string }>();
  const known = mode === 'switch' || mode === 'migrate' ? mode : 'plain';
  return <LoginScreen key={known} mode={known} />;
}
