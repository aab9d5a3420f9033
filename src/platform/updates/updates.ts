import {
  addUpdatesStateChangeListener,
  checkForUpdateAsync,
  fetchUpdateAsync,
  isEnabled,
  latestContext,
} from 'expo-updates';

import type { Updates } from './port';

export const updates: Updates = {
  enabled: isEnabled,
  check: checkForUpdateAsync,
  fetch: fetchUpdateAsync,
  isPending: () => latestContext.isUpdatePending, // the package replaces the record at every change
  subscribe(changed) {
    const subscription = addUpdatesStateChangeListener(changed);
    return () => subscription.remove();
  },
};
