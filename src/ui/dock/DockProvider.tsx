import { createContext, type PropsWithChildren, use, useEffect, useMemo } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnUI } from 'react-native-worklets';

import { launchDone } from '@/core/nav/signals';
import { appState } from '@/platform/app-state/appState';
import { keyboard } from '@/platform/keyboard/keyboard';
import { screenReader } from '@/platform/screen-reader/screenReader';

import { contentBottomPadding } from './dockGeometry';
import { applyDockEvent, type DockShared } from './dockShared';
import { type DockEvent, type DockScrollState, INITIAL_DOCK_SCROLL, type ScreenReaderState } from './dockState';
import { followPhone } from './followPhone';

export interface DockContextValue extends DockShared {
  /** The same values as one record, for the UI thread. */
  readonly shared: DockShared;
  /** From the script thread. */
  dispatch(event: DockEvent): void;
}

const DockContext = createContext<DockContextValue | null>(null);

/** Null where no dock is. */
export const useDockContext = (): DockContextValue | null => use(DockContext);

function useDockShared(inset: number): DockShared {
  const state = useSharedValue<DockScrollState>(INITIAL_DOCK_SCROLL);
  const isLaunchDone = useSharedValue(launchDone.fired());
  const readerState = useSharedValue<ScreenReaderState>('unknown');
  const keyboardOpen = useSharedValue(false);
  const contentHeight = useSharedValue(0);
  const viewportHeight = useSharedValue(0);
  const shellPadding = useSharedValue(contentBottomPadding(inset));
  const routeHidden = useSharedValue(false);
  const translateY = useSharedValue(0);
  // shared values stay the same for the life of the component
  return useMemo(
    () => ({
      state,
      launchDone: isLaunchDone,
      screenReader: readerState,
      keyboardOpen,
      contentHeight,
      viewportHeight,
      shellPadding,
      routeHidden,
      translateY,
    }),
    [
      state,
      isLaunchDone,
      readerState,
      keyboardOpen,
      contentHeight,
      viewportHeight,
      shellPadding,
      routeHidden,
      translateY,
    ],
  );
}

/** Around the tabs: lets the screens in them move the dock that floats above. */
export function DockProvider({ children }: PropsWithChildren) {
  const { bottom } = useSafeAreaInsets();
  const shared = useDockShared(bottom);
  const value = useMemo<DockContextValue>(
    () => ({ ...shared, shared, dispatch: (event) => scheduleOnUI(applyDockEvent, shared, event) }),
    [shared],
  );

  useEffect(() => shared.shellPadding.set(contentBottomPadding(bottom)), [shared, bottom]);
  useEffect(
    () => followPhone(shared, value.dispatch, { launchDone, screenReader, keyboard, appState }),
    [shared, value],
  );
  return <DockContext value={value}>{children}</DockContext>;
}
