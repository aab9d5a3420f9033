import { AppState } from 'react-native';

import type { AppStatePort, AppStatus } from './port';

// "unknown" and "extension" are the moments before the system has told
const known = (status: string): AppStatus => (status === 'inactive' || status === 'background' ? status : 'active');

/** In the browser: whether the page is visible. */
export const appState: AppStatePort = {
  current: () => known(AppState.currentState),
  subscribe(listener) {
    const subscription = AppState.addEventListener('change', (status) => listener(known(status)));
    return () => subscription.remove();
  },
};
