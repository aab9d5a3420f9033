import { useSyncExternalStore } from 'react';

import { hasRoutedIntoApp, onRoutedIntoApp } from './launchMarks';

/** Whether screens of the signed-in app have been shown since the start. */
export const useRoutedIntoApp = (): boolean => useSyncExternalStore(onRoutedIntoApp, hasRoutedIntoApp);
