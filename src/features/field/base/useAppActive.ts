import { useSyncExternalStore } from 'react';

import { appState } from '@/platform/app-state/appState';

const subscribe = (listener: () => void) => appState.subscribe(listener);
const isActive = () => appState.current() === 'active';

/** For clocks on a screen: they tick only while the app is in front. */
export const useAppActive = (): boolean => useSyncExternalStore(subscribe, isActive, isActive);
