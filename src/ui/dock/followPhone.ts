import type { OneShot } from '@/core/nav/oneShot';
import type { AppStatePort } from '@/platform/app-state/port';
import type { KeyboardPort } from '@/platform/keyboard/port';
import type { ScreenReader } from '@/platform/screen-reader/port';

import type { DockShared } from './dockShared';
import type { DockEvent } from './dockState';

interface Ports {
  launchDone: Pick<OneShot, 'on'>;
  screenReader: Pick<ScreenReader, 'isOn' | 'subscribe'>;
  keyboard: Pick<KeyboardPort, 'subscribe'>;
  appState: Pick<AppStatePort, 'subscribe'>;
}

type Inputs = Pick<DockShared, 'launchDone' | 'screenReader' | 'keyboardOpen'>;

/** Tells the dock what happens around it. Each value is written before its event, which reads it on the other thread. */
export function followPhone(shared: Inputs, dispatch: (event: DockEvent) => void, ports: Ports): () => void {
  let isOver = false;
  const measure = () => dispatch({ type: 'measure' });

  function setScreenReader(on: boolean): void {
    if (isOver) return;
    shared.screenReader.set(on ? 'on' : 'off');
    measure();
  }
  ports.screenReader.isOn().then(setScreenReader, () => setScreenReader(false));

  const stops = [
    ports.screenReader.subscribe(setScreenReader),
    ports.launchDone.on(() => {
      shared.launchDone.set(true);
      measure();
    }),
    ports.keyboard.subscribe((open) => {
      shared.keyboardOpen.set(open);
      measure();
    }),
    ports.appState.subscribe((status) => status === 'active' && dispatch({ type: 'foreground' })),
  ];
  return () => {
    isOver = true;
    for (const stop of stops) stop();
  };
}
