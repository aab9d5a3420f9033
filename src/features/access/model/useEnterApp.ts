import { useNavigation, useRouter } from 'expo-router';

import type { LoginMode } from './useLoginForm';

/**
 * After a sign-in. The lock and the pages of whoever was signed in before may lie below this screen, where the back
 * button would lead to them.
 */
export function useEnterApp(mode: LoginMode): () => void {
  const navigation = useNavigation();
  const router = useRouter();
  return () => {
    const root = navigation.getParent();
    const state = root?.getState();
    if (root && state && state.routes.length > 1) root.reset({ ...state, index: 0, routes: state.routes.slice(-1) });
    // the gate leads on from everywhere else; a screen on which one employee lets another sign in it leaves alone
    if (mode === 'switch' && navigation.isFocused()) router.replace('/');
  };
}
