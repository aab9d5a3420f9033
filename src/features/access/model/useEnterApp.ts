import { useNavigation, useRouter } from 'expo-router';

/**
 * After a sign-in. The lock and the pages of whoever was signed in before may lie below this screen, where the back
 * button would lead to them.
 */
export function useEnterApp(): () => void {
  const navigation = useNavigation();
  const router = useRouter();
  return () => {
    const root = navigation.getParent();
    const state = root?.getState();
    if (root && state && state.routes.length > 1) root.reset({ ...state, index: 0, routes: state.routes.slice(-1) });
    // the gate leaves a screen alone on which one employee lets another sign in
    if (navigation.isFocused()) router.replace('/');
  };
}
