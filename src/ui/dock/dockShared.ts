import type { SharedValue } from 'react-native-reanimated';

import { type DockEvent, type DockScrollState, isArmed, nextDock, type ScreenReaderState } from './dockState';

/** A value that both threads read and write. */
type Shared<Value> = Pick<SharedValue<Value>, 'get' | 'set'>;

/** What the dock and the screens under it know of each other. */
export interface DockShared {
  /** Written by `applyDockEvent` alone. */
  readonly state: Shared<DockScrollState>;
  readonly launchDone: Shared<boolean>;
  readonly screenReader: Shared<ScreenReaderState>;
  readonly keyboardOpen: Shared<boolean>;
  /** Of the scroll view in focus. */
  readonly contentHeight: Shared<number>;
  readonly viewportHeight: Shared<number>;
  readonly shellPadding: Shared<number>;
  /** The route in view wants the whole height. */
  readonly routeHidden: Shared<boolean>;
  /** How far down the dock has slid. */
  readonly translateY: SharedValue<number>;
}

/** For the UI thread. The state is written only when it changes: whoever watches it would run at every frame. */
export function applyDockEvent(shared: DockShared, event: DockEvent): void {
  'worklet';
  const state = shared.state.get();
  const screenReader = shared.screenReader.get();
  const next = nextDock(state, event, {
    armed: isArmed(shared.launchDone.get(), screenReader),
    screenReader,
    keyboardOpen: shared.keyboardOpen.get(),
    contentHeight: shared.contentHeight.get(),
    viewportHeight: shared.viewportHeight.get(),
    shellPadding: shared.shellPadding.get(),
  });
  if (next !== state) shared.state.set(next);
}
