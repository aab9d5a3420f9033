import { useRouter } from 'expo-router';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use } from 'react';

import { FOUNDERS_REPORTS_PATH } from '../report-wire/reportKeys';

/** To the screen below this one; to the list of reports when it was opened from another tab or from outside. */
export function useBack(fallback: string = FOUNDERS_REPORTS_PATH): () => void {
  const router = useRouter();
  const screen = use(NavigationContext);
  // the router alone would count the other tabs as the way back
  return () => ((screen?.getState().index ?? 0) > 0 ? router.back() : router.replace(fallback));
}
