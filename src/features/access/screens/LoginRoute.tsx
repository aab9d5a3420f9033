import { useLocalSearchParams, useRouter } from 'expo-router';

import { useEnterApp } from '../model/useEnterApp';
import { LoginScreen } from './LoginScreen';

/** Each way of signing in starts with an empty form of its own. */
export function LoginRoute() {
  const { mode } = useLocalSearchParams<{ mode?: string }>();
  const known = mode === 'switch' || mode === 'migrate' ? mode : 'plain';
  const router = useRouter();
  const enterApp = useEnterApp(known);
  return (
    <LoginScreen
      key={known}
      mode={known}
      onSignedIn={enterApp}
      onMustChange={() => router.push('/(auth)/change-password?mode=migrate')}
      onBack={() => (router.canGoBack() ? router.back() : router.replace('/'))}
    />
  );
}
